#include "engine/core/fields.h"
#include "engine/device/back_key.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/text/label.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "RankLoadingPopup" covers a list that waits for the server (ListPull). Its message fades in late, so the player
/// doesn't see it if the reply is quick. A touch anywhere closes the popup.
class RankLoadingPopup : public UIBaseScreen {
 public:
  COMPONENT(RankLoadingPopup, ta)
  Ref<AlphaTween> ta;  // on the message

  void Show() override {
    UIBaseScreen::Show();
    Start(ShowMessage());
  }
  void Enabled() override { keyboard->pressed.Add(this, &RankLoadingPopup::OnKey); }
  void Disabled() override { keyboard->pressed.Remove(this); }
  void Step() override {
    if (onFocus() && ConsumeBack()) Close();
  }

 private:
  Routine ShowMessage() {
    constexpr float secondsOnShow = 4;
    ta->object().SetActive(true);
    ta->ToStart();
    ta->PlayForward();
    co_await RealSeconds(ta->delay + secondsOnShow);
    ta->object().SetActive(false);
  }
  void OnKey(KeyPress press) {
    if (press.key == Key::Home) Close();
  }
};
DEFINE(RankLoadingPopup)

}  // namespace play
