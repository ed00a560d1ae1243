/*
 * Moves a flat touch area along with a box in the world. LateStep converts the box's position to
 * screen pixels, and those to the overlay camera's space. Presses go back to the box through
 * FreeViewBox::isPressed, and a tap opens the video shop.
 */
#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/widgets/widget_camera.h"
#include "game/screens/menu/main/main_screen.h"
#include "game/shop/videos/free_view_box.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// Keeps a touch area of the menu over the FreeViewBox, wherever the world's camera shows the box.
class VideoBoxButton : public Component {
 public:
  COMPONENT(VideoBoxButton, area)
  ACTIONS(VideoBoxButton, ShowPress, OnClick)
  Ref<Object> area;

  void LateStep() override {
    const Camera* world = Camera::Main();
    area->SetActive(world && *FreeViewBox::hasLanded);
    // Also guards the use of `world` below, since without a camera the area has just been
    // deactivated.
    if (!area->active()) return;
    const glm::vec2 pixels(world->ToScreen(*MainScreen::VideoBoxPos));
    const glm::vec3 position = UIScreenController::Instance().CameraOverlay2d->ToWorld(pixels);
    area->SetPosition({position.x, position.y, 0});
  }

  void ShowPress(bool down) { *FreeViewBox::isPressed = down; }

  void OnClick() {
    UIScreenController& screens = UIScreenController::Instance();
    if (screens.IsPopupQueueEmpty()) screens.PushPopup("VideoShopPopup");
  }
};
DEFINE(VideoBoxButton)

}  // namespace play
