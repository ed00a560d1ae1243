#include <optional>

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"

namespace play {

/// The season's name, its time left and the player's event tokens: season/Strip. It keeps itself up to date.
class SeasonStrip : public Component {
 public:
  COMPONENT(SeasonStrip, seasonname, seasonTime, noSeason, daibiNum)
  Ref<Label> seasonname;
  Ref<Countdown> seasonTime;
  Ref<Object> noSeason;  // shown instead of the time when the season is over or unknown
  OptionalRef<Label> daibiNum;

  void Enabled() override {
    seasonname->SetText(BattlePassManager::Instance().title());
    seasonTime->Run([] { return BattlePassManager::Instance().timeLeft(); });
    shownTokens_.reset();  // the language may have changed
    Step();
  }

  /// Looks at the tokens every frame, because no event reports their changes.
  void Step() override {
    const bool hasTime = !BattlePassBtn::IsBattlePassOver();
    seasonTime->object().SetActive(hasTime);
    noSeason->SetActive(!hasTime);
    const int tokens = PlayerInfo::Instance().amountOfDaibi();
    if (daibiNum && shownTokens_ != tokens) daibiNum->SetText(AmountText(tokens));
    shownTokens_ = tokens;
  }

 private:
  std::optional<int> shownTokens_;
};
DEFINE(SeasonStrip)

}  // namespace play
