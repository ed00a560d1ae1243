#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/run/swipe_dir.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class UIDrag;
class UIInfo;

/// "PromotionInfoPopup" shows a card for each of the makers' other games. It has only three cards, which take turns, so
/// the player can swipe round and round through any number of games.
class PromotionInfoPopup : public UIBaseScreen {
 public:
  COMPONENT(PromotionInfoPopup, uIDrag, infos, two, strength, selected, point, offset)
  ACTIONS(PromotionInfoPopup, Left, Right)
  Ref<UIDrag> uIDrag;
  std::vector<Ref<UIInfo>> infos;  // the three cards
  glm::vec3 two{0};      // the position of the shown card; the others wait a screen's width to its left and right
  float strength = 20;   // the strength of the spring that moves the cards
  Ref<Object> selected;  // marks the dot of the shown game
  Ref<Object> point;     // the first dot, and the pattern of the others
  float offset = 36;     // from one dot to the next

  static inline Global<int> Index;  // the index of the shown game, both here and on the menu's icon

  // The arrow buttons: the previous game, the next game
  void Left() { OnHandleDir(SwipeDir::Right); }
  void Right() { OnHandleDir(SwipeDir::Left); }
  void OnHandleDir(SwipeDir dir);

  void Init() override;
  void Show() override;
  void Hide() override;

 private:
  void ShowInfo(int step);  // 1: the next game, -1: the previous game, 0: the same game
  void ShowDots(int count);
  UIInfo& Card(int side) const;  // -1: left, 0: middle, 1: right
  glm::vec3 PositionOf(int side) const;

  std::vector<Ref<Object>> dots_;
  int middleCard_ = 1;      // the index in `infos` of the card in the middle, which is the shown one
  int indexAtOpening_ = 0;  // `Index` when the popup opened
  bool isMoving_ = false;
};

}  // namespace play
