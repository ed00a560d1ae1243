#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/run/swipe_dir.h"
#include "game/ui/widgets/lists/overlay_index.h"
#include "game/ui/widgets/lists/ui_scroll_click.h"

namespace play {

class CenterOnChild;
class Grid;
class ScrollView;
class UIDrag;

/// A row of live models on a shelf. The player drags it, and it glides on until a model is in the middle, which is
/// larger. Only cells near the middle have their model loaded, so a row of eighty costs no more than a row of seven.
/// Beyond both ends, the shelf continues with empty slots.
class ModelCarousel : public Component, public IScrollClick {
 public:
  COMPONENT(ModelCarousel, scrollPanel, scrollAnchor, scrollGrid, dummyObject, place, drag, minScale, maxScale,
            modelAngles)
  ACTIONS(ModelCarousel, ShowPress)
  Ref<ScrollView> scrollPanel;
  Ref<Object> scrollAnchor;       // holds the models, on its layer
  Ref<Grid> scrollGrid;           // holds the cells; has a CenterOnChild
  Ref<OverlayIndex> dummyObject;  // copied for each cell
  Ref<Object> place;              // copied behind each model; `own` marks an owned model, `shown` the centred one
  Ref<UIDrag> drag;               // a swipe there moves the row by one
  float minScale = 12, maxScale = 16;
  glm::vec3 modelAngles{0, 180, 0};

  /// Begins to load a cell's model below `root`, and hides the cell's loading mark when the model has arrived. `root`
  /// is destroyed when the cell is far from the view, even if the model hasn't arrived.
  using ModelLoader = std::function<void(int index, Object& root)>;
  void Build(const std::vector<std::string>& names, ModelLoader loadModel);  // cells are called "000name", "001name", …
  void Clear();

  int count() const { return static_cast<int>(slots_.size()); }
  OverlayIndex& cell(int index) const { return *slots_[static_cast<std::size_t>(index)].cell; }
  Object* root(int index) const { return slots_[static_cast<std::size_t>(index)].root.get(); }  // null if not loaded

  int centered() const;  // the cell that is in the middle or on its way there; -1: none
  void CenterOn(int index, bool atOnce = true);
  Event<> centeredTapped;  // a tap on another cell only centres it

  void ShowPress(bool down);  // the model under the finger shrinks a little
  void ScrollClicked(glm::vec2 pixels) override;
  void Created() override;
  void LateStep() override;

 private:
  struct Slot {
    Ref<OverlayIndex> cell;
    Ref<Object> root;
    Ref<Object> shown;  // a mark behind the model; active only if the model is the centred one
    float grown = 0;    // 0..1: a model that has just arrived grows
  };
  void OnSwipe(SwipeDir direction);
  float Middle() const;  // of the view, in cells
  void LoadNextModel(int middle);
  Object& AddToShelf(int index);  // a slot below 0, or from `count` on, stays empty

  std::vector<Slot> slots_;
  std::vector<Ref<Object>> shelf_;  // copies of `place`, behind all cells and beyond the ends
  ModelLoader loadModel_;
  int pressed_ = -1;  // the cell under a finger
  Ref<CenterOnChild> centerOnChild_;
};

}  // namespace play
