#pragma once

#include <functional>

#include "engine/core/object.h"
#include "engine/widgets/rectangle.h"

namespace play {

class ScrollView;
class Widget;
class RecyclingList;

/// A scrolling column of rows that all have the same height (template kit/List). It is as large as the widget on its
/// object. It makes only as many copies of `row` as its view needs, and fills them again while it scrolls. So `fill`
/// has to set everything that differs between rows. It moves in real time, even while a run is paused. In stories, the
/// rows are called row0, row1 …, by their index in the list.
///
///   "card/list": { "template": "kit/List", "Widget": { "size": [624, 480] } },
///   "card/list/row": { "MailRow": {}, "children": { … } },
///   "card/list/empty/text": { "Label": "NO_MAIL" }
///
///   list->Show<MailRow>(mails.size(), [this](MailRow& row, int index) { row.Show(mails[index]); });
class List : public Component {
 public:
  COMPONENT(List, row, gap, view, rows, waiting, empty, failed)
  Ref<Widget> row;  // copied for each row that is shown; never shown itself
  float gap = 12;   // between rows
  Ref<ScrollView> view;
  Ref<RecyclingList> rows;
  Ref<Object> waiting, empty, failed;  // shown in place of the rows

  /// Shows this many rows, from the first one on. They enter one after another. If `count` is 0, it shows `empty`.
  void Show(std::size_t count, std::function<void(Object& row, int index)> fill);
  /// The same, for rows with a component of the type Row.
  template <class Row> void Show(std::size_t count, std::function<void(Row& row, int index)> fill) {
    Show(count, [fill = std::move(fill)](Object& copy, int index) { fill(*copy.Get<Row>(), index); });
  }
  void ShowWaiting();  // until an answer comes
  void ShowFailed();   // no answer has come

  /// Fills the rows again without scrolling, for example after a claim.
  void Refresh() { Refresh(static_cast<std::size_t>(count_)); }
  void Refresh(std::size_t count);  // the same, after rows were added or removed

  // Both move a row to the middle of the view, or as near to it as the ends of the list allow.
  void ScrollTo(int index);
  void JumpTo(int index);  // at once

  int count() const { return count_; }
  Object* RowAt(int index) const;  // null while no copy shows this row

  void Enabled() override;
  void Step() override;
  void LateStep() override;

 private:
  void ShowPlaceholder(const Object* placeholder);
  void Arrange();
  void FitView();
  void AddCell();
  void Fill(Object& cell, int slot, int wrapIndex);
  glm::vec2 OffsetTo(int index) const;
  void PoseEnteringRows();

  int count_ = 0;
  std::function<void(Object&, int)> fill_;
  Rectangle fitted_;     // the widget's rectangle when the view was last fitted to it
  float entryTime_ = 0;  // seconds since the first row began to enter
};

}  // namespace play
