#pragma once

#include <string>
#include <string_view>

#include "engine/core/announcement.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

/// What a button does with the screen or popup that it names. ClosePopup closes the popup in front, whatever its name.
/// ChangePopup does that, too, and then opens the popup that the button names.
ENUMERATION(ScreenChangeType, PushScreen = 0, SwitchScreen, None, QueuePopup, ClosePopup, PushPopup, ChangePopup)

/// What happens when a button that changes the screen is tapped.
struct ScreenChange {
  /// Opens or closes the screen or popup `target`.
  static void Apply(const Component& button, ScreenChangeType type, const std::string& target);
  /// Announced before a button pushes or switches to a screen, with the screen's name.
  static constinit inline Announcement<ScreenChangeType, std::string_view> screenOpening;
  static void ReportClick(std::string_view interfacestatic);  // sends the name to the analytics, unless it is empty
  /// The shop can be opened over the result of a run, and then leads back to it.
  static void OpenOverGameOver(const std::string& target);  // opens this screen of the shop
  static void ReturnToGameOver();
  static bool IsShopOfGameOver();  // the current screen is a shop that was opened in this way

  // A tap outside the popup of the player's level closes it. The same tap must not open it again.
  static bool CanOpenPlayerLevelPopup(std::string_view popup);
  static void SetClosePlayerLevelPopTime(std::string_view popup);
};

}  // namespace play
