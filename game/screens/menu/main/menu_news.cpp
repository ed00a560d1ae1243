#include "game/screens/menu/main/menu_news.h"

#include <algorithm>

#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/mail/email_manager.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

const PlayerInfo& Player() { return PlayerInfo::Instance(); }

bool CrazyStepWaits() {
  for (int step = 0; step <= 5; ++step)
    if (CrazyRunner::C(step) && !CrazyRunner::CRnotVideo(step)) return true;
  return false;
}

bool ChallengeWaits() {
  using Day = DailyChallengeDatas;
  return Day::Has_chan_RewardToGet_InTask(false) || Day::Has_coin_RewardToGet_InTask(false) ||
         Day::Has_rank_RewardToGet_InTask() || Day::Has_rank_ToJoin_InTask();
}

bool SeasonCharacterIsMissing() {
  return BattlePassManager::Instance().IsInBattlePass() && BattlePassManager::gotoBPcharacter() == 0 &&
         !std::ranges::all_of(GlobalInit::CharBtuGotype,
                              [](CharacterType type) { return Player().IsUnlockCharacterType(type); });
}

/// Each counts once, from its step of the player's introduction on.
struct News {
  int fromStep;
  bool (*waits)();
};
constexpr News all[] = {
    {5, [] { return Player().GetAllAchievementAward(); }},
    {5, SeasonCharacterIsMissing},
    {3, [] { return ShopManager::Instance().IsCoolingDownOver_Free(); }},
    {5, CrazyStepWaits},
    {5, ChallengeWaits},
    {5, [] { return TeamWorkData::Has_chan_RewardToGet_InTask(false); }},
    {0, [] { return HornorScore::IsHasHornorRankReward(); }},
    {0, [] { return EmailManager::Check(); }},
};

}  // namespace

int MenuNews::Count() {
  return static_cast<int>(std::ranges::count_if(
      all, [](const News& news) { return Player().tutorialStep() >= news.fromStep && news.waits(); }));
}

}  // namespace play
