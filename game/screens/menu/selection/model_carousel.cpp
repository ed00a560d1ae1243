/*
 * Shows a row of cells that can be swiped, with a model in front of each cell near the middle.
 * Build makes the cells and the places behind them, while models are loaded later by LateStep, one
 * per frame. Cells, places and models share one index, and places and models lie at that index
 * times the cell width, so they line up. LateStep also sizes the models by their distance from the
 * middle and destroys those that are far away. Clear must undo all of this before a new list is
 * built.
 */
#include "game/screens/menu/selection/model_carousel.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "game/ui/widgets/lists/center_on_child.h"
#include "game/ui/widgets/ui_drag.h"

namespace play {

DEFINE(ModelCarousel)

namespace {

// In cells from the middle of the view
constexpr int loadDistance = 3, unloadDistance = 6;
constexpr float enlargeDistance = 1.5f;
constexpr int emptySlots = 4;  // beyond each end: half a view

constexpr float pressedScale = 0.9f;
constexpr float growSeconds = 0.15f;

}  // namespace

void ModelCarousel::Created() {
  centerOnChild_ = scrollGrid->Get<CenterOnChild>();
  drag->onHandleDir.Add(this, &ModelCarousel::OnSwipe);
}

// ---- the cells

void ModelCarousel::Build(const std::vector<std::string>& names, ModelLoader loadModel) {
  Clear();
  loadModel_ = std::move(loadModel);
  for (const std::string& name : names) {
    OverlayIndex& made = Copy(*dummyObject, &scrollGrid->object());
    // The count before the slot is added is the index that the slot will get.
    made.index = count();
    made.object().name = Format("{0:000}{1}", made.index, name);
    made.object().SetActive(true);
    const Object& behind = AddToShelf(made.index);
    made.ground = behind.Child("own");
    slots_.push_back({&made, nullptr, behind.Child("shown")});
  }
  // With five names, the extra places get the indices -1 to -4 and 5 to 8.
  for (int i = 1; i <= emptySlots; ++i) {
    AddToShelf(-i);
    AddToShelf(count() - 1 + i);
  }
  scrollGrid->Arrange();
}

Object& ModelCarousel::AddToShelf(int index) {
  Object& made = Copy(*place, place->parent());
  made.name = Format("place{0}", index);
  made.SetActive(true);
  made.SetLocalPosition({scrollGrid->cell.x * static_cast<float>(index), 0, 0});
  shelf_.emplace_back(made);
  return made;
}

void ModelCarousel::Clear() {
  // The lists are emptied before their objects are destroyed, so nothing can reach a dying object
  // through them.
  for (const Slot& slot : std::exchange(slots_, {})) {
    Destroy(slot.root);
    Destroy(&slot.cell->object());
  }
  for (const Ref<Object>& made : std::exchange(shelf_, {})) Destroy(made);
  pressed_ = -1;
  if (centerOnChild_) centerOnChild_->ClearCenterObject();
  // Otherwise the new list would inherit the movement of the old one.
  scrollPanel->StopSpring();
  scrollPanel->momentum = glm::vec2(0);
}

// ---- moving

int ModelCarousel::centered() const {
  const Object* chosen = centerOnChild_ ? centerOnChild_->centeredObject() : nullptr;
  // With -1 for no centered cell, a swipe to the left goes to cell 0, and one to the right asks
  // for -2, which CenterOn ignores.
  return chosen ? chosen->Get<OverlayIndex>()->index : -1;
}

void ModelCarousel::CenterOn(int index, bool atOnce) {
  if (index >= 0 && index < count()) centerOnChild_->CenterOnTransform(cell(index).object(), atOnce);
}

void ModelCarousel::OnSwipe(SwipeDir direction) {
  if (direction == SwipeDir::Left) CenterOn(centered() + 1, false);
  if (direction == SwipeDir::Right) CenterOn(centered() - 1, false);
}

void ModelCarousel::ShowPress(bool down) {
  const float x = scrollGrid->object().ToLocal(Pointer::Current().hit).x;
  // With cells 200 wide, a press at 290 gives 1 and one at 310 gives 2. Beyond the ends, the index
  // matches no model and has no effect.
  pressed_ = down ? static_cast<int>(std::lround(x / scrollGrid->cell.x)) : -1;
}

void ModelCarousel::ScrollClicked(glm::vec2 pixels) {
  if (centerOnChild_->CenterOnClosestChildAtPosition(pixels)) centeredTapped();
}

// ---- the models

float ModelCarousel::Middle() const { return scrollPanel->panel().View().center().x / scrollGrid->cell.x; }

void ModelCarousel::LateStep() {
  // Without slots, the upper bound of the clamp below would be -1, less than its lower bound,
  // which std::clamp doesn't allow.
  if (slots_.empty()) return;
  const float middle = Middle();
  const int chosen = centered();
  const int nearest = std::clamp(static_cast<int>(std::lround(middle)), 0, count() - 1);
  LoadNextModel(nearest);
  for (int i = 0; i < count(); ++i) {
    Slot& slot = slots_[static_cast<std::size_t>(i)];
    slot.shown->SetActive(i == chosen);
    Object* model = root(i);
    if (!model) continue;
    // The holder stays empty until its model has loaded, so growing starts only then. At 0.03
    // seconds a frame, each frame adds 0.2, and the model is full-grown after five.
    const bool hasArrived = !model->children().empty();
    if (hasArrived) slot.grown = std::min(slot.grown + clock.realFrameTime / growSeconds, 1.0f);
    // In the middle this gives 0 and the largest scale, at 0.75 cells 0.5, and from 1.5 cells on 1
    // and the smallest.
    const float away = glm::smoothstep(0.0f, enlargeDistance, std::abs(middle - static_cast<float>(i)));
    const float size = glm::smoothstep(0.0f, 1.0f, slot.grown) * (i == pressed_ ? pressedScale : 1);
    model->SetLocalScale(glm::mix(maxScale, minScale, away) * size);
    // Models load within 3 cells but stay up to 6, so small movements don't load and destroy them
    // in turn. Model 10 loads once the nearest cell is 7 to 13, and goes when it is 3 or 17.
    if (std::abs(i - nearest) <= unloadDistance) continue;
    Destroy(model);
    cell(i).ShowLoading();
  }
}

/// Loads one model in each frame, from the middle outwards.
void ModelCarousel::LoadNextModel(int middle) {
  for (int distance = 0; distance <= loadDistance; ++distance)
    for (const int index : {middle - distance, middle + distance}) {
      if (index < 0 || index >= count() || root(index)) continue;
      Object& made = MakeObject(Format("{0:000}", index), scrollAnchor.get());
      made.layer = scrollAnchor->layer;
      made.SetLocalPosition({scrollGrid->cell.x * static_cast<float>(index), 0, 50});
      made.SetLocalAngles(modelAngles);
      // Stored before loading begins, so the next frame takes the next index even if this model
      // hasn't arrived.
      slots_[static_cast<std::size_t>(index)].root = made;
      slots_[static_cast<std::size_t>(index)].grown = 0;
      return loadModel_(index, made);
    }
}

}  // namespace play
