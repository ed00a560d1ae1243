#include <optional>
#include <utility>

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

/// Beside a label that is shown while the season doesn't run: says why.
class SeasonNotice : public Component {
 public:
  COMPONENT(SeasonNotice)

  void Enabled() override { Step(); }
  void Step() override {
    const LanguageKey reason = BattlePassManager::Instance().whyClosed();
    if (std::exchange(shown_, reason) != reason) Get<Label>()->SetKey(Text(reason));
  }

 private:
  std::optional<LanguageKey> shown_;
};
DEFINE(SeasonNotice)

}  // namespace play
