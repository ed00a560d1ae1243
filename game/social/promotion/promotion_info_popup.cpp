/*
 * Turns the popup's three cards into an endless carousel. Swipes and the arrow buttons arrive in
 * OnHandleDir, which passes a step to ShowInfo; that moves the shared Index, refills the cards and
 * sends them to their places by springs. Show and a resize of the window use step 0, which lays
 * the cards out again without changing the game. The row of dots is rebuilt from the number of
 * games on each pass that has games to show.
 */
#include "game/social/promotion/promotion_info_popup.h"

#include "engine/core/fields.h"
#include "engine/device/window.h"
#include "engine/widgets/lists/spring.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/social/promotion/promotion_game_info_manager.h"
#include "game/social/promotion/ui_info.h"
#include "game/ui/widgets/ui_drag.h"

namespace play {

DEFINE(PromotionInfoPopup)

namespace {

// The second modulo is needed because % keeps the sign in C++: Wrap(-1, 3) is (-1 + 3) % 3 = 2.
// `count` must not be 0.
int Wrap(int index, int count) { return (index % count + count) % count; }

}  // namespace

void PromotionInfoPopup::Init() {
  for (int id = 0; id < std::ssize(infos); ++id) {
    infos[id]->ID = id;
    infos[id]->object().SetActive(true);
  }
  UIBaseScreen::Init();
  dots_ = {point};
  uIDrag->onHandleDir.Add(this, &PromotionInfoPopup::OnHandleDir);
  window->resized.Add(this, [this] {
    if (isActive()) ShowInfo(0);  // the other cards wait beyond the edges, which have moved
  });
}

void PromotionInfoPopup::Show() {
  UIBaseScreen::Show();
  indexAtOpening_ = *Index;
  ShowInfo(0);
}

void PromotionInfoPopup::OnHandleDir(SwipeDir dir) {
  // Input during a move is dropped, not queued. The spring of the middle card clears the flag when
  // it ends.
  if (isMoving_) return;
  if (dir == SwipeDir::Left) ShowInfo(1);
  else if (dir == SwipeDir::Right) ShowInfo(-1);
}

void PromotionInfoPopup::ShowInfo(int step) {
  const auto games = PromotionGameInfoManager::Instance().Packs();
  const int count = static_cast<int>(games.size());
  if (count == 0) return Close();
  *Index = Wrap(*Index + step, count);
  ShowDots(count);
  // The middle card still holds the previous game here. With a single game, a step leads back to
  // the same key, so nothing moves and isMoving_ stays false.
  if (step != 0 && games[*Index]->key == Card(0).Key) return;

  // The cards change roles, not places in `infos`. With step 1 and middle card 1, card 2 becomes
  // the middle, card 1 the left one, and card 0 jumps to the right.
  middleCard_ = Wrap(middleCard_ + step, 3);
  isMoving_ = step != 0;
  for (const int side : {-1, 0, 1}) {
    UIInfo& card = Card(side);
    const int index = Wrap(*Index + side, count);
    card.Refresh(index, games[index]->key, games[index]->pic, games[index]->link);
    const bool jumps = step == 0 || side == step;  // the card changes sides while nobody sees it
    if (jumps) card.SetPosition(PositionOf(side));
    Spring::Begin(card.object(), PositionOf(side), strength, [this, side] {
      if (side == 0) isMoving_ = false;
    });
  }
}

void PromotionInfoPopup::ShowDots(int count) {
  while (std::ssize(dots_) < count) dots_.emplace_back(&Copy(*point, point->parent()));
  // ShowInfo has returned already if there are no games, so `count` is at least 1 and the first
  // dot, `point`, is never destroyed.
  for (; std::ssize(dots_) > count; dots_.pop_back()) Destroy(dots_.back());
  const auto positionOf = [&](int index) {
    // Centres the row on 0: four dots with an offset of 36 stand at -54, -18, 18 and 54.
    return glm::vec3((static_cast<float>(index) - static_cast<float>(count - 1) / 2) * offset, 0, 0);
  };
  for (int index = 0; index < count; ++index) dots_[index]->SetLocalPosition(positionOf(index));
  selected->SetLocalPosition(positionOf(*Index));
}

UIInfo& PromotionInfoPopup::Card(int side) const { return *infos[Wrap(middleCard_ + side, 3)]; }

glm::vec3 PromotionInfoPopup::PositionOf(int side) const {
  const Root* root = Root::Of(object());
  return two + glm::vec3(static_cast<float>(side) * (root ? root->width() : Root::designWidth), 0, 0);
}

/// If the player hasn't moved on to another game, the menu's icon shows the next one.
void PromotionInfoPopup::Hide() {
  const int count = static_cast<int>(PromotionGameInfoManager::Instance().Packs().size());
  if (*Index == indexAtOpening_ && count > 0) *Index = (*Index + 1) % count;
  UIBaseScreen::Hide();
}

}  // namespace play
