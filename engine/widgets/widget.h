#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <tuple>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/draw/material.h"
#include "engine/widgets/around.h"

namespace play {

struct WidgetShape;

/// Ties a widget to the edges of the rectangle around it: "parent", "screen", or the distances to the left, top, right
/// and bottom edge of the nearest widget above (without one, of the screen).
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

/// A rectangle of the screen. The object's position is where its pivot lies. This one draws nothing; other kinds
/// derive from it. Fields are noticed by themselves, whoever writes them.
class Widget : public Component {
 public:
  COMPONENT(Widget, size, pivot, color, depth, stretch, stretchTo, material)
  glm::ivec2 size{0};  // in units; 0: what it shows decides
  Side pivot = Side::Middle;
  glm::vec4 color{1};  // its alpha holds for the widgets below, too
  int depth = 0;       // within its panel; higher ones cover lower ones
  Stretch stretch;
  OptionalRef<Widget> stretchTo;  // instead of what lies around
  Asset<Material> material;       // instead of its own; it is then drawn alone

  int width() const { return Extent().x; }  // as it is on the screen
  int height() const { return Extent().y; }
  void SetSize(glm::ivec2 size);
  void SetWidth(int width) { SetSize({width, size.y}); }
  void SetHeight(int height) { SetSize({size.x, height}); }
  void SetAlpha(float alpha) { color.a = alpha; }

  Rectangle rectangle() const;                               // in the space of its object
  virtual Rectangle content() const { return rectangle(); }  // that what lies below counts its edges from
  std::array<glm::vec3, 4> Corners() const;  // in the world: bottom left, top left, top right, bottom right

  Event<Material&> drawn;  // each time it is drawn with its `material`

  Widget();
  ~Widget() override;
  void Created() override;  // it has its place before anything is told that it is on
  void Enabled() override;
  void Disabled() override;

  // ---- For kinds of widgets

  /// How a press shows, on it and on all that lies below it: when they are drawn, not where they are touched.
  struct Press {
    glm::vec4 tint{1};
    float scale = 1;
    float sunk = 0;  // units; of what lies below it alone
  };
  Press press;

  /// Whether it shows something else than at the last call. Derived kinds compare their own fields first, and always:
  ///   const bool changed = Noticed(seen_, std::tie(sprite, fillAmount));
  ///   return Widget::Notice() || changed;
  virtual bool Notice();
  /// Puts what it shows into an empty shape, in the space of its object. Called after Notice() was true.
  virtual void Build(WidgetShape&) {}
  /// Its size where none is written. `written` has 0 there.
  virtual glm::ivec2 NaturalSize(glm::ivec2 written) const { return written; }
  virtual glm::ivec2 Shaped(glm::ivec2 extent) const { return extent; }  // where one side follows the other

 protected:
  template <class Seen, class Now> static bool Noticed(Seen& seen, const Now& now) {
    if (seen == now) return false;
    seen = now;
    return true;
  }
  glm::ivec2 Extent() const;

 private:
  friend class Order;
  friend class WidgetPainter;
  void StretchTo(const Around& around);
  Rectangle EdgesOf(const Around& around) const;
  void Follow(const Around& nearest, const Around& screen);  // stretches it anew if something has changed

  std::tuple<glm::ivec2, Side, glm::vec4> seen_{{-1, -1}, {}, glm::vec4(1)};
  Stretch seenStretch_;
  Rectangle seenAround_;
  int place_ = -1;                      // in the order
  std::unique_ptr<WidgetShape> shape_;  // while it is on and seen
};

}  // namespace play
