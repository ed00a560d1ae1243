#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/ref_target.h"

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

/// Sorts everything on the screens that can be seen or touched. This one order decides what covers what, and what a
/// finger touches. It goes by the panel's depth first, then by the widget's own depth, then by the order in the tree.
class ZOrder : public RefTarget {
 public:
  struct Entry {
    Object* object = nullptr;  // null: an entry for those models of a panel that aren't below a ModelView
    const Root* root = nullptr;
    Widget* widget = nullptr;
    bool isModelView = false;
    TouchArea* area = nullptr;
    Anchor* anchor = nullptr;
    Panel* panel = nullptr;              // the nearest enabled panel, on the object or above it
    int parent = -1;                     // the index of the nearest entry above it in the tree
    int modelsBegin = 0, modelsEnd = 0;  // which of `renderers_` are drawn here
  };

  ZOrder();

  /// The indices of all entries, from back to front. They are valid until something is activated or deactivated, moves
  /// in the tree, or changes its depth.
  std::span<const int> Sorted();
  /// The entries, with parents before their children.
  const Entry& operator[](int index) const { return entries_[static_cast<std::size_t>(index)]; }
  int count() const { return static_cast<int>(entries_.size()); }
  std::span<Renderer* const> ModelsOf(const Entry& entry) const;

  /// Places anchored objects and stretched widgets again if the rectangle around them has changed. Runs every frame.
  void UpdateLayout();

  void AddRoot(Root& root);

 private:
  struct Key {
    int panelDepth = 0, depth = 0;
    int index = 0;        // index in `entries_`; a ModelView next to a widget has the widget's index
    int besideOrder = 0;  // the `order` of such a ModelView
    auto operator<=>(const Key&) const = default;
  };
  struct Model {
    int index;
    Renderer* renderer;
  };

  void Refresh();  // collects all entries again if the tree has changed
  void Collect(Object& object, const Root& root, int parent, Panel* panel, int view);
  int GetOrCreateLooseEntry(Panel* panel);
  Key KeyOf(int index) const;
  void Sort();

  std::vector<Ref<Root>> roots_;
  std::uint32_t treeStamp_ = 0;  // TreeStamp() at the last Refresh; 0: the tree has to be read again
  std::vector<Entry> entries_;
  std::vector<Model> models_;  // used only while Refresh collects them
  std::vector<Renderer*> renderers_;
  std::vector<Key> keys_;
  std::vector<int> sorted_;
  std::vector<int> looseModels_;  // the entries without an object
};

inline Global<ZOrder> zOrder;

}  // namespace play
