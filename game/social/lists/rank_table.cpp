/*
 * Lays out the lines of a rank list from the top down and recycles cells to show them. Show and
 * Refresh store the lines and the fill function, and Arrange rebuilds everything from these two,
 * so a change of size needs no help from the caller. Arrange fits the view first, because the
 * number of cells depends on its height. FillCell serves both Arrange and the view's refresh
 * callback, and Step carries on a scroll that ScrollToOwnRow has begun.
 */
#include "game/social/lists/rank_table.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/lists/spring.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"
#include "game/social/lists/pinned_row.h"
#include "game/ui/widgets/lists/scroll_view_recyclel.h"

namespace play {

DEFINE(RankTable)

namespace {

float HeightOf(const Component* cell) { return cell ? static_cast<float>(cell->Get<Widget>()->height()) : 0; }

void ReturnToPool(RankCell& cell) {
  cell.object().name = "spare";
  cell.object().SetActive(false);
}

}  // namespace

void RankTable::Created() {
  // A drag ends the scroll to the own row, which would otherwise work against the finger.
  view->dragStarted.Add(this, [this] { distanceLeft_ = 0; });
}

void RankTable::Show(std::vector<Line> lines, Fill fill) {
  lines_ = std::move(lines);
  fill_ = std::move(fill);
  Arrange();
}

void RankTable::Refresh(std::vector<Line> lines, Fill fill) {
  lines_ = std::move(lines);
  fill_ = std::move(fill);
  Refit();
}

// ---- its cells

void RankTable::Arrange() {
  view->Reset();
  view->itemSizes = {HeightOf(title.get()), HeightOf(row.get()), HeightOf(own.get())};
  view->OnRefreshUI.Set(this, &RankTable::FillCell);
  FitView();
  for (auto& indices : indices_) indices.clear();
  for (const auto& pool : pools_)
    for (const Ref<RankCell>& cell : pool) ReturnToPool(*cell);

  std::array<std::size_t, 2> used{};
  float length = 0;
  for (const auto [kind, index] : lines_) {
    const float height = view->itemSizes[kind];
    const int number = static_cast<int>(indices_[kind].size());
    indices_[kind].push_back(index);
    RankCell* cell = nullptr;
    if (kind == Own) {
      // y falls from 0 at the top of the list: below three rows of 100, an own row 120 high has
      // its centre at -360.
      own->unpinnedY = -length - height / 2;
    } else if (const float inView = std::ceil(fitted_.size().y / height) + 1;
               static_cast<float>(number) <= inView || used[kind] < pools_[kind].size()) {
      // For a view of 500 and rows of 100, inView is 6, so rows 0 to 6 get a cell. Later rows get
      // one only while the pool has unused copies.
      cell = &CellOf(kind, used[kind]++);
      FillCell(kind, number, *cell);
    }
    view->AddItem(kind, cell);
    length += height;
  }
  // The view never moves the last cell of a pool, so the hidden pattern takes that place.
  if (used[Title] > 0) view->InitCell(Title, *title, 0);
  if (used[Row] > 0) view->InitCell(Row, *row, 0);

  if (own) own->object().SetActive(ShowsOwnRow());
  if (ShowsOwnRow()) {
    own->Get<Widget>()->SetWidth(static_cast<int>(fitted_.size().x));
    fill_(*own->Get<RankCell>(), {Own, indices_[Own].front()});
  }
  Move(0);
  if (ShowsOwnRow()) own->LateStep();  // its LateStep of this frame may be over
}

/// Makes the view as large as the widget. The view's origin is at the top of the list.
void RankTable::FitView() {
  fitted_ = Get<Widget>()->rectangle();
  Panel& panel = view->panel();
  const glm::vec3 top(fitted_.center().x, fitted_.high.y - panel.softness.y, 0);
  // With softness 10, a widget from 0 to 500 puts the origin at 490 and the clip's centre at -240.
  panel.clip = {0, fitted_.center().y - top.y, fitted_.size()};
  panel.clipOffset = glm::vec2(0);
  view->StopSpring();
  view->momentum = glm::vec2(0);
  view->object().SetLocalPosition(top);
  view->InitOriginPos(top);
  distanceLeft_ = 0;
}

RankCell& RankTable::CellOf(Kind kind, std::size_t number) {
  std::vector<Ref<RankCell>>& pool = pools_[kind];
  // A copy is made only for the number just past the pool's end, so callers must ask for new
  // numbers in order.
  if (number == pool.size()) pool.emplace_back(&Copy(kind == Title ? *title : *row, &view->object()));
  pool[number]->Get<Widget>()->SetWidth(static_cast<int>(fitted_.size().x));
  return *pool[number];
}

Routine RankTable::MakeRows(std::size_t count) {
  constexpr std::size_t perFrame = 16;
  while (pools_[Row].size() < count) {
    ReturnToPool(CellOf(Row, pools_[Row].size()));
    // This counts the whole pool: if 10 copies exist already, the first frame stops at 16.
    if (pools_[Row].size() % perFrame == 0) co_await NextFrame();
  }
}

void RankTable::FillCell(int kind, int number, RankCell& cell) {
  const int index = indices_[static_cast<std::size_t>(kind)][static_cast<std::size_t>(number)];
  const std::string name = (kind == Title ? "title" : "row") + ToString(index);
  for (const Ref<RankCell>& other : pools_[static_cast<std::size_t>(kind)])  // another cell may still show this line
    if (other.get() != &cell && other->object().name == name) ReturnToPool(*other);
  cell.object().name = name;
  cell.object().SetActive(true);
  fill_(cell, {static_cast<Kind>(kind), index});
}

// ---- moving

void RankTable::Move(float distance) {
  view->MoveRelative(lines_.empty() ? glm::vec2(0) : view->ClampMove({0, distance}));
}

void RankTable::CentreOwnRow() {
  if (ShowsOwnRow()) Move(view->panel().View().center().y - own->unpinnedY);
}

void RankTable::ScrollToOwnRow(float rowsBelow) {
  if (!ShowsOwnRow()) return;
  rowsBelow_ = rowsBelow;
  // With the view's low edge at -500, an own row 100 high with its centre at -1000 is hidden by
  // 550. Zero or less means that it isn't below the view.
  const float hidden = view->panel().View().low.y + view->itemSizes[Own] / 2 - own->unpinnedY;
  if (hidden > 0) distanceLeft_ = view->ClampMove({0, hidden + rowsBelow * view->itemSizes[Row]}).y;
}

void RankTable::Refit() {
  // Both values must be read before Arrange, because FitView sets their sources to zero.
  const float scrolled = -view->panel().clipOffset.y;
  const bool scrolls = distanceLeft_ > 0;
  Arrange();
  if (scrolls) {
    // The list is at its top now. Once the own row is visible, ScrollToOwnRow would do nothing.
    ScrollToOwnRow(rowsBelow_);
    // ScrollToOwnRow has measured from the top: a distance of 2000 with 600 already scrolled
    // leaves 1400.
    distanceLeft_ -= scrolled;
  }
  Move(scrolled);
}

void RankTable::Step() {
  // A stretched widget has no size until it is first shown, and its size changes when a banner opens or closes.
  if (Get<Widget>()->rectangle() != fitted_) Refit();
  if (distanceLeft_ <= 0) return;
  constexpr float strength = 12;
  // With 5500 units of lines in a view of 500, a frame of 1/60 s moves at most about 167 units.
  const float atFullSpeed = 2 * (view->bounds().size().y - fitted_.size().y + 1) * clock.realFrameTime;
  // Near the target, the spring's step becomes the smaller one and takes over.
  const float slowingDown = distanceLeft_ - SpringRemainder({distanceLeft_, 0, 0}, strength, clock.realFrameTime).x;
  const float distance = std::min(atFullSpeed, slowingDown);
  distanceLeft_ = distance > 0 ? distanceLeft_ - distance : 0;
  Move(distance);
}

}  // namespace play
