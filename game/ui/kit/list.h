#pragma once

#include <functional>

#include "engine/core/object.h"
#include "engine/widgets/rectangle.h"

namespace play {

class ScrollView;
class Widget;
class WrapList;

/// A scrolling column of rows of one height, as large as the widget on its object (template kit/List). It copies `row`
/// as often as its view needs and fills the copies anew while it scrolls, so a fill must set all that differs between
/// rows. It moves by real time, also over a paused run. In stories the rows are row0, row1… after what they show.
///
///   "card/list": { "template": "kit/List", "Widget": { "size": [624, 480] } },
///   "card/list/row": { "MailRow": {}, "children": { … } },
///   "card/list/empty/text": { "Label": "NO_MAIL" }
///
///   list->Show<MailRow>(mails.size(), [this](MailRow& row, int index) { row.Show(mails[index]); });
class List : public Component {
 public:
  COMPONENT(List, row, gap, view, rows, waiting, empty, failed)
  Ref<Widget> row;  // the pattern of all rows; never shown itself
  float gap = 12;   // between rows
  Ref<ScrollView> view;
  Ref<WrapList> rows;
  Ref<Object> waiting, empty, failed;  // shown in place of the rows

  /// Starts at the top, and the rows enter one after another. Without any it shows `empty`.
  void Show(std::size_t count, std::function<void(Object& row, int index)> fill);
  /// The same for rows that have a component of their own.
  template <class Row> void Show(std::size_t count, std::function<void(Row& row, int index)> fill) {
    Show(count, [fill = std::move(fill)](Object& row, int index) { fill(*row.Get<Row>(), index); });
  }
  void ShowWaiting();  // for an answer
  void ShowFailed();   // it didn't come

  /// Fills the rows again where they are, as after a claim.
  void Refresh() { Refresh(static_cast<std::size_t>(count_)); }
  void Refresh(std::size_t count);  // rows have come or gone

  // Both bring a row as near to the middle of the view as the ends allow.
  void ScrollTo(int index);
  void JumpTo(int index);  // at once

  int count() const { return count_; }
  Object* RowAt(int index) const;  // null while no copy shows it

  void Enabled() override;
  void Step() override;
  void LateStep() override;

 private:
  void ShowInstead(const Object* look);
  void Arrange();
  void FitView();
  void AddCell();
  void Fill(Object& cell, int slot, int wrapIndex);
  glm::vec2 WayTo(int index) const;
  void PoseEnteringRows();

  int count_ = 0;
  std::function<void(Object&, int)> fill_;
  Rectangle fitted_;   // the widget's rectangle that the view was last fitted to
  float entered_ = 0;  // seconds since the first row began to enter
};

}  // namespace play
