#include "game/ui/kit/list.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

// Each copy of the row is inside a cell of its own. The list moves, scales and fades only the cells, so the code that
// fills a row can change the row's own pose and colour.

namespace play {

namespace {

constexpr float secondsBetweenRows = 0.04f, secondsToEnter = 0.16f, scaleAtEntry = 0.9f;
constexpr float scrollStrength = 10;

std::string CellName(int index) { return "row" + ToString(index); }

}  // namespace

// ---- what it shows

void List::Show(std::size_t count, std::function<void(Object&, int)> fill) {
  fill_ = std::move(fill);
  count_ = static_cast<int>(count);
  entryTime_ = 0;
  ShowPlaceholder(count == 0 ? empty.get() : nullptr);
  Arrange();
  rows->Reset();
  PoseEnteringRows();
}

void List::Refresh(std::size_t count) {
  if (!fill_) return;
  count_ = static_cast<int>(count);
  ShowPlaceholder(count == 0 ? empty.get() : nullptr);
  Arrange();
  rows->Refill();
}

void List::ShowWaiting() {
  Show(0, nullptr);
  ShowPlaceholder(waiting.get());
}

void List::ShowFailed() {
  Show(0, nullptr);
  ShowPlaceholder(failed.get());
}

void List::ShowPlaceholder(const Object* placeholder) {
  for (Object* each : {waiting.get(), empty.get(), failed.get()}) each->SetActive(each == placeholder);
}

Object* List::RowAt(int index) const {
  const Object* cell = rows->object().Child(CellName(index));
  return cell && cell->active() ? cell->children().front() : nullptr;
}

// ---- its cells

/// Fits the view, the cells and the scroll bar to the widget and the number of rows. After that, the caller has to call
/// Reset or Refill on `rows`, which fill the cells.
void List::Arrange() {
  FitView();
  rows->fill.Set(this, &List::Fill);
  rows->rowPitch = static_cast<float>(row->height()) + gap;
  rows->lowest = 1 - count_;

  const int needed = std::min(count_, static_cast<int>(std::ceil(fitted_.size().y / rows->rowPitch)) + 1);
  while (std::ssize(rows->object().children()) < needed) AddCell();
  for (Object* cell : rows->object().children()) cell->name = "spare";

  view->InvalidateBounds();
  if (const glm::vec2 back = view->ClampMove({0, 0}); back != glm::vec2(0)) {
    view->StopSpring();
    view->MoveRelative(back);
  }
  view->UpdateBar();
  if (view->bar) {  // counts the rows, because their contents may reach a little beyond them
    const float room = fitted_.size().y - 2 * view->panel().softness.y;
    view->bar->object().SetActive(static_cast<float>(count_) * rows->rowPitch - gap > room);
  }
}

void List::FitView() {
  fitted_ = Get<Widget>()->rectangle();
  Panel& panel = view->panel();
  const float oldTop = panel.clip.y + panel.clip.w / 2;
  panel.clip = {fitted_.center(), fitted_.size()};
  view->MoveRelative({0, fitted_.high.y - oldTop});  // keeps the same row at the upper edge
  rows->object().SetLocalPosition({fitted_.center().x, 0, 0});
  if (view->bar) view->bar->Get<Widget>()->SetHeight(static_cast<int>(fitted_.size().y - 2 * panel.softness.y));
}

void List::AddCell() {
  Object& cell = MakeObject("spare", &rows->object());
  cell.Add<Widget>([this](Widget& widget) { widget.size = {row->width(), row->height()}; });
  row->object().SetActive(false);
  Copy(row->object(), &cell).SetActive(true);
}

void List::Fill(Object& cell, int, int wrapIndex) {
  const int index = -wrapIndex;
  cell.name = CellName(index);
  fill_(*cell.children().front(), index);
}

// ---- moving

void List::ScrollTo(int index) {
  view->SpringTo(glm::vec2(view->object().localPosition()) + OffsetTo(index), scrollStrength);
}

void List::JumpTo(int index) {
  view->StopSpring();
  view->momentum = glm::vec2(0);
  view->MoveRelative(OffsetTo(index));
  view->UpdateBar();
  rows->Refill();
}

glm::vec2 List::OffsetTo(int index) const {
  return view->ClampMove({0, view->panel().View().center().y + static_cast<float>(index) * rows->rowPitch});
}

void List::Enabled() {
  row->object().SetActive(false);
  entryTime_ = 0;
}

void List::Step() {
  if (Get<Widget>()->rectangle() == fitted_) return;
  const bool hadRoom = !fitted_.empty();  // a stretched widget has no size before it is first shown
  Arrange();
  if (hadRoom) rows->Refill();
  else rows->Reset();
}

void List::LateStep() {
  entryTime_ += clock.realFrameTime;
  PoseEnteringRows();
}

/// The lower a row is in the view, the later it enters, wherever the list has been scrolled to.
void List::PoseEnteringRows() {
  const float top = view->panel().View().high.y;
  for (Object* cell : rows->object().children()) {
    const float rowsAbove = std::max(0.0f, std::floor((top - cell->localPosition().y) / rows->rowPitch));
    const float progress = std::clamp((entryTime_ - rowsAbove * secondsBetweenRows) / secondsToEnter, 0.0f, 1.0f);
    const float eased = progress * (2 - progress);
    const float scale = glm::mix(scaleAtEntry, 1.0f, eased);
    if (cell->localScale().x != scale) cell->SetLocalScale(scale);
    cell->Get<Widget>()->SetAlpha(eased);
  }
}

DEFINE(List)

}  // namespace play
