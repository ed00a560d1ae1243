#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/run/swipe_dir.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class UIDrag;
class UIInfo;

/// "PromotionInfoPopup": a card for each of the makers' other games. Three cards take turns, so that any number of
/// games can be swiped round in both directions.
class PromotionInfoPopup : public UIBaseScreen {
 public:
  COMPONENT(PromotionInfoPopup, uIDrag, infos, two, strength, selected, point, offset)
  ACTIONS(PromotionInfoPopup, Left, Right)
  Ref<UIDrag> uIDrag;
  std::vector<Ref<UIInfo>> infos;  // three
  glm::vec3 two{0};                // the place of the card on show; the others wait a screen's width to its sides
  float strength = 20;             // of the spring that moves them
  Ref<Object> selected;            // marks the dot of the game on show
  Ref<Object> point;               // the first dot, and the pattern of the others
  float offset = 36;               // from one dot to the next

  static inline Global<int> Index;  // of the game on show, here and on the menu's icon

  void Left() { OnHandleDir(SwipeDir::Right); }
  void Right() { OnHandleDir(SwipeDir::Left); }
  void OnHandleDir(SwipeDir dir);

  void Init() override;
  void Show() override;
  void Hide() override;

 private:
  void ShowInfo(int turn);  // 1: to the next game, -1: to the one before, 0: stays
  void ShowDots(int count);
  UIInfo& Card(int side) const;  // -1: left, 0: on show, 1: right
  glm::vec3 Place(int side) const;

  std::vector<Ref<Object>> cachePoints_;
  int currentId_ = 1;  // of the card on show, in `infos`
  int inIndex_ = 0;    // Index at the opening
  bool isMoving_ = false;
};

}  // namespace play
