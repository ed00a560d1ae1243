#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// What the marks of such a cell tell.
struct CellFacts {
  bool owned = false, inUse = false;  // by the player; a board on trial is used without being owned
  bool timeLimited = false;           // it can't always be had
  int score = 0;                      // what it adds to the multiplier
};

/// A cell of a row of models: its number, and the marks on it.
class OverlayIndex : public Component {
 public:
  COMPONENT(OverlayIndex, Clock, Score, scoreLbl, Lock, InUse, Loading)
  Ref<Object> Clock, Score;
  Ref<Label> scoreLbl;
  Ref<Object> Lock, InUse;
  OptionalRef<Object> Loading;
  int index = 0;
  Ref<Object> ground;  // lies behind the model while the player has it

  void Refresh(const CellFacts& facts);
  void Hide();  // all marks but the ground
  void ShowLoading();
  void HideLoading();
};

}  // namespace play
