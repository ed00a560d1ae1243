#pragma once

#include <glm/mat3x2.hpp>
#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/core/bounds.h"
#include "engine/core/global.h"
#include "engine/draw/flat.h"
#include "engine/widgets/order.h"
#include "engine/widgets/rectangle.h"

namespace play {

class WidgetCamera;
struct WidgetShape;

/// Draws what a camera shows of the screens, from the lowest to the topmost, with as few calls as the order allows.
class WidgetPainter {
 public:
  void Draw(const WidgetCamera& camera);

 private:
  /// What a widget hands on to those below it.
  struct Passed {
    float alpha = 1;
    glm::vec4 tint{1};  // of presses
    float scale = 1;    // of presses, about a place of the screen
    glm::vec2 shift{0};
  };
  /// A panel as the screen shows it.
  struct View {
    const Panel* panel = nullptr;
    float alpha = 1;
    Cut cut;
    glm::vec2 place{0};  // a whole pixel
    glm::vec2 shift{0};  // that brings it there
  };
  /// Quads that one call draws, or models.
  struct Batch {
    const Material* material = nullptr;
    Cut cut;
    Widget* alone = nullptr;  // with its own material
    int models = -1;          // the place whose models they are
    Rectangle bounds;
    std::vector<Rectangle> covered;  // by each of its widgets
    std::vector<FlatVertex> corners;
  };

  void PassDown();
  const View& ViewOf(const Panel* panel);
  void AddWidget(const Order::Place& where, const Passed& passed, const View& view);
  void BuildIfNeeded(Widget& widget, WidgetShape& shape, float letterScale, bool translucent);
  void AddQuads(Widget& widget, const glm::mat3x2& toScreen, const Rectangle& place, const Cut& cut,
                const glm::vec4& tint);
  void AddModels(int place, const View& view);
  Batch& BatchFor(const Material* material, const Cut& cut, const Rectangle& covered);
  Batch& NewBatch(const Cut& cut, const Rectangle& covered);
  Rectangle ToScreen(const Bounds& bounds) const;
  void Flush();

  const WidgetCamera* camera_ = nullptr;
  glm::mat4 toPixels_{1};       // from the world
  Rectangle screen_;            // what the camera fills of it
  std::vector<Passed> passed_;  // by place
  std::vector<View> views_;
  std::vector<Batch> batches_;  // more than there are, for their memory
  std::size_t batchCount_ = 0;
  std::vector<Renderer*> models_;
};

inline Global<WidgetPainter> widgetPainter;

}  // namespace play
