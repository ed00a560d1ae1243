/*
 * Decides where the weekend's collectibles lie, which kind each one is and what taking it does.
 * ClaimSpot spaces them out over a run, OnActivate gives each its id and mesh, and NotifyPickup
 * counts it under that id. The shared `turns` carries the alternation and the last id taken, which
 * the HUD's panel reads. FirstIdOfWeek looks like a getter, but can also reset the week's goals.
 */
#include "game/season/weekly/weekly_pickup.h"

#include <algorithm>
#include <array>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/season/campaigns/collect_upgrade_manager.h"

namespace play {

DEFINE(WeeklyPickup)

namespace {

struct Turns {
  int takenLast = 1;  // the id of the last collectible that was taken
  int laid = 0;       // how many have been laid since the program started
  std::size_t laidInRun = 0;
};
Global<Turns> turns;

bool AreOnTrack() {
  const PlayerInfo& player = PlayerInfo::Instance();
  return runContext->DayBrings(DayActivity::WeeklyPickups) && player.amountOfLevel() >= WeeklyPickup::minLevel &&
         player.tutorialStep() >= TutorialStep::AfterShopClick && !GameStats::WeeklyCollectTaskAllCompeleted();
}

}  // namespace

int WeeklyPickup::FirstIdOfWeek() {
  constexpr int themes = 3;
  const int week = (clock.utc() - DateTime()).days() / 7 + 1;  // DateTime() is a Monday
  // Goals that are met stay until the result of a run has opened their chest.
  if (week != CurWeeklyPickupId() && !GameStats::WeeklyCollectTaskAllCompeleted()) {
    GameStats::ResetWeeklyCollectTask();
    CurWeeklyPickupId.Set(week);
  }
  // The themes repeat every three weeks: week 3 gives id 1, week 4 gives 3, week 5 gives 5.
  return week % themes * 2 + 1;
}

std::string WeeklyPickup::SpriteOf(int id) { return Format("Exchange_icon{0:D2}", id); }

int WeeklyPickup::weeklyCollectId() { return turns->takenLast; }

bool WeeklyPickup::ClaimSpot() {
  constexpr std::array gaps{4000.f, 5000.f, 8000.f, 12000.f, 15000.f};  // units of the track; the last one repeats
  if (!AreOnTrack()) return false;
  GameStats& stats = GameStats::Instance();
  // A last distance of 0 is taken as the start of a run, where the gaps begin again with the
  // shortest.
  if (stats.LastMetersForWeeklyCollectPickup == 0) turns->laidInRun = 0;
  const float distance = stats.meters * Game::distancePerMeter;
  // The gap counts from the last claimed spot, so the earliest distances are 4000, 9000, 17000,
  // 29000, 44000 and then every 15000.
  if (distance - stats.LastMetersForWeeklyCollectPickup < gaps[std::min(turns->laidInRun, gaps.size() - 1)])
    return false;
  stats.LastMetersForWeeklyCollectPickup = distance;
  ++turns->laidInRun;
  return true;
}

void WeeklyPickup::OnActivate() {
  IPickup::OnActivate();
  const int firstId = FirstIdOfWeek();
  // Counts on even when a met goal decides the kind. An even count means the first kind's turn.
  const bool itsTurn = turns->laid++ % 2 == 0;
  const bool first =
      !GameStats::WeeklyCollectTaskCompeleted1() && (itsTurn || GameStats::WeeklyCollectTaskCompeleted2());
  id_ = first ? firstId : firstId + 1;
  item->SetMesh(models.at(static_cast<std::size_t>(id_ - 1)));
}

void WeeklyPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  // Set before the flight starts, because WeeklyCollectFlyHelper::Show finds the icon and the row
  // by this id.
  turns->takenLast = id_;
  (id_ % 2 == 1 ? GameStats::WeeklyCollectNum1 : GameStats::WeeklyCollectNum2).Add(1);
  SaveTogether();
  CollectUpgradeManager::Instance().FlyStart(item->object());
  AudioPlayer::Instance().PlaySound("vesko_Hr_powerUp", true);
  ++GameStats::Instance().weeklycollectPickups;
  IPickup::NotifyPickup(particles);
}

}  // namespace play
