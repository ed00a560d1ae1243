#include <optional>
#include <utility>

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

/// Makes the label on the same object say why the season isn't running.
class SeasonNotice : public Component {
 public:
  COMPONENT(SeasonNotice)

  void Enabled() override { Step(); }
  void Step() override {
    const LanguageKey reason = BattlePassManager::Instance().whyClosed();
    if (std::exchange(shown_, reason) != reason) Get<Label>()->SetKey(ToString(reason));
  }

 private:
  std::optional<LanguageKey> shown_;
};
DEFINE(SeasonNotice)

}  // namespace play
