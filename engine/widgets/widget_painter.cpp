/*
 * Draws one camera's widgets and models from the sorted entries of `zOrder`. Draw first sets the
 * camera, the screen rectangle and the matrix to pixels that the later steps read, then computes
 * what the entries inherit, adds them in order to batches, and issues the draw calls last. Panel
 * views, inherited looks and batches are computed anew for each call. A widget's shape is kept
 * between calls, and built again only when it has changed or its letters no longer fit.
 */
#include "engine/widgets/widget_painter.h"

#include <algorithm>
#include <cmath>

#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/glyph_cache.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/widget_shape.h"

namespace play {

namespace {

Rectangle RectangleOf(const ClipRectangle& clip) { return {clip.low, clip.high}; }
bool IsSameClip(const ClipRectangle& one, const ClipRectangle& other) {
  return one.low == other.low && one.high == other.high && one.softness == other.softness;
}
// The soft edge counts as outside: a clip from 0 to 100 with a softness of 10 contains only what
// lies within 10 to 90.
bool Contains(const ClipRectangle& clip, const Rectangle& rectangle) {
  return rectangle.low.x >= clip.low.x + clip.softness.x && rectangle.low.y >= clip.low.y + clip.softness.y &&
         rectangle.high.x <= clip.high.x - clip.softness.x && rectangle.high.y <= clip.high.y - clip.softness.y;
}

/// The scale for which to draw letters. While a label grows or shrinks, its letters keep the old scale and are only
/// stretched, unless the difference is too large.
float LetterScale(const WidgetShape& shape, float scale, float restingScale) {
  // With an old scale of 2, letters are stretched for scales from 1 to 2.5, and drawn anew at 2.6.
  constexpr float minStretch = 0.5f, maxStretch = 1.25f;
  // The same scale twice in a row means that the change is over, so the letters become sharp
  // again.
  if (scale == shape.lastScale) return scale;
  const float oldScale = shape.scale > 0 ? shape.scale : restingScale;
  return scale >= oldScale * minStretch && scale <= oldScale * maxStretch ? oldScale : scale;
}

}  // namespace

void WidgetPainter::Draw(const WidgetCamera& widgetCamera) {
  camera_ = &widgetCamera;
  const Camera& camera = widgetCamera.camera();
  const glm::vec4 pixels = camera.PixelViewport();
  screen_ = Rectangle{{pixels.x, pixels.y}, {pixels.x + pixels.z, pixels.y + pixels.w}}.Intersection(
      {{0, 0}, window->size()});
  if (screen_.empty()) return;
  const glm::vec2 middle = widgetCamera.ToPixels({0, 0, 0});
  // Half the viewport's height is one world unit, as in WidgetCamera::ToPixels: with 1080 pixels,
  // a unit is 540. The constructor also writes this number into the last column's w, so the whole
  // column is replaced.
  toPixels_ = glm::mat4(pixels.w / 2);
  toPixels_[3] = glm::vec4(middle, 0, 1);

  views_.clear();
  batchCount_ = 0;
  const std::span<const int> sorted = zOrder->Sorted();
  ComputeInherited();
  for (const int index : sorted) {
    const ZOrder::Entry& entry = (*zOrder)[index];
    if (!entry.object) {
      AddModels(index, ViewOf(entry.panel));
      continue;
    }
    if (!entry.widget || !entry.widget->Running() || !(camera.layers >> entry.object->layer & 1)) continue;
    const PanelView& view = ViewOf(entry.panel);
    if (entry.isModelView) AddModels(index, view);
    else AddWidget(entry, inherited_[static_cast<std::size_t>(index)], view);
  }
  // Nothing is drawn before this, because a later widget may still join an earlier batch.
  Flush();
}

// ---- what widgets inherit

/// One pass is enough, because parents come before their children.
void WidgetPainter::ComputeInherited() {
  inherited_.resize(static_cast<std::size_t>(zOrder->count()));
  for (int i = 0; i < zOrder->count(); ++i) {
    const ZOrder::Entry& entry = (*zOrder)[i];
    Inherited& inherited = inherited_[static_cast<std::size_t>(i)];
    inherited = {};
    if (entry.parent >= 0) {
      inherited = inherited_[static_cast<std::size_t>(entry.parent)];
      // Sinking moves what is below the parent, not the parent itself. It is given in the parent's
      // units, so the length of the parent's y axis turns it into pixels; y points up, so down is
      // minus.
      const Widget* parent = (*zOrder)[entry.parent].widget;
      if (parent && parent->pressedLook.sunk != 0)
        inherited.shift.y -=
            parent->pressedLook.sunk * glm::length(glm::vec3((toPixels_ * parent->object().Matrix())[1]));
    }
    if (!entry.widget) continue;
    // A clamp wouldn't remove NaN, so an alpha that isn't finite is left out of the product.
    if (const float alpha = entry.widget->color.a; std::isfinite(alpha))
      inherited.alpha *= glm::clamp(alpha, 0.0f, 1.0f);
    inherited.tint *= entry.widget->pressedLook.tint;
    if (const float scale = entry.widget->pressedLook.scale; scale != 1) {
      // Scales around the object's position. With no earlier shift, a scale of 0.9 and an origin
      // at 200, the shift is 20: 200 stays at 180 + 20, and 300 moves to 290.
      const glm::vec2 origin(toPixels_ * glm::vec4(entry.object->position(), 1));
      inherited.scale *= scale;
      inherited.shift = inherited.shift * scale + origin * (1 - scale);
    }
  }
}

const WidgetPainter::PanelView& WidgetPainter::ViewOf(const Panel* panel) {
  for (const PanelView& view : views_)
    if (view.panel == panel) return view;
  PanelView view;
  if (!panel) {
    if (screen_ != Rectangle{{0, 0}, window->size()}) view.clip = {screen_.low, screen_.high, {0, 0}};
    views_.push_back(view);
    return views_.back();
  }
  view = ViewOf(panel->parentPanel());
  view.panel = panel;
  view.alpha *= panel->FiniteAlpha();
  const glm::mat4 matrix = toPixels_ * panel->object().Matrix();
  const glm::vec2 origin(matrix[3]);
  // An origin at 100.3 becomes 100 with a shift of -0.3. The whole panel moves by the same shift,
  // so distances within it are kept.
  view.origin = glm::round(origin);
  view.shift = view.origin - origin;
  if (panel->clips()) {
    Rectangle own = panel->View().Transformed(matrix);
    own = {glm::round(own.low + view.shift), glm::round(own.high + view.shift)};
    // A panel can only narrow its parent's clip. Without a softness of its own it keeps the
    // parent's, which is already in pixels.
    const Rectangle both = own.Intersection(RectangleOf(view.clip));
    view.clip = {
        both.low, both.high,
        panel->softness == glm::vec2(0) ? view.clip.softness : panel->softness * glm::length(glm::vec2(matrix[0]))};
  }
  views_.push_back(view);
  return views_.back();
}

// ---- widgets

void WidgetPainter::AddWidget(const ZOrder::Entry& entry, const Inherited& inherited, const PanelView& view) {
  Widget& widget = *entry.widget;
  // This comes before the early returns, so that a change isn't lost while the widget is
  // transparent or out of view.
  if (widget.CheckForChanges() && widget.shape_) widget.shape_->stale = true;
  const float alpha = inherited.alpha * view.alpha;
  // 0.002 of 255 is 0.51, about where an alpha rounds to nothing. Negated this way, the test also
  // stops NaN.
  if (!(alpha > 0.002f)) return;

  const glm::mat4 matrix = toPixels_ * widget.object().Matrix();
  const float scale = glm::length(glm::vec2(matrix[1]));
  if (scale <= 0 || glm::length(glm::vec2(matrix[0])) <= 0) return;
  const Rectangle visible = RectangleOf(view.clip).Intersection(screen_);
  const auto onScreen = [&](const Rectangle& own) {
    const Rectangle rectangle = own.Transformed(matrix);
    return Rectangle{rectangle.low * inherited.scale + inherited.shift + view.shift,
                     rectangle.high * inherited.scale + inherited.shift + view.shift};
  };
  if (!widget.shape_ || widget.shape_->stale) {  // it isn't built until it comes into view
    const Rectangle own = widget.rectangle();
    const glm::vec2 beyond(own.size().y * 0.5f + 8);  // letters and their outlines may extend this far beyond it
    if (!onScreen({own.low - beyond, own.high + beyond}).Overlaps(visible)) return;
  }
  if (!widget.shape_) widget.shape_ = std::make_unique<WidgetShape>();
  WidgetShape& shape = *widget.shape_;
  const float restingScale = toPixels_[0][0] * entry.root->object().localScale().x;
  BuildIfNeeded(widget, shape, LetterScale(shape, scale, restingScale), alpha < 0.998f);
  shape.lastScale = scale;
  const Rectangle covered = onScreen(shape.bounds);
  if (shape.vertices.empty() || !covered.Overlaps(visible)) return;
  for (const int shelf : shape.shelves) glyphCache->MarkUsed(shelf);

  // Letters are aligned to whole pixels, but not while they move within their panel, because they would jitter.
  glm::vec2 origin = glm::vec2(matrix[3]) * inherited.scale + inherited.shift + view.shift;
  // The panel's shift and rounded origin cancel out, which leaves the distance to its exact
  // origin. A widget that travels with its panel therefore doesn't count as moving.
  const glm::vec2 inPanel = glm::vec2(matrix[3]) + view.shift - view.origin;
  const bool moves = glm::any(glm::greaterThan(glm::abs(inPanel - shape.lastPosition), glm::vec2(0.001f)));
  shape.lastPosition = inPanel;
  if (shape.epoch != 0 && !moves && inherited.scale == 1) origin = glm::round(origin);

  // A clip that cuts nothing is dropped, so that widgets from different panels can share a batch.
  AddQuads(widget, {glm::vec2(matrix[0]) * inherited.scale, glm::vec2(matrix[1]) * inherited.scale, origin}, covered,
           Contains(view.clip, covered) ? ClipRectangle() : view.clip, inherited.tint * glm::vec4(1, 1, 1, alpha));
}

// Only letters depend on the scale and on translucency, so a shape without letters is built again
// only when it is stale.
void WidgetPainter::BuildIfNeeded(Widget& widget, WidgetShape& shape, float letterScale, bool translucent) {
  const bool letters = shape.epoch != 0;
  if (!shape.stale && !(letters && (shape.epoch != glyphCache->epoch() || shape.translucent != translucent ||
                                    shape.scale != letterScale)))
    return;
  shape.Clear();
  shape.scale = letterScale;
  shape.translucent = translucent;
  widget.Build(shape);
  shape.stale = false;
}

void WidgetPainter::AddQuads(Widget& widget, const glm::mat3x2& toScreen, const Rectangle& covered,
                             const ClipRectangle& clip, const glm::vec4& tint) {
  const WidgetShape& shape = *widget.shape_;
  const bool tinted = tint != glm::vec4(1);
  int first = 0;
  for (const WidgetShape::Run& run : shape.runs) {
    // With a material of its own, a widget gets a new batch for each run. The run's material is
    // still stored, because Flush takes the texture from it.
    Batch& batch = widget.material ? NewBatch(clip, covered) : BatchFor(run.material.get(), clip, covered);
    batch.material = run.material.get();
    batch.customWidget = widget.material ? &widget : nullptr;
    for (; first < run.end; ++first) {
      QuadVertex vertex = shape.vertices[static_cast<std::size_t>(first)];
      vertex.position = toScreen * glm::vec3(vertex.position, 1);
      if (tinted) vertex.color = glm::u8vec4(glm::vec4(vertex.color) * tint + 0.5f);
      batch.vertices.push_back(vertex);
    }
  }
}

// ---- models

Rectangle WidgetPainter::ToScreen(const Bounds& bounds) const {
  const Camera& camera = camera_->camera();
  Rectangle rectangle;
  bool first = true;
  // The bits of `corner` choose the signs: 5 is 101 in binary, so x and z are high and y is low.
  // With perspective, any of the eight can lie at the edge.
  for (int corner = 0; corner < 8; ++corner) {
    const glm::vec3 direction(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    const glm::vec2 pixel(camera.ToScreen(bounds.center + bounds.extent * direction));
    rectangle =
        first ? Rectangle{pixel, pixel} : Rectangle{glm::min(rectangle.low, pixel), glm::max(rectangle.high, pixel)};
    first = false;
  }
  return rectangle;
}

void WidgetPainter::AddModels(int index, const PanelView& view) {
  const Camera& camera = camera_->camera();
  Bounds all;
  for (const Renderer* renderer : zOrder->ModelsOf((*zOrder)[index])) {
    if (!(camera.layers >> renderer->object().layer & 1)) continue;
    const Bounds bounds = renderer->Bounds();
    if (!bounds.empty() && bounds.low().z < camera.object().position().z + camera.far) all.Grow(bounds);
  }
  const float alpha = view.alpha * ((*zOrder)[index].object ? inherited_[static_cast<std::size_t>(index)].alpha : 1);
  if (all.empty() || !(alpha > 0.002f)) return;
  const Rectangle covered = ToScreen(all);
  if (!covered.Overlaps(RectangleOf(view.clip).Intersection(screen_))) return;
  Batch& batch = NewBatch(Contains(view.clip, covered) ? ClipRectangle() : view.clip, covered);
  batch.modelsEntry = index;
  // The quads' alpha is in their vertex colours; that of models travels with the clip.
  batch.clip.alpha = alpha;
}

// ---- draw calls

WidgetPainter::Batch& WidgetPainter::NewBatch(const ClipRectangle& clip, const Rectangle& covered) {
  // A batch from an earlier use keeps its old contents, so each field is set again. The returned
  // reference holds only until the next call, which may grow the vector.
  if (batchCount_ == batches_.size()) batches_.emplace_back();
  Batch& batch = batches_[batchCount_++];
  batch.material = nullptr;
  batch.clip = clip;
  batch.customWidget = nullptr;
  batch.modelsEntry = -1;
  batch.bounds = covered;
  batch.covered.assign(1, covered);
  batch.vertices.clear();
  return batch;
}

/// The last batch with this material and clip. If there is none, or a later batch overlaps `covered`, this makes a new
/// batch.
WidgetPainter::Batch& WidgetPainter::BatchFor(const Material* material, const ClipRectangle& clip,
                                              const Rectangle& covered) {
  for (std::size_t i = batchCount_; i-- > 0;) {
    Batch& batch = batches_[i];
    // Tested before the overlap, because quads within a batch keep the order in which they were
    // added, so they may overlap.
    if (batch.material == material && !batch.customWidget && IsSameClip(batch.clip, clip)) {
      batch.bounds = {glm::min(batch.bounds.low, covered.low), glm::max(batch.bounds.high, covered.high)};
      batch.covered.push_back(covered);
      return batch;
    }
    // The bounds are a quick first test. Widgets far apart give large bounds with gaps, so the
    // single rectangles decide.
    if (batch.bounds.Overlaps(covered) && std::any_of(batch.covered.begin(), batch.covered.end(),
                                                      [&](const Rectangle& other) { return other.Overlaps(covered); }))
      break;
  }
  return NewBatch(clip, covered);
}

void WidgetPainter::Flush() {
  static const int mainTexture = ShaderValueId("_MainTex");
  for (std::size_t i = 0; i < batchCount_; ++i) {
    Batch& batch = batches_[i];
    if (batch.modelsEntry >= 0) {
      models_.clear();
      for (Renderer* renderer : zOrder->ModelsOf((*zOrder)[batch.modelsEntry]))
        if (camera_->camera().layers >> renderer->object().layer & 1) models_.push_back(renderer);
      DrawModels(camera_->camera(), models_, batch.clip);
    } else if (batch.customWidget) {
      const Asset<Material> own = batch.customWidget->material;
      // The widget's material gets the run's texture first, so beforeDraw finds it in place. Both
      // happen once for each run.
      if (!(own->TextureOf(mainTexture) == batch.material->TextureOf(mainTexture)))
        own->SetTexture(mainTexture, batch.material->TextureOf(mainTexture));
      batch.customWidget->beforeDraw(*own);
      DrawQuads(batch.vertices, *own, batch.clip);
    } else {
      DrawQuads(batch.vertices, *batch.material, batch.clip);
    }
  }
}

}  // namespace play
