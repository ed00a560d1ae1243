#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <tuple>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/draw/material.h"
#include "engine/widgets/reference_rectangle.h"

namespace play {

struct WidgetShape;

/// Stretches a widget to the edges of the screen ("screen") or of the nearest widget above it in the tree ("parent").
/// Four numbers are its distances to the parent's left, top, right and bottom edge. Without a widget above, the screen
/// is the parent.
struct Stretch {
  enum class To { Nothing, Parent, Screen };
  To to = To::Nothing;
  glm::vec4 distances{0};
  bool operator==(const Stretch&) const = default;
};
void ReadField(FieldReader& reader, Stretch& stretch);
void WriteField(FieldWriter& writer, const Stretch& stretch);
void ReadField(FieldReader& reader, glm::ivec2& size);  // two whole numbers, or the width alone
void WriteField(FieldWriter& writer, const glm::ivec2& size);

/// A rectangle on the screen, whose pivot is at the object's position. A plain Widget draws nothing; visible widgets
/// derive from it. You can change the fields at any time, and the next frame shows the change.
class Widget : public Component {
 public:
  COMPONENT(Widget, size, pivot, color, depth, stretch, stretchTo, material)
  glm::ivec2 size{0};  // in units; 0: as large as what it shows
  Side pivot = Side::Middle;
  glm::vec4 color{1};  // the alpha also applies to everything below it in the tree
  int depth = 0;       // a widget covers widgets of the same panel with a lower depth
  Stretch stretch;
  OptionalRef<Widget> stretchTo;  // if set, `stretch` refers to this widget
  Asset<Material> material;       // replaces the default material, and costs a draw call

  int width() const { return Extent().x; }  // in units, even where `size` is 0
  int height() const { return Extent().y; }
  void SetSize(glm::ivec2 size);
  void SetWidth(int width) { SetSize({width, size.y}); }
  void SetHeight(int height) { SetSize({size.x, height}); }
  void SetAlpha(float alpha) { color.a = alpha; }

  Rectangle rectangle() const;  // in the object's local space
  /// The rectangle to which anchors and stretched widgets below it refer.
  virtual Rectangle contentRectangle() const { return rectangle(); }
  std::array<glm::vec3, 4> Corners() const;  // in the world: bottom left, top left, top right, bottom right

  Event<Material&> beforeDraw;  // raised right before it is drawn with its `material`

  Widget();
  ~Widget() override;
  void Created() override;  // stretches it already, so that every component's Enabled finds it in place
  void Enabled() override;
  void Disabled() override;

  // ---- For derived classes

  /// The look of a pressed button. It applies to the widget and everything below it in the tree, but only when they are
  /// drawn: the areas that can be touched stay the same.
  struct PressedLook {
    glm::vec4 tint{1};
    float scale = 1;
    float sunk = 0;  // how many units everything below it in the tree moves down; the widget itself stays
  };
  PressedLook pressedLook;

  /// Returns whether anything that it shows has changed since the last call. Derived classes compare their own fields,
  /// too. Do it in this order, so that both comparisons always run:
  ///   const bool changed = StoreIfChanged(lastFields_, std::tie(sprite, fillAmount));
  ///   return Widget::CheckForChanges() || changed;
  virtual bool CheckForChanges();
  /// Fills an empty shape with what the widget shows, in the object's local space. Called when the last shape is out of
  /// date, for example because CheckForChanges() has returned true.
  virtual void Build(WidgetShape&) {}
  /// Returns the requested size. Where that is 0, it has the natural width or height of what the widget shows.
  virtual glm::ivec2 SizeOrNatural(glm::ivec2 requested) const { return requested; }
  virtual glm::ivec2 ApplyAspect(glm::ivec2 extent) const { return extent; }  // for widgets that keep their proportions

 protected:
  template <class Last, class Current> static bool StoreIfChanged(Last& last, const Current& current) {
    if (last == current) return false;
    last = current;
    return true;
  }
  glm::ivec2 Extent() const;  // width() and height()

 private:
  friend class ZOrder;
  friend class WidgetPainter;
  void StretchTo(const ReferenceRectangle& reference);
  Rectangle EdgesOf(const ReferenceRectangle& reference) const;
  /// Stretches the widget again if something has changed.
  void UpdateStretch(const ReferenceRectangle& nearest, const ReferenceRectangle& screen);

  std::tuple<glm::ivec2, Side, glm::vec4> lastFields_{{-1, -1}, {}, glm::vec4(1)};
  Stretch lastStretch_;
  Rectangle lastReference_;
  int orderIndex_ = -1;                 // its index in `zOrder`
  std::unique_ptr<WidgetShape> shape_;  // created when the widget is first visible, and dropped when it is disabled
};

}  // namespace play
