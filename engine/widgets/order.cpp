/*
 * Flattens the trees below all roots into a list of places, parents before children, and sorts
 * their numbers by what covers what. Refresh collects places and renderers again only when the
 * tree stamp has changed. Sorted compares the keys on each call, so that a new depth counts even
 * if the stamp is the same, and sorts only if one differs. Fit walks the places in tree order. A
 * place's number is its index in places_, so numbers from before a rebuild mean nothing
 * afterwards.
 */
#include "engine/widgets/order.h"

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

Kind KindOf(Component& component) {
  static std::unordered_map<const ComponentType*, Kind> kinds;
  const auto [known, isNew] = kinds.try_emplace(&component.GetComponentType(), Kind::Other);
  if (!isNew) return known->second;
  // Has to come before Widget, because a ModelView is a Widget, too, and would be taken for a
  // plain one.
  if (dynamic_cast<ModelView*>(&component)) known->second = Kind::View;
  else if (dynamic_cast<Widget*>(&component)) known->second = Kind::Widget;
  else if (dynamic_cast<Panel*>(&component)) known->second = Kind::Panel;
  else if (dynamic_cast<TouchArea*>(&component)) known->second = Kind::Area;
  else if (dynamic_cast<Anchor*>(&component)) known->second = Kind::Anchor;
  else if (dynamic_cast<Renderer*>(&component)) known->second = Kind::Model;
  return known->second;
}

}  // namespace

Order::Order() { frame->particles.Add(this, &Order::Fit); }

void Order::AddRoot(Root& root) {
  roots_.push_back(&root);
  // Makes the stamp outdated, so that the next Refresh collects the new root. This relies on
  // TreeStamp() not returning 0.
  treeStamp_ = 0;
}

// ---- the tree

void Order::Refresh() {
  if (treeStamp_ == TreeStamp()) return;
  treeStamp_ = TreeStamp();
  places_.clear();
  models_.clear();
  loose_.clear();
  // Empty keys tell Sorted that it has to sort again, since their number no longer matches that of
  // the places.
  keys_.clear();
  sorted_.clear();
  std::erase(roots_, nullptr);
  for (const Ref<Root>& root : roots_)
    if (root->object().ActiveInScene()) Collect(root->object(), *root, -1, nullptr, -1);

  // An insertion sort: the models are nearly in order, and std::stable_sort would allocate memory.
  for (auto model = models_.begin(); model != models_.end(); ++model)
    std::rotate(std::upper_bound(models_.begin(), model, *model,
                                 [](const Model& one, const Model& other) { return one.place < other.place; }),
                model, model + 1);
  // The models are now sorted by place, so the renderers of each place form one run. With models
  // at the places 2, 2 and 5, place 2 gets 0 to 2 and place 5 gets 2 to 3, the end excluded. A
  // modelsEnd of 0 marks a place whose run hasn't begun.
  renderers_.clear();
  for (const Model& model : models_) {
    Place& place = places_[static_cast<std::size_t>(model.place)];
    if (place.modelsEnd == 0) place.models = static_cast<int>(renderers_.size());
    renderers_.push_back(model.renderer);
    place.modelsEnd = static_cast<int>(renderers_.size());
  }
}

void Order::Collect(Object& object, const Root& root, int above, Panel* panel, int view) {
  // A pass of its own, so that a widget listed before the panel among the components belongs to
  // that panel, too.
  for (Component* component : object.components())
    if (KindOf(*component) == Kind::Panel && component->Running()) panel = static_cast<Panel*>(component);

  int own = -1;  // the place that the object's widget, touch area and anchor share; a second widget gets another one
  const auto add = [&] {
    places_.push_back({.object = &object, .root = &root, .panel = panel, .above = above});
    return count() - 1;
  };
  const auto shared = [&]() -> Place& {
    if (own < 0) own = add();
    return places_[static_cast<std::size_t>(own)];
  };
  for (Component* component : object.components()) {
    const Kind kind = KindOf(*component);
    if (kind == Kind::Widget || kind == Kind::View) {
      const int place = shared().widget ? add() : own;
      auto* widget = places_[static_cast<std::size_t>(place)].widget = static_cast<Widget*>(component);
      widget->place_ = place;
      if (kind == Kind::View) {
        places_[static_cast<std::size_t>(place)].isView = true;
        // A view that isn't running keeps its place, but the models below it go to the next view
        // above or to the loose ones.
        if (component->Running()) view = place;
      }
    } else if (kind == Kind::Area) {
      shared().area = static_cast<TouchArea*>(component);
    } else if (kind == Kind::Anchor) {
      shared().anchor = static_cast<Anchor*>(component);
    } else if (kind == Kind::Model && component->Running()) {
      models_.push_back({view >= 0 ? view : LooseModels(panel), static_cast<Renderer*>(component)});
    }
  }
  for (Object* child : object.children())
    if (child->ActiveInScene()) Collect(*child, root, own >= 0 ? own : above, panel, view);
}

