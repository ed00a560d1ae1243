#pragma once

#include <string>
#include <string_view>

#include "engine/core/announcement.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

/// What a button does with the screen or popup that it names. ClosePopup closes the one in front, ChangePopup also
/// opens the other one in its place.
ENUMERATION(ScreenChangeType, PushScreen = 0, SwitchScreen, None, QueuePopup, ClosePopup, PushPopup, ChangePopup)

/// What all screen-changing buttons do when they are used.
struct ScreenChange {
  static void Send(const Component& button, ScreenChangeType type, const std::string& target);
  /// A button is about to push or switch to a screen: its name.
  static constinit inline Announcement<ScreenChangeType, std::string_view> opens;
  static void ReportClick(std::string_view interfacestatic);  // to the analytics, unless it is empty
  /// From a shop that was opened from the result of a run.
  static void OpenOverGameOver(const std::string& target);  // a shop; the result waits below it
  static void ReturnToGameOver();
  static bool IsShopOfGameOver();  // the present screen is one

  // A tap beside the popup of the player's level closes it, and must not open it again.
  static bool CanOpenPlayerLevelPopup(std::string_view popup);
  static void SetClosePlayerLevelPopTime(std::string_view popup);
};

}  // namespace play
