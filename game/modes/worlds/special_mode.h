#pragma once

#include <string_view>

#include "engine/core/date_time.h"
#include "game/run/world.h"
#include "game/season/events/event_button_state.h"

namespace play {

enum class LanguageKey : int;

/// The player's progress towards a mode's next reward.
struct ModeProgress {
  EventButtonState state = EventButtonState::No_online;
  int score = 0, target = 0;
  bool wantsFinger = true;  // a finger may point new players to a waiting reward
};

/// What Rush hour and Teamwork have in common. Each of the two modes has one SpecialMode.
struct SpecialMode {
  LanguageKey title;
  std::string_view popup, preparePopup;  // lists the rewards; opens before each run
  int howToPlayPage;
  float positionInHub;  // where the hub shows the mode, for EventScreen::locatedNum
  Duration (*timeLeft)();
  bool (*isReady)();    // no cool-down or rest prevents a run now
  bool (*runCounts)();  // false while the player first has to collect rewards or wait for the next stage
  void (*addRun)(int score);
  ModeProgress (*ownProgress)();  // the progress, whether or not the season is running

  static const SpecialMode& Of(World world);  // `world` must not be the cities

  static constexpr int minLevel = 4;
  static bool LevelIsTooLow();
  static bool IsOpen();  // the player's level is high enough, and the season is running

  ModeProgress progress() const;
  void ShowHowToPlay() const;
  /// Opens `preparePopup`, or `popup` while no run counts. If the mode isn't open, opens `popup` only for a reward that
  /// waits there, and otherwise says why the mode is closed.
  void OpenBeforeRun() const;
  /// Call this first for every tap in `preparePopup`: the season or the cycle may have ended while the popup was open.
  /// In that case, it closes the popup, calls OpenBeforeRun and returns true, and the tap must not sell anything.
  bool LeaveIfEnded() const;

  /// Adds a finished run to the current mode, and begins the wait for the next run. Returns the progress before the
  /// run.
  static ModeProgress SettleRun(int score);
};

}  // namespace play
