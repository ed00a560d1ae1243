#pragma once

#include "game/progression/chests/chest_prizes.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class ChestView;
class Fly;
class Label;
class Particles;
class UIChestReward;
class UIFinishPanel;

/// The popup "Box_Open". It opens the chest of ShopManager::chestType, and shows the prizes one after another. Show()
/// pays and saves all of them at once; everything after that only presents them.
class OpenBoxPopup : public UIBaseScreen {
 public:
  COMPONENT(OpenBoxPopup, Title, chest, opening, number, numberLbl, tapLbl, skipBtn, card, finishPanel, appearPs,
            openPs, endPs, quanPs, fly, chestAtFinish)
  ACTIONS(OpenBoxPopup, OnPressed, OnReleased, Skip)
  Ref<Label> Title;  // the chest's name
  Ref<ChestView> chest;
  Ref<Object> opening;  // everything that disappears when the finish panel opens
  Ref<Object> number;   // shows how many prizes are still in the chest
  Ref<Label> numberLbl, tapLbl;
  Ref<Object> skipBtn;
  Ref<UIChestReward> card;
  Ref<UIFinishPanel> finishPanel;
  Ref<Particles> appearPs, openPs, endPs, quanPs;  // when the chest lands, at each prize, at each press, all the time
  Ref<Fly> fly;                                    // flying experience
  glm::vec3 chestAtFinish{0};                      // the chest's position while the finish panel is open

  /// Opens a chest in front of all popups, or after the chest that is being opened. Its prizes are paid when it is
  /// shown. Until then, the chest is saved as owed to the player.
  static void Open(ChestType type, std::function<void()> onClosed = {});
  static void Owe(ChestType type);  // saves that the player is owed this chest; call OpenOwed to show it
  static void OpenOwed();  // shows all owed chests; the menu calls it, too, for chests that never got their turn
  /// The popup's argument. It is called when the popup's turn comes, and sets ShopManager::chestType.
  using SelectChest = std::function<void()>;

  void OnPressed();   // the lid flies open
  void OnReleased();  // the next prize comes out
  void Skip();

  void Init() override;
  void Show() override;
  void Hide() override;
  void Enabled() override;
  void Disabled() override;

 private:
  enum class Stage { Appearing, Ready, Pressed, Revealing, Finished };

  Routine InitChestBox();
  Routine ShowReward(PrizeEntry prize);
  void AnimatePayout(const PrizeEntry& prize);
  void ShowNumber();
  void FinishOpen();
  Routine HideOpening();
  void HandleBackKey();

  Ref<CoinBoxSizer> coinBox_;
  glm::vec3 chestAtRest_{0};
  ChestPrizes prizes_;
  std::size_t remainingPrizes_ = 0;  // to be shown
  Stage stage_ = Stage::Finished;
};

}  // namespace play
