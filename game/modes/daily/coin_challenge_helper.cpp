#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/world.h"

namespace play {

/// Announces each of the day's coin boxes during a run, as soon as the player has enough coins for it.
class CoinChallengeHelper : public Component {
  using Daily = DailyChallengeDatas;

 public:
  COMPONENT(CoinChallengeHelper)

  void Started() override {
    Game* game = Game::Instance();
    if (!game) return;
    game->OnIntroRun.Add(this, [this] { nextBox_ = Daily::coinBoxCount; });
    game->OnGameStarted.Add(this, &CoinChallengeHelper::NewGame);
  }

  void Step() override {
    if (nextBox_ == Daily::coinBoxCount) return;
    const int need = Daily::NeedCoin(nextBox_);
    if (coinsBefore_ + GameStats::Instance().coins() < need || !Game::Instance()->IsInGame()) return;
    for (; nextBox_ < Daily::coinBoxCount && Daily::NeedCoin(nextBox_) == need; ++nextBox_)
      OrvelApp::Statistics3(StatisticsEventOne::data_dailycoins, "newfinish,level" + ToString(nextBox_ + 1));
    UISliderInController::OnDailyChallengeCompleted(Strings::Get(LanguageKey::COINS_TASK_TITLE));
    AudioPlayer::Instance().PlaySound("UI_misson_top_complete", true);
  }

 private:
  void NewGame() {
    if (!Game::Instance()->InDailyChallenge || InSpecialMode()) return;
    coinsBefore_ = Daily::ChallengeCoinNum();
    nextBox_ = 0;
    while (nextBox_ < Daily::coinBoxCount && Daily::NeedCoin(nextBox_) <= coinsBefore_) ++nextBox_;
  }

  int coinsBefore_ = 0;                // the coins of the day's earlier runs
  int nextBox_ = Daily::coinBoxCount;  // coinBoxCount: no box is left to announce
};
DEFINE(CoinChallengeHelper)

}  // namespace play
