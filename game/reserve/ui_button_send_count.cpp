#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace play {

/// Has a button's ids and the name of what it opens, to count taps. Nothing counts them yet: a tap only checks that
/// there are ids.
class UIButtonSendCount : public Component {
 public:
  COMPONENT(UIButtonSendCount, IdString, toPanelString)
  std::vector<std::string> IdString{"", ""};
  std::string toPanelString;

  void Clicked() override {
    if (IdString.empty()) LogError("Idstring is null!!", this);
  }
};
DEFINE(UIButtonSendCount)

}  // namespace play
