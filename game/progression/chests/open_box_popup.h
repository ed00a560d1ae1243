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

/// Opens the chest of ShopManager::chestType, prize by prize: "Box_Open". All prizes are paid and saved in Show, so
/// whatever follows only presents them.
class OpenBoxPopup : public UIBaseScreen {
 public:
  COMPONENT(OpenBoxPopup, Title, chest, opening, number, numberLbl, tapLbl, skipBtn, card, finishPanel, appearPs,
            openPs, endPs, quanPs, fly, chestAtFinish)
  ACTIONS(OpenBoxPopup, OnPressed, OnReleased, Skip)
  Ref<Label> Title;  // the chest's name
  Ref<ChestView> chest;
  Ref<Object> opening;  // all that goes when the finish panel comes
  Ref<Object> number;   // of the prizes still in it
  Ref<Label> numberLbl, tapLbl;
  Ref<Object> skipBtn;
  Ref<UIChestReward> card;
  Ref<UIFinishPanel> finishPanel;
  Ref<Particles> appearPs, openPs, endPs, quanPs;  // as it lands, at each prize, at each press, all the while
  Ref<Fly> fly;                                    // of experience
  glm::vec3 chestAtFinish{0};

  /// Opens a chest in front of all, or after the one that is being opened. Its prizes are paid as it is shown; until
  /// then it is owed.
  static void Open(ChestType type, std::function<void()> closed = {});
  static void Owe(ChestType type);  // saved as the player's; whoever calls it shows it with OpenOwed
  static void OpenOwed();           // the menu, too, for chests that were closed or killed before their turn
  /// The argument of an opening: it sets ShopManager::chestType when its turn has come.
  using Fetch = std::function<void()>;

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
  void Deliver(const PrizeEntry& prize);
  void ShowNumber();
  void FinishOpen();
  void HandleBackKey();

  Ref<CoinBoxSizer> coinBoxSizer_;
  glm::vec3 chestAtRest_{0};
  ChestPrizes prizes_;
  std::size_t openCount_ = 0;  // prizes still to be shown
  Stage stage_ = Stage::Finished;
};

}  // namespace play
