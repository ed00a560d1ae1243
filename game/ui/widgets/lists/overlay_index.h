#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// A cell of a row of models: its number, and the marks on it.
class OverlayIndex : public Component {
 public:
  COMPONENT(OverlayIndex, Clock, Score, scoreLbl, Loading)
  Ref<Object> Clock, Score;
  Ref<Label> scoreLbl;
  OptionalRef<Object> Loading;
  int index = 0;

  void Refresh(bool clock, int score);  // no mark for a score of 0
  void Hide();                          // clock and score
  void ShowLoading();
  void HideLoading();
};

}  // namespace play
