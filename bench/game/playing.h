#pragma once

#include <chrono>
#include <stdexcept>
#include <string_view>

#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/log.h"
#include "game/run/game.h"
#include "game/startup/load_scene.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/support/auto_player.h"
#include "tests/support/stage.h"

namespace play {

constexpr int framesAMinute = 60 * 60;

/// Starts the game and waits for the menu. `player` has story commands that set up the player.
inline void OpenMenu(Stage& stage, std::string_view player) {
  SetLogQuiet(true);
  LoadSceneNow(FirstScene());
  stage.Play(player);
  const auto limit = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (!*LoadScene::finished || UIScreenController::Instance().GetTopScreenName() != "FrontUI") {
    if (std::chrono::steady_clock::now() > limit) throw std::runtime_error("the menu doesn't come");
    stage.Frames();
  }
}

/// Starts a run for the automatic player, and calls `look(frame)` after each frame. Returns false if the runner has
/// crashed.
template <class Look>
[[nodiscard]] bool RunAutomatically(Stage& stage, int minutes, Look look, AutoPlayer player = {}) {
  Game::Instance()->StartGame();
  for (int frame = 0; frame < minutes * framesAMinute; ++frame) {
    player.Play();
    stage.Frames();
    if (Game::Instance()->isDead) return false;
    look(frame);
  }
  return true;
}

}  // namespace play
