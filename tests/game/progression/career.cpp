#include "tests/game/progression/career.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/upgrades.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/run/run_context.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/support/server_time.h"

namespace play {

namespace {

constexpr int runsADay = 15;
constexpr double menuSeconds = 20;  // between two runs
constexpr int slow = 15;            // the diary names missions whose set has taken more runs than this

PlayerInfo& Player() { return PlayerInfo::Instance(); }
TasksManager& Tasks() { return TasksManager::Instance(); }

struct Habit {
  TaskTarget target;
  double frequency;  // times a minute; for crashes: out of a hundred
};
constexpr Habit streetEvents[] = {
    {TaskTarget::GuardJump, 1},     {TaskTarget::LandOnTrainInRow, 3},   {TaskTarget::JumpCar, 0.5},
    {TaskTarget::JumpBus, 0.3},     {TaskTarget::JumpTrain, 0.3},        {TaskTarget::BumpTrain, 0.3},
    {TaskTarget::BumpBush, 0.15},   {TaskTarget::BumpLightSignal, 0.15}, {TaskTarget::BumpBarrier, 0.3},
    {TaskTarget::PickupKeys, 0.06}, {TaskTarget::EnterPortalAmount, 0.1}};
constexpr Habit crashes[] = {{TaskTarget::CrashBarriers, 40},
                             {TaskTarget::CrashTrains, 35},
                             {TaskTarget::CrashCars, 10},
                             {TaskTarget::CrashBuses, 8},
                             {TaskTarget::CrashFlowerBeds, 7}};

}  // namespace

Career::Career(std::uint64_t seed) : chance_(seed) {
  random.Seed(seed);
  SetServerTime(clock.utc());
  Tasks().onTaskComplete.Add(this, &Career::OnMission);
  Player().onLevelChanged.Add(this, &Career::OnLevel);
}

void Career::Run(int times) {
  for (int i = 0; i < times; ++i) {
    if (runs_ % runsADay == 0) NewDay();
    ++runs_;
    ++runsForSet_.back();
    OneRun();
    AfterRun();
    longestWait = std::max(longestWait, runs_ - lastMissionRun_);
  }
}

// ---- a run

void Career::OneRun() {
  time_ = meters_ = laneTime_ = powerupEnds_ = 0;
  coins_ = score_ = laneScore_ = 0;
  powerup_ = PropType::_notset;
  powerupsSeen_.clear();
  *runContext = {};
  const auto character = static_cast<CharacterType>(Player().currentCharacter());
  runContext->scoreMultiple = Characters::characterData().at(character).ScoreMultiple(character);
  Tasks().SetInRun(true);

  struct Boost {
    PropType type;
    TaskTarget target;
  };
  for (const auto& [type, target] :
       {Boost{PropType::scorebooster, TaskTarget::ScoreBooster}, Boost{PropType::headstart2000, TaskTarget::Headstart},
        Boost{PropType::helmet, TaskTarget::Helmet}}) {
    const bool helps = IsWanted(target) || (type == PropType::helmet && IsWanted(TaskTarget::HelmetExpire)) ||
                       (type == PropType::scorebooster && IsWanted(TaskTarget::ScoreWithScorebooster));
    if (Player().GetUpgradeAmount(type) == 0 || !(helps || chance_.Below(4) == 0)) continue;
    Player().UseUpgrade(type);
    Did(target);
    if (type == PropType::scorebooster) runContext->scoreBooster5Activated = true;
    if (type == PropType::headstart2000) meters_ += 300;
    if (type == PropType::helmet && chance_.Below(2) == 0) Did(TaskTarget::HelmetExpire);
  }

  // Players get better: a run lasts 50 seconds at first, and twice as long after some hundred runs.
  const double skill = 50 + 50 * (1 - std::exp(-runs_ / 100.0));
  const double ends = 15 + (skill - 15) * -std::log(1 - chance_.UnitBelow());
  while (time_ < ends) StepSecond();
  if (Player().amountOfKeys() > 4 && (IsWanted(TaskTarget::SpendKeys) || chance_.Below(20) == 0)) {
    Player().Spend(Currency::Keys, 2);
    while (time_ < ends + 30) StepSecond();
  }
  Crash();
  seconds_ += time_ + menuSeconds;
}

void Career::StepSecond() {
  time_ += 1;
  clock.gameTime += 1;
  clock.realTime += 1;
  const double speed = std::min(27.5, 13.75 + time_ * 0.09);
  meters_ += speed;
  Did(TaskTarget::TimeDeath);
  AddScore(static_cast<int>(speed) * Player().scoreMultiplier());
  if (runContext->scoreBooster5Activated)
    Did(TaskTarget::ScoreWithScorebooster, static_cast<int>(speed) * Player().scoreMultiplier());
  if (Happens(25)) ChangeLane();
  Move();
  CollectCoins();
  if (powerup_ != PropType::_notset && time_ >= powerupEnds_) EndPowerup();
  if (powerup_ == PropType::_notset && Happens(2.5)) PickUpPowerup();
  for (const Habit& habit : streetEvents)
    if (Happens(habit.frequency)) {
      Did(habit.target);
      if (habit.target == TaskTarget::PickupKeys) Player().AddSaveGemToUnlock();
    }
  if (Happens(0.3)) {
    Did(TaskTarget::PickUpPowerJumpers);
    Did(TaskTarget::Powerups);
    for (int coin = 0; coin < 15; ++coin) Did(TaskTarget::CollectCoinsWithPowerJumper);
  }
}

void Career::AddScore(int points) {
  score_ += points;
  runContext->score = score_;
  for (const TaskTarget target : {TaskTarget::Score, TaskTarget::NoCoinsWithoutScore, TaskTarget::NoRollsWithoutScore,
                                  TaskTarget::NoJumpsWithoutScore, TaskTarget::NoJumpAndRollWithoutScore})
    Did(target, points);
  if (powerup_ == PropType::_notset) Did(TaskTarget::NoPowerUpsWithoutScore, points);
}

void Career::Move() {
  // A player who wants to finish such a mission avoids whatever spoils it, as far as the track allows.
  const bool avoidsJumps = IsWanted(TaskTarget::NoJumpsWithoutScore) || IsWanted(TaskTarget::NoJumpAndRollWithoutScore);
  const bool avoidsRolls = IsWanted(TaskTarget::NoRollsWithoutScore) || IsWanted(TaskTarget::NoJumpAndRollWithoutScore);
  if (Happens(avoidsJumps ? 5 : 16)) {
    Did(TaskTarget::Jump);
    Tasks().RemoveProgressForThis(TaskTarget::NoJumpsWithoutScore);
    Tasks().RemoveProgressForThis(TaskTarget::NoJumpAndRollWithoutScore);
    if (chance_.Below(2) == 0) {
      Did(TaskTarget::JumpBarriers);
      Did(TaskTarget::DodgeBarriers);
    }
    if (chance_.Below(2) == 0) Tasks().RemoveProgressForThis(TaskTarget::EarnCoinWithoutTouchingGround);
  }
  if (Happens(avoidsRolls ? 3 : 9)) {
    constexpr TaskTarget byLane[] = {TaskTarget::RollLeft, TaskTarget::RollCenter, TaskTarget::RollRight};
    Did(TaskTarget::Roll);
    Did(byLane[lane_]);
    Tasks().RemoveProgressForThis(TaskTarget::NoRollsWithoutScore);
    Tasks().RemoveProgressForThis(TaskTarget::NoJumpAndRollWithoutScore);
    if (chance_.Below(3) != 0) {
      Did(TaskTarget::RollUnderBarriers);
      Did(TaskTarget::DodgeBarriers);
    }
  }
}

void Career::ChangeLane() {
  if ((IsWanted(TaskTarget::StayInOneLane) || IsWanted(TaskTarget::StayInOneLaneWithScore)) && chance_.Below(3) != 0)
    return;
  Did(TaskTarget::StayInOneLane, static_cast<int>(time_ - laneTime_));
  Tasks().RemoveProgressForThis(TaskTarget::StayInOneLane);
  Did(TaskTarget::StayInOneLaneWithScore, score_ - laneScore_);
  Tasks().RemoveProgressForThis(TaskTarget::StayInOneLaneWithScore);
  laneTime_ = time_;
  laneScore_ = score_;
  runContext->sameLaneTimeStamp = clock.gameTime;
  runContext->sameLaneScoreStamp = score_;
  lane_ = lane_ == 1 ? 2 * chance_.Below(2) : 1;
}

void Career::CollectCoins() {
  if (IsWanted(TaskTarget::NoCoinsWithoutScore) && chance_.Below(5) != 0) return;
  const bool flies = powerup_ == PropType::flypack;
  const int coins = flies ? 6 : chance_.Below(2) == 0 ? chance_.Below(9) : 0;  // coins lie in rows
  constexpr TaskTarget byLane[] = {TaskTarget::CollectCoinsLeftLane, TaskTarget::CollectCoinsCenterLane,
                                   TaskTarget::CollectCoinsRightLane};
  for (int coin = 0; coin < coins; ++coin) {
    ++coins_;
    Did(TaskTarget::EarnCoin);
    Tasks().RemoveProgressForThis(TaskTarget::NoCoinsWithoutScore);
    Did(byLane[lane_]);
    if (flies) Did(TaskTarget::CoinsWithJetpack);
    if (powerup_ == PropType::coinmagnet) Did(TaskTarget::CoinsWithMagnet);
    if (flies || chance_.Below(5) == 0) Did(TaskTarget::EarnCoinWithoutTouchingGround);
    AddScore(2 * Player().rawMultiplier());
  }
}

// ---- power-ups, one at a time

void Career::PickUpPowerup() {
  struct Kind {
    PropType type;
    TaskTarget target;
    int weight;
  };
  constexpr Kind kinds[] = {{PropType::flypack, TaskTarget::Jetpack, 10},
                            {PropType::supershoes, TaskTarget::SuperSneakers, 20},
                            {PropType::coinmagnet, TaskTarget::Magnets, 25},
                            {PropType::doubleMultiplier, TaskTarget::DoubleMultiplier, 20}};
  int roll = chance_.Below(75);
  const Kind* kind = kinds;
  while ((roll -= kind->weight) >= 0) ++kind;

  powerup_ = kind->type;
  powerupBegan_ = time_;
  powerupEnds_ = time_ + Player().GetPowerupDuration(powerup_);
  Player().SetDoubleScore(powerup_ == PropType::doubleMultiplier);
  if (Tasks().IsTaskTargetActive(TaskTarget::OneOfEachPowerup) &&
      std::ranges::find(powerupsSeen_, powerup_) == powerupsSeen_.end()) {
    powerupsSeen_.push_back(powerup_);
    Did(TaskTarget::OneOfEachPowerup);
  }
  Did(kind->target);
  Did(TaskTarget::Powerups);
  Tasks().RemoveProgressForThis(TaskTarget::NoPowerUpsWithoutScore);
  Tasks().RemoveProgressForThis(TaskTarget::ActivePowerups);
  Did(TaskTarget::ActivePowerups, 1 + chance_.Below(8) / 6);  // now and then, two are active at once
}

void Career::EndPowerup() {
  if (powerup_ == PropType::supershoes) Did(TaskTarget::RunWithSuperSneakers, static_cast<int>(time_ - powerupBegan_));
  powerup_ = PropType::_notset;
  Player().SetDoubleScore(false);
}

void Career::Crash() {
  int roll = chance_.Below(100);
  const Habit* crash = crashes;
  while ((roll -= static_cast<int>(crash->frequency)) >= 0) ++crash;
  Did(crash->target);
  if (powerup_ != PropType::_notset) EndPowerup();
  Tasks().SetInRun(false);
}

// ---- between runs

void Career::AfterRun() {
  if (coins_ > 0) Did(TaskTarget::GetExactlyAmountOfCoins, coins_);
  Player().Add(Currency::Coins, coins_);
  if (score_ > bestScore_) {
    bestScore_ = score_;
    Did(TaskTarget::BeatOwnHighscore, 1 + chance_.Below(3));
  }
  OpenFoundChests();
  ClaimAchievements();
  GoShopping();
}

/// Opens the chests that were on the way. Each place on the track has its own prize.
void Career::OpenFoundChests() {
  constexpr double places[] = {437, 1375, 3125, 6000, 13750};
  const std::vector<PrizeEntry> prizes = ChestsData::GetChest(ChestType::Game)->Roll();
  for (std::size_t i = 0; i < prizes.size() && meters_ > places[i]; ++i)
    if (chance_.Below(4) != 0) Receive(ChestType::Game, prizes[i]);  // one chest in four is missed
}

void Career::Open(ChestType type) {
  for (const PrizeEntry& prize : ChestsData::GetChest(type)->Roll()) Receive(type, prize);
  Did(TaskTarget::OpenAnyChestCount);
}

void Career::Receive(ChestType chest, const PrizeEntry& prize) {
  Found& found = found_[chest][prize.itemType];
  ++found.times;
  found.amount += prize.min;
  if (prize.itemType == PrizeEntryType::Coin) {
    Player().EarnCoins(prize.min);
  } else if (prize.itemType == PrizeEntryType::Key) {
    FreeRewardManager::PayReward(RewardType::keys, prize.min);
  } else {
    ChestsData::GetPrizeEntryTemplate(prize.itemType)->PayoutReward(prize.min);
  }
}

void Career::ClaimAchievements() {
  for (int achievement = 0; achievement < Achievements::NUMBER_OF_ACHIEVEMENTS(); ++achievement) {
    const int tier = Player().GetCurrentAchievementIndex(achievement), slot = 3 + 3 * achievement + tier;
    if (tier == 3 || !Tasks().GetTaskInfo(slot).complete) continue;
    Player().SetCurrentAchivementReward(3 * achievement + tier);
    const AchievementInfo& info = *Tasks().GetAchievementInfo(slot);
    FreeRewardManager::SetRewardType(info.rewardType, "achievement", "achievement", info.rewardAmount);
    ++achievements_;
  }
}

/// Buys what a mission asks for, or saves up for it. Otherwise buys an upgrade or a character, chosen at random.
void Career::GoShopping() {
  struct Need {
    TaskTarget mission;
    PropType consumable;
  };
  constexpr Need needs[] = {{TaskTarget::OpenAnyChestCount, PropType::chest},
                            {TaskTarget::Headstart, PropType::headstart2000},
                            {TaskTarget::ScoreBooster, PropType::scorebooster},
                            {TaskTarget::Helmet, PropType::helmet},
                            {TaskTarget::HelmetExpire, PropType::helmet},
                            {TaskTarget::ScoreWithScorebooster, PropType::scorebooster},
                            {TaskTarget::SpendCoin, PropType::chest}};
  for (const Need& need : needs)
    if (IsWanted(need.mission) && Player().GetUpgradeAmount(need.consumable) == 0)
      return BuyConsumable(need.consumable);
  if (IsWanted(TaskTarget::HaveUpgrades) || chance_.Below(2) == 0) BuyUpgrade();
  else BuyCharacter();
}

bool Career::Pay(int price) { return Player().Spend(Currency::Coins, price); }

void Career::BuyConsumable(PropType type) {
  if (!Pay(Upgrades::upgrades().at(type).getPrice(0))) return;
  if (type != PropType::chest) return Player().IncreaseUpgradeAmount(type, 1);
  Open(ChestType::Normal);
}

void Career::BuyUpgrade() {
  PropType cheapest = PropType::flypack;
  const auto price = [](PropType type) {
    return Upgrades::upgrades().at(type).getPrice(Player().GetCurrentTier(type) + 1);
  };
  for (const PropType type : {PropType::coinmagnet, PropType::doubleMultiplier, PropType::supershoes})
    if (price(type) >= 0 && (price(cheapest) < 0 || price(type) < price(cheapest))) cheapest = type;
  if (!Pay(price(cheapest))) return;
  Player().IncreasePowerupTier(cheapest);
  Did(TaskTarget::HaveUpgrades);
}

/// Buys the first character that the player can afford, and runs with it from now on.
void Career::BuyCharacter() {
  for (const CharacterType type : Characters::characterOrder()) {
    const Characters::Model& row = Characters::characterData().at(type);
    if (row.unlockType != CharacterUnlockType::coins || !Player().CanUnlockCharacter(type) || !Pay(row.Price)) continue;
    Player().CollectSymbol(type, row.Price + 1);
    Player().currentCharacter.Set(static_cast<int>(type));
    return Did(TaskTarget::HaveCharacters);
  }
}

void Career::NewDay() {
  SetServerTime(ServeTimeUpdate::Instance().ServerDateTime() + Duration::Days(1));
  bool isToday = false;
  Player().GetDailyLandingDaysInRow(isToday);
  Player().ReceiveDailyLandingPayout(1, [] {});
  UIScreenController::Instance().CloseAllPopups();
  Did(TaskTarget::ViewVideoDays);
  for (int spin = 0; spin < 2; ++spin) {
    Did(TaskTarget::LotteryDrawCount);
    FreeRewardManager::PayReward(RewardType::coins, 300);
  }
  Open(ChestType::View);
  seconds_ += 90;
}

// ---- missions, levels and the diary

void Career::Did(TaskTarget target, int magnitude) { Tasks().PlayerDidThis(target, magnitude); }

bool Career::IsWanted(TaskTarget target) const {
  for (int slot = 0; slot < 3; ++slot) {
    const TasksManager::TaskInfo mission = Tasks().GetTaskInfo(slot);
    if (mission.rule.taskTarget == target && !mission.complete) return true;
  }
  return false;
}

void Career::OnMission(std::string_view text) {
  ++missions_;
  lastMissionRun_ = runs_;
  if (runsForSet_.back() > slow) slowest_.push_back(ToString(runsForSet_.back()) + " runs for: " + std::string(text));
  if (std::ranges::all_of(Tasks().GetTaskInfo(), &TasksManager::TaskInfo::complete)) runsForSet_.push_back(0);
}

void Career::OnLevel() {
  if (levels_.empty() || levels_.back().level != Player().amountOfLevel())
    levels_.push_back({Player().amountOfLevel(), runs_, missions_, Player().currentTaskSet(), hours()});
}

double Career::HoursToLevel(int level) const {
  for (const LevelUp& up : levels_)
    if (up.level >= level) return up.hours;
  return hours() + 1;
}

std::string Career::Diary() const {
  std::string text = Format(
      "{0} runs in {1:F1} hours: {2} missions, {3} sets, {4} tiers of achievements; {5} coins and {6} keys left\n",
      runs_, hours(), missions_, static_cast<int>(runsForSet_.size()) - 1, achievements_, Player().amountOfCoins(),
      Player().amountOfKeys());
  for (const LevelUp& up : levels_)
    text += Format("  level {0:D2} after {1:F1} hours, {2} runs, {3} missions, in set {4}\n", up.level, up.hours,
                   up.runs, up.missions, up.set + 1);
  for (const auto& [chest, prizes] : found_) {
    text += "  in chests of the kind " + ToString(chest) + ":";
    for (const auto& [type, found] : prizes)
      text += Format(" {0} {1} in {2},", found.amount, ToString(type), found.times);
    text.back() = '\n';
  }
  text += "  runs for each set: " + Join(runsForSet_, " ");
  text += Format("\n  at most {0} runs without a finished mission\n", longestWait);
  for (const std::string& mission : slowest_) text += "    " + mission + "\n";
  return text;
}

}  // namespace play
