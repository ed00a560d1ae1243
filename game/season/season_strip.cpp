#include <optional>

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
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
  Ref<Label> noSeason;  // in place of the time
  OptionalRef<Label> daibiNum;

  void Enabled() override {
    seasonname->SetText(BattlePassManager::Instance().title());
    seasonTime->Run([] { return BattlePassManager::Instance().timeLeft(); });
    Step();
  }

  /// Neither the season's end nor a change of the tokens has an event.
  void Step() override {
    const bool isOver = BattlePassManager::Instance().isOver();
    seasonTime->object().SetActive(!isOver);
    noSeason->object().SetActive(isOver);
    const char* reason = BattlePassManager::OnLineSeasonName().empty() ? "UI_TOP_TIP_NET_ERROR" : "BP_TIME_END";
    if (noSeason->key != reason) noSeason->SetKey(reason);
    const int tokens = PlayerInfo::Instance().amountOfDaibi();
    if (daibiNum && shownTokens_ != tokens) daibiNum->SetText(AmountText(tokens));
    shownTokens_ = tokens;
  }

 private:
  std::optional<int> shownTokens_;
};
DEFINE(SeasonStrip)

}  // namespace play
