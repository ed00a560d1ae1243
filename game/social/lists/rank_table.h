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

/// A scrolling rank list of any length, as large as the widget on its object (template ranks/Table). It copies `title`
/// and `row` as often as its view needs and fills the copies anew while it scrolls. Each kind of line is as high as its
/// pattern. In stories the copies are title0, title1… and row0, row1… after the index that they show.
class RankTable : public Component {
 public:
  COMPONENT(RankTable, view, title, row, own)
  Ref<ScrollViewRecyclel> view;
  OptionalRef<RankCell> title;
  Ref<RankCell> row;
  OptionalRef<PinnedRow> own;  // no pattern: it is shown itself

  enum Kind { Title, Row, Own };
  struct Line {
    Kind kind;
    int index;  // the caller's: of a band or a row
    bool operator==(const Line&) const = default;
  };
  using Fill = std::function<void(RankCell& cell, Line line)>;

  void Show(std::vector<Line> lines, Fill fill);   // from the top
  void Renew(std::vector<Line> lines, Fill fill);  // where the list stands, also while it scrolls
  void Clear() { Show({}, nullptr); }
  Routine MakeRows(std::size_t count);  // so many copies, some in each frame; a list of that length recycles none
  void ToTop() { Arrange(); }
  void CentreOwnRow();  // at once
  /// If the own row lies below the view: scrolls, by the whole list in half a second, until so many rows fit below it.
  void ScrollToOwnRow(float rowsBelow);

  void Created() override;
  void Step() override;

 private:
  void Arrange();
  void FitView();
  void Refit();
  RankCell& CellOf(Kind kind, std::size_t number);
  void FillCell(int kind, int number, RankCell& cell);
  void Move(float way);
  bool ShowsOwnRow() const { return !indices_[Own].empty(); }

  std::vector<Line> lines_;
  Fill fill_;
  std::array<std::vector<int>, 3> indices_;          // by kind: those of its lines, in order
  std::array<std::vector<Ref<RankCell>>, 2> pools_;  // of titles and of rows
  Rectangle fitted_;                                 // the widget's rectangle that the view was last fitted to
  float wayLeft_ = 0;                                // of ScrollToOwnRow, in units
  float rowsBelow_ = 0;
};

}  // namespace play
