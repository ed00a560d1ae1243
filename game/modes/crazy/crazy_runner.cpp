#include "game/modes/crazy/crazy_runner.h"

#include <algorithm>
#include <array>

#include "game/net/timers.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

using enum RewardType;

// clang-format off
/// The targets by stage and step, before the multiplier.
constexpr int one[CrazyRunner::lastStage + 1][CrazyRunner::steps] = {
    {  15000,   15000,   45000,   90000,  150000,  210000},
    { 270000,  270000,  330000,  390000,  450000,  510000},
    { 570000,  570000,  630000,  690000,  750000,  810000},
    { 870000,  870000,  930000,  990000, 1050000, 1110000},
    {1170000, 1170000, 1230000, 1290000, 1350000, 1410000}};

/// The rewards by stage and step, in the order in which they are paid.
constexpr CrazyRunner::Pair rewards[CrazyRunner::lastStage + 1][CrazyRunner::steps][3] = {
    {{{daibi, 150}, {helmet, 3}},
     {{daibi, 300}, {headstart2000, 1}},
     {{daibi, 200}, {scorebooster, 1}},
     {{daibi, 250}, {headstart2000, 1}},
     {{daibi, 350}, {helmet, 4}, {bp_icon, 5}},
     {{daibi, 500}, {scorebooster, 1}, {bp_icon, 10}}},
    {{{daibi, 250}, {headstart2000, 1}},
     {{daibi, 400}, {helmet, 5}},
     {{daibi, 300}, {scorebooster, 1}},
     {{daibi, 350}, {helmet, 4}},
     {{daibi, 500}, {headstart2000, 1}, {bp_icon, 5}},
     {{daibi, 750}, {helmet, 5}, {bp_icon, 10}}},
    {{{daibi, 350}, {scorebooster, 1}},
     {{daibi, 500}, {headstart2000, 1}},
     {{daibi, 400}, {helmet, 3}},
     {{daibi, 450}, {headstart2000, 1}},
     {{daibi, 500}, {scorebooster, 1}, {bp_icon, 5}},
     {{bp_helmet, 1}}},
    {{{daibi, 550}, {scorebooster, 1}},
     {{daibi, 600}, {headstart2000, 1}},
     {{daibi, 600}, {helmet, 4}},
     {{daibi, 650}, {headstart2000, 1}},
     {{daibi, 700}, {helmet, 5}, {bp_icon, 5}},
     {{daibi, 750}, {scorebooster, 2}, {bp_icon, 10}}},
    {{{daibi, 800}, {headstart2000, 1}},
     {{daibi, 700}, {scorebooster, 1}},
     {{daibi, 900}, {helmet, 5}},
     {{daibi, 1000}, {headstart2000, 1}},
     {{daibi, 1000}, {scorebooster, 1}, {bp_icon, 5}},
     {{bp_role, 1}}}};
// clang-format on

/// 1 to 7.
int MultiplierOfPlayer() {
  constexpr std::array two{7, 11, 15, 19, 23, 27, 39};  // each level of these that he is above adds one
  const int level = PlayerInfo::Instance().amountOfLevel();
  return 1 + static_cast<int>(std::ranges::count_if(two, [level](int threshold) { return threshold < level; }));
}

}  // namespace

int CrazyRunner::calculateByCRMutiply(int mutiply, int score) {
  constexpr int thirds[] = {3, 6, 10, 14, 18, 24, 30};
  return mutiply >= 1 && mutiply <= std::ssize(thirds) ? score * thirds[mutiply - 1] / 3 : 0;
}

int CrazyRunner::S(int step) { return calculateByCRMutiply(Mutiply(), one[std::clamp(stage(), 0, lastStage)][step]); }

bool CrazyRunner::IsComplete() { return stage() == lastStage && std::ranges::all_of(std::array{0, 2, 3, 4, 5}, CR); }

std::vector<CrazyRunner::Pair> CrazyRunner::GR(int l, int step) {
  std::vector<Pair> given;
  if (l < 1 || l > lastStage + 1 || step < 0 || step >= steps) return given;
  for (const Pair& reward : rewards[l - 1][step]) {
    if (reward.i == bp_helmet && HelmetManager::isHelmetUnlocked(GlobalInit::SuperRunHelmReward))
      given.push_back({keys, 10});
    else if (reward.i == bp_role && BattlePassManager::isUnlockSeasonCharacter() == 1) given.push_back({keys, 20});
    else if (reward.i != notset) given.push_back(reward);
  }
  return given;
}

/// With a higher multiplier the score is raised to what the stage before would have needed under it.
void CrazyRunner::BeginStage() {
  Reward.Set(0);
  CDPrice.Set(2);
  clickcrazy.Set(0);
  const int multiplier = MultiplierOfPlayer();
  if (multiplier > 1 && multiplier != Mutiply.Or(0) && stage() >= 1)
    Score.Set(std::max(Score(), calculateByCRMutiply(multiplier, one[stage() - 1][steps - 1])));
  Mutiply.Set(multiplier);
}

void CrazyRunner::BeginNewSeason() {
  firstShowHowToPlay.Set(1);
  for (const Remembered<int>* progress : {&clickcrazy, &Score, &Reward, &Level, &LastLevel, &Add}) progress->Set(0);
  constexpr int twoHours = 7200;
  TimeCoolDown("CrazyRunnerCD", twoHours, false).ForceCoolingDownOver();
  Mutiply.Set(MultiplierOfPlayer());
}

}  // namespace play
