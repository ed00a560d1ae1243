#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// What the marks on a cell show.
struct CellState {
  bool owned = false, inUse = false;  // a board on trial is in use, but not owned
  bool timeLimited = false;           // it is available only at certain times
  int score = 0;                      // what it adds to the score multiplier
};

/// A cell in a row of runners or boards, with its index and its marks.
class OverlayIndex : public Component {
 public:
  COMPONENT(OverlayIndex, Clock, Score, scoreLbl, Lock, InUse, Loading)
  Ref<Object> Clock, Score;
  Ref<Label> scoreLbl;
  Ref<Object> Lock, InUse;
  OptionalRef<Object> Loading;
  int index = 0;
  Ref<Object> ground;  // shown behind the model if the player owns it

  void Refresh(const CellState& state);
  void ShowLoading();
  void HideLoading();
};

}  // namespace play
