#pragma once

#include <string_view>

#include "engine/core/date_time.h"
#include "game/run/world.h"
#include "game/season/events/event_button.h"

namespace play {

enum class LanguageKey : int;

/// How far the player is on the way to a mode's next reward.
struct ModeProgress {
  EventButtonState state = EventButtonState::No_online;
  int score = 0, target = 0;
  bool wantsFinger = true;  // on a reward that waits, for a new player
};

/// What the crazy runner and team work have in common: one row for each.
struct SpecialMode {
  LanguageKey title;
  std::string_view popup, preparePopup;  // with its rewards; before each of its runs
  int howToPlayPage;
  float placeInHub;  // as EventScreen::locatedNum
  Span (*timeLeft)();
  bool (*isReady)();    // no cool-down or rest keeps the player from running
  bool (*runCounts)();  // there is something to reach, or nothing left to win
  void (*addRun)(int score);
  ModeProgress (*ownProgress)();  // whatever the season does

  static const SpecialMode& Of(World world);  // not of the cities

  static constexpr int leastLevel = 4;
  static bool LevelIsTooLow();
  static bool IsOpen();  // the level is high enough, and the season runs

  ModeProgress progress() const;
  void ShowHowToPlay() const;
  /// Opens what leads to a run, or while none counts the rewards. After the season only those are left, if any.
  void OpenBeforeRun() const;
  /// For each tap in `preparePopup`: the season or the cycle may have ended while it was open. Then nothing is sold
  /// there, and it makes way for what OpenBeforeRun opens.
  bool HasEnded() const;

  /// Adds a finished run to the mode that is on, and begins the wait for the next one. How far the player was before.
  static ModeProgress SettleRun(int score);
};

}  // namespace play
