#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/listener.h"

namespace play {

class Anchor;
class Component;
class ModelView;
class Object;
class Panel;
class Renderer;
class Root;
class TouchArea;
class Widget;

/// Everything below the roots that can be seen or touched, in the one order that decides what covers what and what is
/// touched: by the depth of its panel, its own depth, and its place in the tree.
class Order : public Listener {
 public:
  struct Place {
    Object* object = nullptr;  // null: only for the models of a panel that stand in no view
    const Root* root = nullptr;
    Widget* widget = nullptr;
    bool isView = false;
    TouchArea* area = nullptr;
    Anchor* anchor = nullptr;
    Panel* panel = nullptr;         // on the object or above it
    int above = -1;                 // the nearest place above it in the tree
    int models = 0, modelsEnd = 0;  // renderers that are drawn here
  };

  Order();

  /// From the lowest to the topmost. Holds until something is switched on or off or finds another place.
  std::span<const int> Sorted();
  const Place& operator[](int place) const { return places_[static_cast<std::size_t>(place)]; }
  int count() const { return static_cast<int>(places_.size()); }  // parents come before their children
  std::span<Renderer* const> ModelsOf(const Place& place) const;

  /// Places what is anchored or stretched, wherever the rectangle around it has changed. Runs in every frame.
  void Fit();

  void AddRoot(Root& root);

 private:
  struct Key {
    int panelDepth = 0, depth = 0;
    int place = 0;   // in the tree, or of the widget that it stands beside
    int beside = 0;  // how far in front of that one
    auto operator<=>(const Key&) const = default;
  };
  struct Model {
    int place;
    Renderer* renderer;
  };

  void Refresh();
  void Collect(Object& object, const Root& root, int above, Panel* panel, int view);
  int LooseModels(Panel* panel);
  Key KeyOf(int place) const;
  void Sort();

  std::vector<Ref<Root>> roots_;
  std::uint32_t treeStamp_ = 0;
  std::vector<Place> places_;
  std::vector<Model> models_;  // while they are collected
  std::vector<Renderer*> renderers_;
  std::vector<Key> keys_;
  std::vector<int> sorted_;
  std::vector<int> loose_;  // places of models without a view
};

inline Global<Order> order;

}  // namespace play