/// The place for those models of a panel that aren't below a ModelView. It has no object.
int Order::LooseModels(Panel* panel) {
  for (const int place : loose_)
    if (places_[static_cast<std::size_t>(place)].panel == panel) return place;
  loose_.push_back(count());
  places_.push_back({.panel = panel});
  return loose_.back();
}

std::span<Renderer* const> Order::ModelsOf(const Place& place) const {
  return std::span(renderers_)
      .subspan(static_cast<std::size_t>(place.models), static_cast<std::size_t>(place.modelsEnd - place.models));
}

// ---- the order

Order::Key Order::KeyOf(int number) const {
  const Place& place = (*this)[number];
  Key key{place.panel ? place.panel->depth : 0, place.widget ? place.widget->depth : 0, number, 0};
  if (!place.isView) return key;
  const auto* view = static_cast<const ModelView*>(place.widget);
  const Widget* beside = view->order != 0 ? view->beside.get() : nullptr;
  // place_ may be left over from an earlier tree, so it only counts if that place still holds the
  // widget. Otherwise the view sorts by its own key.
  if (!beside || beside == view || beside->place_ < 0 || beside->place_ >= count() ||
      (*this)[beside->place_].widget != beside)
    return key;
  // The view shares the widget's key except for the last field: next to place 4, order -1 sorts
  // just before the widget's 0, but still after place 3 at equal depths.
  key = KeyOf(beside->place_);
  key.beside = view->order;
  return key;
}

std::span<const int> Order::Sorted() {
  Refresh();
  const bool same = keys_.size() == places_.size();
  keys_.resize(places_.size());
  bool changed = !same;
  for (int i = 0; i < count(); ++i) {
    const Key key = KeyOf(i);
    changed |= key != keys_[static_cast<std::size_t>(i)];
    keys_[static_cast<std::size_t>(i)] = key;
  }
  if (changed) Sort();
  return sorted_;
}

void Order::Sort() {
  const auto isLoose = [this](int place) { return !(*this)[place].object; };
  sorted_.clear();
  for (int i = 0; i < count(); ++i)
    if (!isLoose(i)) sorted_.push_back(i);
  std::stable_sort(sorted_.begin(), sorted_.end(), [this](int one, int other) {
    return keys_[static_cast<std::size_t>(one)] < keys_[static_cast<std::size_t>(other)];
  });
  for (const int place : loose_) {  // drawn after the panel's last widget or, without a panel, after everything else
    const Panel* panel = (*this)[place].panel;
    auto after = sorted_.end();
    // Steps back from the end to just behind the panel's last place: with the panels A, A, B, the
    // models of A go in at index 2. If the panel has no other place, they go to the end.
    if (panel)
      while (after != sorted_.begin() && (*this)[*std::prev(after)].panel != panel) --after;
    sorted_.insert(panel && after == sorted_.begin() ? sorted_.end() : after, place);
  }
}

// ---- anchors and stretched widgets

void Order::Fit() {
  Refresh();
  // Ascending numbers fit a parent before its children, which may follow its rectangle.
  for (int i = 0; i < count(); ++i) {
    const Place place = (*this)[i];
    const bool stretched = place.widget && place.widget->Running() && place.widget->stretch.to != Stretch::To::Nothing;
    const bool anchored = place.anchor && place.anchor->Running();
    if (!stretched && !anchored) continue;
    // Places with only a touch area or an anchor have no widget to follow, so the search climbs
    // past them. If it finds none, the root's screen is used.
    int above = place.above;
    while (above >= 0 && !(*this)[above].widget) above = (*this)[above].above;
    const Around screen{&place.root->object(), place.root->screen()};
    const Around nearest = above >= 0 ? Around::Of(*(*this)[above].widget) : screen;
    if (stretched) place.widget->Follow(nearest, screen);
    if (anchored) place.anchor->Follow(nearest);
  }
}

}  // namespace play
