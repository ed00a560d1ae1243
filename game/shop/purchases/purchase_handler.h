#pragma once

#include "game/ui/ui_screen_controller.h"

namespace play {

/// What can be bought. So far only that something is missing can be said.
struct PurchaseHandler {
  static void PurchaseKeysIfNeeded(int /*amountToSaveMe*/) {
    UIScreenController::Instance().PushPopup("NotEnoughCurencyPopup");
  }
};

}  // namespace play
