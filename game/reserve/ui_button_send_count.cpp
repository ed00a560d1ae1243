#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace play {

/// Names a button and where it leads, for a count of taps. Nothing counts them: a tap only checks that it has ids.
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
