#include "engine/widgets/widget_painter.h"

#include <algorithm>
#include <cmath>

#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/glyphs.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/widget_shape.h"

namespace play {

namespace {

Rectangle RectangleOf(const Cut& cut) { return {cut.low, cut.high}; }
bool Same(const Cut& one, const Cut& other) {
  return one.low == other.low && one.high == other.high && one.soft == other.soft;
}
bool Holds(const Cut& cut, const Rectangle& place) {
  return place.low.x >= cut.low.x + cut.soft.x && place.low.y >= cut.low.y + cut.soft.y &&
         place.high.x <= cut.high.x - cut.soft.x && place.high.y <= cut.high.y - cut.soft.y;
}

/// The scale for which to draw letters. While a label grows or shrinks, its letters keep the old scale and are only
/// stretched, unless the difference is too large.
float LetterScale(const WidgetShape& shape, float scale, float resting) {
  constexpr float least = 0.5f, most = 1.25f;
  if (scale == shape.seenScale) return scale;
  const float kept = shape.scale > 0 ? shape.scale : resting;
  return scale >= kept * least && scale <= kept * most ? kept : scale;
}

}  // namespace

void WidgetPainter::Draw(const WidgetCamera& camera) {
  camera_ = &camera;
  const Camera& seen = camera.camera();
  const glm::vec4 pixels = seen.Pixels();
  screen_ = Rectangle{{pixels.x, pixels.y}, {pixels.x + pixels.z, pixels.y + pixels.w}}.Cut({{0, 0}, window->size()});
  if (screen_.empty()) return;
  const glm::vec2 middle = camera.ToPixels({0, 0, 0});
  toPixels_ = glm::mat4(pixels.w / 2);
  toPixels_[3] = glm::vec4(middle, 0, 1);

  views_.clear();
  batchCount_ = 0;
  const std::span<const int> sorted = order->Sorted();
  PassDown();
  for (const int number : sorted) {
    const Order::Place& place = (*order)[number];
    if (!place.object) {
      AddModels(number, ViewOf(place.panel));
      continue;
    }
    if (!place.widget || !place.widget->Running() || !(seen.layers >> place.object->layer & 1)) continue;
    const View& view = ViewOf(place.panel);
    if (place.isView) AddModels(number, view);
    else AddWidget(place, passed_[static_cast<std::size_t>(number)], view);
  }
  Flush();
}

// ---- what widgets inherit

/// One pass is enough, because the places of parents come before those of their children.
void WidgetPainter::PassDown() {
  passed_.resize(static_cast<std::size_t>(order->count()));
  for (int i = 0; i < order->count(); ++i) {
    const Order::Place& place = (*order)[i];
    Passed& passed = passed_[static_cast<std::size_t>(i)];
    passed = {};
    if (place.above >= 0) {
      passed = passed_[static_cast<std::size_t>(place.above)];
      const Widget* above = (*order)[place.above].widget;
      if (above && above->press.sunk != 0)
        passed.shift.y -= above->press.sunk * glm::length(glm::vec3((toPixels_ * above->object().Matrix())[1]));
    }
    if (!place.widget) continue;
    if (const float alpha = place.widget->color.a; std::isfinite(alpha)) passed.alpha *= glm::clamp(alpha, 0.0f, 1.0f);
    passed.tint *= place.widget->press.tint;
    if (const float scale = place.widget->press.scale; scale != 1) {
      const glm::vec2 origin(toPixels_ * glm::vec4(place.object->position(), 1));
      passed.scale *= scale;
      passed.shift = passed.shift * scale + origin * (1 - scale);
    }
  }
}

const WidgetPainter::View& WidgetPainter::ViewOf(const Panel* panel) {
  for (const View& view : views_)
    if (view.panel == panel) return view;
  View view;
  if (!panel) {
    if (screen_ != Rectangle{{0, 0}, window->size()}) view.cut = {screen_.low, screen_.high, {0, 0}};
    views_.push_back(view);
    return views_.back();
  }
  view = ViewOf(panel->above());
  view.panel = panel;
  view.alpha *= panel->FiniteAlpha();
  const glm::mat4 matrix = toPixels_ * panel->object().Matrix();
  const glm::vec2 place(matrix[3]);
  view.place = glm::round(place);
  view.shift = view.place - place;
  if (panel->clips()) {
    Rectangle own = panel->View().Moved(matrix);
    own = {glm::round(own.low + view.shift), glm::round(own.high + view.shift)};
    const Rectangle both = own.Cut(RectangleOf(view.cut));
    view.cut = {both.low, both.high,
                panel->softness == glm::vec2(0) ? view.cut.soft : panel->softness * glm::length(glm::vec2(matrix[0]))};
  }
  views_.push_back(view);
  return views_.back();
}

// ---- widgets

void WidgetPainter::AddWidget(const Order::Place& where, const Passed& passed, const View& view) {
  Widget& widget = *where.widget;
  if (widget.Notice() && widget.shape_) widget.shape_->stale = true;
  const float alpha = passed.alpha * view.alpha;
  if (!(alpha > 0.002f)) return;

  const glm::mat4 matrix = toPixels_ * widget.object().Matrix();
  const float scale = glm::length(glm::vec2(matrix[1]));
  if (scale <= 0 || glm::length(glm::vec2(matrix[0])) <= 0) return;
  const Rectangle visible = RectangleOf(view.cut).Cut(screen_);
  const auto onScreen = [&](const Rectangle& own) {
    const Rectangle place = own.Moved(matrix);
    return Rectangle{place.low * passed.scale + passed.shift + view.shift,
                     place.high * passed.scale + passed.shift + view.shift};
  };
  if (!widget.shape_ || widget.shape_->stale) {  // it isn't built until it comes into view
    const Rectangle own = widget.rectangle();
    const glm::vec2 beyond(own.size().y * 0.5f + 8);  // letters and their outlines may extend this far beyond it
    if (!onScreen({own.low - beyond, own.high + beyond}).Meets(visible)) return;
  }
  if (!widget.shape_) widget.shape_ = std::make_unique<WidgetShape>();
  WidgetShape& shape = *widget.shape_;
  const float resting = toPixels_[0][0] * where.root->object().localScale().x;
  BuildIfNeeded(widget, shape, LetterScale(shape, scale, resting), alpha < 0.998f);
  shape.seenScale = scale;
  const Rectangle place = onScreen(shape.bounds);
  if (shape.corners.empty() || !place.Meets(visible)) return;
  for (const int shelf : shape.shelves) glyphs->Use(shelf);

  // Letters are aligned to whole pixels, but not while they move within their panel, because they would jitter.
  glm::vec2 origin = glm::vec2(matrix[3]) * passed.scale + passed.shift + view.shift;
  const glm::vec2 inPanel = glm::vec2(matrix[3]) + view.shift - view.place;
  const bool moves = glm::any(glm::greaterThan(glm::abs(inPanel - shape.seenPlace), glm::vec2(0.001f)));
  shape.seenPlace = inPanel;
  if (shape.epoch != 0 && !moves && passed.scale == 1) origin = glm::round(origin);

  AddQuads(widget, {glm::vec2(matrix[0]) * passed.scale, glm::vec2(matrix[1]) * passed.scale, origin}, place,
           Holds(view.cut, place) ? Cut() : view.cut, passed.tint * glm::vec4(1, 1, 1, alpha));
}

void WidgetPainter::BuildIfNeeded(Widget& widget, WidgetShape& shape, float letterScale, bool translucent) {
  const bool letters = shape.epoch != 0;
  if (!shape.stale &&
      !(letters && (shape.epoch != glyphs->epoch() || shape.translucent != translucent || shape.scale != letterScale)))
    return;
  shape.Clear();
  shape.scale = letterScale;
  shape.translucent = translucent;
  widget.Build(shape);
  shape.stale = false;
}

void WidgetPainter::AddQuads(Widget& widget, const glm::mat3x2& toScreen, const Rectangle& place, const Cut& cut,
                             const glm::vec4& tint) {
  const WidgetShape& shape = *widget.shape_;
  const bool tinted = tint != glm::vec4(1);
  int first = 0;
  for (const WidgetShape::Run& run : shape.runs) {
    Batch& batch = widget.material ? NewBatch(cut, place) : BatchFor(run.material.get(), cut, place);
    batch.material = run.material.get();
    batch.alone = widget.material ? &widget : nullptr;
    for (; first < run.end; ++first) {
      FlatVertex corner = shape.corners[static_cast<std::size_t>(first)];
      corner.place = toScreen * glm::vec3(corner.place, 1);
      if (tinted) corner.color = glm::u8vec4(glm::vec4(corner.color) * tint + 0.5f);
      batch.corners.push_back(corner);
    }
  }
}

// ---- models

Rectangle WidgetPainter::ToScreen(const Bounds& bounds) const {
  const Camera& camera = camera_->camera();
  Rectangle place;
  bool first = true;
  for (int corner = 0; corner < 8; ++corner) {
    const glm::vec3 side(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    const glm::vec2 pixel(camera.ToScreen(bounds.center + bounds.extent * side));
    place = first ? Rectangle{pixel, pixel} : Rectangle{glm::min(place.low, pixel), glm::max(place.high, pixel)};
    first = false;
  }
  return place;
}

void WidgetPainter::AddModels(int number, const View& view) {
  const Camera& camera = camera_->camera();
  Bounds all;
  for (const Renderer* renderer : order->ModelsOf((*order)[number])) {
    if (!(camera.layers >> renderer->object().layer & 1)) continue;
    const Bounds bounds = renderer->Bounds();
    if (!bounds.empty() && bounds.low().z < camera.object().position().z + camera.far) all.Grow(bounds);
  }
  const float alpha = view.alpha * ((*order)[number].object ? passed_[static_cast<std::size_t>(number)].alpha : 1);
  if (all.empty() || !(alpha > 0.002f)) return;
  const Rectangle place = ToScreen(all);
  if (!place.Meets(RectangleOf(view.cut).Cut(screen_))) return;
  Batch& batch = NewBatch(Holds(view.cut, place) ? Cut() : view.cut, place);
  batch.models = number;
  batch.cut.alpha = alpha;
}

// ---- draw calls

WidgetPainter::Batch& WidgetPainter::NewBatch(const Cut& cut, const Rectangle& covered) {
  if (batchCount_ == batches_.size()) batches_.emplace_back();
  Batch& batch = batches_[batchCount_++];
  batch.material = nullptr;
  batch.cut = cut;
  batch.alone = nullptr;
  batch.models = -1;
  batch.bounds = covered;
  batch.covered.assign(1, covered);
  batch.corners.clear();
  return batch;
}

/// The last batch with this material and cut. If there is none, or a later batch overlaps `covered`, this makes a new
/// batch.
WidgetPainter::Batch& WidgetPainter::BatchFor(const Material* material, const Cut& cut, const Rectangle& covered) {
  for (std::size_t i = batchCount_; i-- > 0;) {
    Batch& batch = batches_[i];
    if (batch.material == material && !batch.alone && Same(batch.cut, cut)) {
      batch.bounds = {glm::min(batch.bounds.low, covered.low), glm::max(batch.bounds.high, covered.high)};
      batch.covered.push_back(covered);
      return batch;
    }
    if (batch.bounds.Meets(covered) && std::any_of(batch.covered.begin(), batch.covered.end(),
                                                   [&](const Rectangle& other) { return other.Meets(covered); }))
      break;
  }
  return NewBatch(cut, covered);
}

void WidgetPainter::Flush() {
  static const int picture = ShaderValue("_MainTex");
  for (std::size_t i = 0; i < batchCount_; ++i) {
    Batch& batch = batches_[i];
    if (batch.models >= 0) {
      models_.clear();
      for (Renderer* renderer : order->ModelsOf((*order)[batch.models]))
        if (camera_->camera().layers >> renderer->object().layer & 1) models_.push_back(renderer);
      DrawModels(camera_->camera(), models_, batch.cut);
    } else if (batch.alone) {
      const Asset<Material> own = batch.alone->material;
      if (!(own->TextureOf(picture) == batch.material->TextureOf(picture)))
        own->SetTexture(picture, batch.material->TextureOf(picture));
      batch.alone->drawn(*own);
      DrawFlat(batch.corners, *own, batch.cut);
    } else {
      DrawFlat(batch.corners, *batch.material, batch.cut);
    }
  }
}

}  // namespace play
