#pragma once

#include <array>
#include <functional>
#include <vector>

#include "engine/core/object.h"
#include "engine/widgets/rectangle.h"

namespace play {

class PinnedRow;
class RankCell;
class ScrollViewRecyclel;

/// A scrolling rank list of any length, as large as the widget on its object (template ranks/Table). It makes just
/// enough copies of `title` and `row` to fill the view, and reuses them while the list scrolls. Each line is as high as
/// its pattern. Stories find a copy by the index of its line: title0, title1… and row0, row1…
class RankTable : public Component {
 public:
  COMPONENT(RankTable, view, title, row, own)
  Ref<ScrollViewRecyclel> view;
  OptionalRef<RankCell> title;
  Ref<RankCell> row;
  OptionalRef<PinnedRow> own;  // isn't copied: this object shows the player's own row

  enum Kind { Title, Row, Own };
  struct Line {
    Kind kind;
    int index;  // the caller's index of a band or a row
    bool operator==(const Line&) const = default;
  };
  using Fill = std::function<void(RankCell& cell, Line line)>;

  void Show(std::vector<Line> lines, Fill fill);     // begins at the top
  void Refresh(std::vector<Line> lines, Fill fill);  // keeps the scroll position, even while the list scrolls
  void Clear() { Show({}, nullptr); }
  Routine MakeRows(std::size_t count);  // makes up to `count` copies of `row` in advance, a few in each frame
  void CentreOwnRow();                  // at once
  /// If the own row is below the view, scrolls until it is visible with this many rows below it. The speed depends on
  /// the list's length: from top to bottom takes half a second, and a moment more for slowing down.
  void ScrollToOwnRow(float rowsBelow);

  void Created() override;
  void Step() override;

 private:
  void Arrange();
  void FitView();
  void Refit();
  RankCell& CellOf(Kind kind, std::size_t number);
  void FillCell(int kind, int number, RankCell& cell);
  void Move(float distance);
  bool ShowsOwnRow() const { return !indices_[Own].empty(); }

  std::vector<Line> lines_;
  Fill fill_;
  std::array<std::vector<int>, 3> indices_;          // by kind: the indices of its lines, in order
  std::array<std::vector<Ref<RankCell>>, 2> pools_;  // the copies of `title` and of `row`
  Rectangle fitted_;                                 // the widget's rectangle when the view was last fitted to it
  float distanceLeft_ = 0;                           // how far ScrollToOwnRow still has to scroll, in units
  float rowsBelow_ = 0;
};

}  // namespace play
