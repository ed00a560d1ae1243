/*
 * Flattens the trees below the added roots into one list of entries and sorts the indices of these
 * entries from back to front. Refresh rebuilds the list when the tree stamp has changed, and
 * Collect notes on the way down which entry each model is drawn with. Sorted works out all keys
 * again on every call, but sorts only if one differs. UpdateLayout runs before drawing and reads
 * the same list in tree order. Entries refer to each other by index, so an index has no meaning
 * after the next rebuild.
 */
#include "engine/widgets/z_order.h"

#include <algorithm>
#include <unordered_map>

#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/draw/renderer.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/model_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"

namespace play {

namespace {

/// What a component is for the screens. Looked up only once for each class, because a tree has thousands of components.
enum class Kind { Other, Widget, View, Panel, Area, Anchor, Model };

// ModelView has to be tested before Widget: it is a Widget too, so the Widget test would also
// match it. Classes that match nothing are remembered as Other.
Kind KindOf(Component& component) {
  static std::unordered_map<const ComponentType*, Kind> kinds;
  const auto [found, isNew] = kinds.try_emplace(&component.GetComponentType(), Kind::Other);
  if (!isNew) return found->second;
  if (dynamic_cast<ModelView*>(&component)) found->second = Kind::View;
  else if (dynamic_cast<Widget*>(&component)) found->second = Kind::Widget;
  else if (dynamic_cast<Panel*>(&component)) found->second = Kind::Panel;
  else if (dynamic_cast<TouchArea*>(&component)) found->second = Kind::Area;
  else if (dynamic_cast<Anchor*>(&component)) found->second = Kind::Anchor;
  else if (dynamic_cast<Renderer*>(&component)) found->second = Kind::Model;
  return found->second;
}

}  // namespace

ZOrder::ZOrder() { frame->beforeDraw.Add(this, &ZOrder::UpdateLayout); }

void ZOrder::AddRoot(Root& root) {
  roots_.push_back(&root);
  treeStamp_ = 0;
}

// ---- the tree

void ZOrder::Refresh() {
  if (treeStamp_ == TreeStamp()) return;
  treeStamp_ = TreeStamp();
  entries_.clear();
  models_.clear();
  looseModels_.clear();
  // Emptied so that Sorted finds a different number of keys and fills `sorted_` again, even if the
  // new entries have the same keys as the old ones.
  keys_.clear();
  sorted_.clear();
  std::erase(roots_, nullptr);
  for (const Ref<Root>& root : roots_)
    if (root->object().ActiveInScene()) Collect(root->object(), *root, -1, nullptr, -1);

  // An insertion sort: the models are nearly in order, and std::stable_sort would allocate memory.
  for (auto model = models_.begin(); model != models_.end(); ++model)
    std::rotate(std::upper_bound(models_.begin(), model, *model,
                                 [](const Model& one, const Model& other) { return one.index < other.index; }),
                model, model + 1);
  renderers_.clear();
  // The models of one entry are now adjacent, so a range is enough for each entry. The indices 2,
  // 2, 5 give entry 2 the range from 0 to 2 and entry 5 the range from 2 to 3. A `modelsEnd` of 0
  // means that the entry has had no model yet.
  for (const Model& model : models_) {
    Entry& entry = entries_[static_cast<std::size_t>(model.index)];
    if (entry.modelsEnd == 0) entry.modelsBegin = static_cast<int>(renderers_.size());
    renderers_.push_back(model.renderer);
    entry.modelsEnd = static_cast<int>(renderers_.size());
  }
}

// Looks for the panel in a loop of its own, because a widget can come before the panel in the same
// object's components. An object without an entry passes its parent's index on to its children.
void ZOrder::Collect(Object& object, const Root& root, int parent, Panel* panel, int view) {
  for (Component* component : object.components())
    if (KindOf(*component) == Kind::Panel && component->Running()) panel = static_cast<Panel*>(component);

  int own = -1;  // the entry that the object's widget, touch area and anchor share; a second widget gets another entry
  const auto add = [&] {
    entries_.push_back({.object = &object, .root = &root, .panel = panel, .parent = parent});
    return count() - 1;
  };
  const auto shared = [&]() -> Entry& {
    if (own < 0) own = add();
    return entries_[static_cast<std::size_t>(own)];
  };
  for (Component* component : object.components()) {
    const Kind kind = KindOf(*component);
    if (kind == Kind::Widget || kind == Kind::View) {
      // shared() sets `own` before it is read here. A second widget gets a new entry with the same
      // parent, while the object's children stay below the first.
      const int index = shared().widget ? add() : own;
      auto* widget = entries_[static_cast<std::size_t>(index)].widget = static_cast<Widget*>(component);
      widget->orderIndex_ = index;
      if (kind == Kind::View) {
        entries_[static_cast<std::size_t>(index)].isModelView = true;
        if (component->Running()) view = index;
      }
    } else if (kind == Kind::Area) {
      shared().area = static_cast<TouchArea*>(component);
    } else if (kind == Kind::Anchor) {
      shared().anchor = static_cast<Anchor*>(component);
    } else if (kind == Kind::Model && component->Running()) {
      models_.push_back({view >= 0 ? view : GetOrCreateLooseEntry(panel), static_cast<Renderer*>(component)});
    }
  }
  for (Object* child : object.children())
    if (child->ActiveInScene()) Collect(*child, root, own >= 0 ? own : parent, panel, view);
}

/// The entry for those models of a panel that aren't below a ModelView. It has no object.
int ZOrder::GetOrCreateLooseEntry(Panel* panel) {
  for (const int index : looseModels_)
    if (entries_[static_cast<std::size_t>(index)].panel == panel) return index;
  looseModels_.push_back(count());
  entries_.push_back({.panel = panel});
  return looseModels_.back();
}

std::span<Renderer* const> ZOrder::ModelsOf(const Entry& entry) const {
  return std::span(renderers_)
      .subspan(static_cast<std::size_t>(entry.modelsBegin),
               static_cast<std::size_t>(entry.modelsEnd - entry.modelsBegin));
}

// ---- the order

ZOrder::Key ZOrder::KeyOf(int index) const {
  const Entry& entry = (*this)[index];
  Key key{entry.panel ? entry.panel->depth : 0, entry.widget ? entry.widget->depth : 0, index, 0};
  if (!entry.isModelView) return key;
  const auto* view = static_cast<const ModelView*>(entry.widget);
  const Widget* beside = view->order != 0 ? view->beside.get() : nullptr;
  // `orderIndex_` can stem from an earlier rebuild, so it counts only if it is in range and its
  // entry holds this very widget. Otherwise the view is sorted by its own depth.
  if (!beside || beside == view || beside->orderIndex_ < 0 || beside->orderIndex_ >= count() ||
      (*this)[beside->orderIndex_].widget != beside)
    return key;
  key = KeyOf(beside->orderIndex_);
  // If the widget's key is {1, 5, 7, 0}, a view with the order -1 gets {1, 5, 7, -1} and lies
  // behind it, and one with the order 1 lies in front.
  key.besideOrder = view->order;
  return key;
}

std::span<const int> ZOrder::Sorted() {
  Refresh();
  bool changed = keys_.size() != entries_.size();
  keys_.resize(entries_.size());
  for (int i = 0; i < count(); ++i) {
    const Key key = KeyOf(i);
    changed |= key != keys_[static_cast<std::size_t>(i)];
    keys_[static_cast<std::size_t>(i)] = key;
  }
  if (changed) Sort();
  return sorted_;
}

void ZOrder::Sort() {
  const auto isLoose = [this](int index) { return !(*this)[index].object; };
  sorted_.clear();
  for (int i = 0; i < count(); ++i)
    if (!isLoose(i)) sorted_.push_back(i);
  // Stable, because views with the same order beside the same widget have equal keys; they stay in
  // tree order.
  std::stable_sort(sorted_.begin(), sorted_.end(), [this](int one, int other) {
    return keys_[static_cast<std::size_t>(one)] < keys_[static_cast<std::size_t>(other)];
  });
  for (const int index :
       looseModels_) {  // drawn after the panel's last widget or, without a panel, after everything else
    const Panel* panel = (*this)[index].panel;
    // Goes back from the end to the panel's last entry. With entries of the panels A, A, B, the
    // models of A go between the second A and B. If the search reaches the beginning, the panel
    // has no entry here, and they go to the end.
    auto after = sorted_.end();
    if (panel)
      while (after != sorted_.begin() && (*this)[*std::prev(after)].panel != panel) --after;
    sorted_.insert(panel && after == sorted_.begin() ? sorted_.end() : after, index);
  }
}

// ---- anchors and stretched widgets

void ZOrder::UpdateLayout() {
  Refresh();
  // Parents have lower indices than their children, so a parent is updated before its rectangle is
  // used for them.
  for (int i = 0; i < count(); ++i) {
    const Entry entry = (*this)[i];
    const bool stretched = entry.widget && entry.widget->Running() && entry.widget->stretch.to != Stretch::To::Nothing;
    const bool anchored = entry.anchor && entry.anchor->Running();
    // Entries without an object always stop here, which matters because their `root` is null and
    // is read below.
    if (!stretched && !anchored) continue;
    int parent = entry.parent;
    while (parent >= 0 && !(*this)[parent].widget) parent = (*this)[parent].parent;
    const ReferenceRectangle screen{&entry.root->object(), entry.root->screen()};
    const ReferenceRectangle nearest = parent >= 0 ? ReferenceRectangle::Of(*(*this)[parent].widget) : screen;
    if (stretched) entry.widget->UpdateStretch(nearest, screen);
    if (anchored) entry.anchor->Update(nearest);
  }
}

}  // namespace play
