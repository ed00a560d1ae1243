#pragma once

#include <glm/mat3x2.hpp>
#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/core/bounds.h"
#include "engine/core/global.h"
#include "engine/draw/quads.h"
#include "engine/widgets/rectangle.h"
#include "engine/widgets/z_order.h"

namespace play {

class WidgetCamera;
struct WidgetShape;

/// Draws the widgets and models that a camera shows, from back to front, with as few draw calls as this order allows.
class WidgetPainter {
 public:
  void Draw(const WidgetCamera& widgetCamera);

 private:
  /// What a widget passes on to everything below it in the tree.
  struct Inherited {
    float alpha = 1;
    // The look of pressed buttons. A pixel at p is drawn at p * scale + shift.
    glm::vec4 tint{1};
    float scale = 1;
    glm::vec2 shift{0};
  };
  /// A panel on the screen, in pixels.
  struct PanelView {
    const Panel* panel = nullptr;
    float alpha = 1;
    ClipRectangle clip;
    glm::vec2 origin{0};  // the object's position, rounded to a whole pixel
    glm::vec2 shift{0};   // how far the rounding moves everything in the panel
  };
  /// The quads of one draw call, or the models of one entry of `zOrder`.
  struct Batch {
    const Material* material = nullptr;
    ClipRectangle clip;
    Widget* customWidget = nullptr;  // the widget, if it has a material of its own
    int modelsEntry = -1;            // index of the entry whose models are drawn; -1: the batch has quads
    Rectangle bounds;
    std::vector<Rectangle> covered;  // the rectangle of each of its widgets
    std::vector<QuadVertex> vertices;
  };

  void ComputeInherited();
  const PanelView& ViewOf(const Panel* panel);
  void AddWidget(const ZOrder::Entry& entry, const Inherited& inherited, const PanelView& view);
  void BuildIfNeeded(Widget& widget, WidgetShape& shape, float letterScale, bool translucent);
  void AddQuads(Widget& widget, const glm::mat3x2& toScreen, const Rectangle& covered, const ClipRectangle& clip,
                const glm::vec4& tint);
  void AddModels(int index, const PanelView& view);
  Batch& BatchFor(const Material* material, const ClipRectangle& clip, const Rectangle& covered);
  Batch& NewBatch(const ClipRectangle& clip, const Rectangle& covered);
  Rectangle ToScreen(const Bounds& bounds) const;
  void Flush();

  const WidgetCamera* camera_ = nullptr;
  glm::mat4 toPixels_{1};             // from world space
  Rectangle screen_;                  // the part of the screen that the camera fills, in pixels
  std::vector<Inherited> inherited_;  // for each entry of `zOrder`
  std::vector<PanelView> views_;
  std::vector<Batch> batches_;  // the first `batchCount_` are in use; the others only keep their memory
  std::size_t batchCount_ = 0;
  std::vector<Renderer*> models_;
};

inline Global<WidgetPainter> widgetPainter;

}  // namespace play
