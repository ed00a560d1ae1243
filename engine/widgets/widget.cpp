/*
 * Works out how large a widget is and where its edges lie, keeps it stretched to a reference
 * rectangle, and reports when its look has changed. Stretching writes its result into `size` and
 * the object's position, so later calls to Extent(), rectangle() and Corners() need no special
 * case for it. StretchTo() also remembers the reference edges and the settings, and
 * UpdateStretch() compares against these to leave an unchanged widget alone. The field functions
 * at the end convert stretch settings and sizes to and from their stored form.
 */
#include "engine/widgets/widget.h"

#include "engine/core/fields.h"
#include "engine/widgets/widget_shape.h"

namespace play {

// Defined here because the unique_ptr to WidgetShape needs the complete type, which the header
// only declares.
Widget::Widget() = default;
Widget::~Widget() = default;

// ---- size

glm::ivec2 Widget::Extent() const {
  const glm::ivec2 requested = glm::max(size, glm::ivec2(0));
  // SizeOrNatural() is skipped if both sides are set; a single 0 is enough to need it.
  return ApplyAspect(requested.x > 0 && requested.y > 0 ? requested
                                                        : glm::max(SizeOrNatural(requested), glm::ivec2(0)));
}

void Widget::SetSize(glm::ivec2 value) { size = glm::max(value, glm::ivec2(0)); }

Rectangle Widget::rectangle() const {
  const glm::vec2 extent(Extent());
  const glm::vec2 low = -extent * NormalizedPosition(pivot);
  return {low, low + extent};
}

std::array<glm::vec3, 4> Widget::Corners() const {
  const Rectangle local = rectangle();
  return {object().ToWorld({local.low, 0}), object().ToWorld({local.low.x, local.high.y, 0}),
          object().ToWorld({local.high, 0}), object().ToWorld({local.high.x, local.low.y, 0})};
}

// ---- stretching

void Widget::Created() { Widget::Enabled(); }
void Widget::Enabled() {
  if (stretch.to == Stretch::To::Nothing) return;
  const Widget* other = stretchTo.get();
  // A widget that refers to itself is treated as if `stretchTo` were empty, as its size would
  // otherwise depend on itself.
  StretchTo(other && other != this              ? ReferenceRectangle::Of(*other)
            : stretch.to == Stretch::To::Screen ? ReferenceRectangle::Screen(object())
                                                : ReferenceRectangle::Nearest(object()));
}

void Widget::Disabled() { shape_.reset(); }

void Widget::UpdateStretch(const ReferenceRectangle& nearest, const ReferenceRectangle& screen) {
  const Widget* other = stretchTo.get();
  const ReferenceRectangle reference = other && other != this              ? ReferenceRectangle::Of(*other)
                                       : stretch.to == Stretch::To::Screen ? screen
                                                                           : nearest;
  if (EdgesOf(reference) != lastReference_ || stretch != lastStretch_) StretchTo(reference);
}

/// The edges to compare from frame to frame. A widget that is stretched to the screen also has to follow when an object
/// between it and the root is moved or scaled: under a banner, that happens to the frame of all popups.
Rectangle Widget::EdgesOf(const ReferenceRectangle& reference) const {
  return stretch.to == Stretch::To::Screen ? reference.InSpaceOf(object().parent()) : reference.localRectangle;
}

void Widget::StretchTo(const ReferenceRectangle& reference) {
  lastReference_ = EdgesOf(reference);
  lastStretch_ = stretch;
  Rectangle fitted = reference.InSpaceOf(object().parent());
  // y points up, so the bottom distance (w) raises `low` and the top one (y) lowers `high`. With a
  // reference from (0, 0) to (100, 50) and distances 10, 5, 20, 0, the result runs from (10, 0) to
  // (80, 45).
  fitted.low += glm::vec2(stretch.distances.x, stretch.distances.w);
  fitted.high -= glm::vec2(stretch.distances.z, stretch.distances.y);
  SetSize(glm::ivec2(glm::round(fitted.size())));
  object().SetLocalPosition({fitted.At(pivot), object().localPosition().z});
}

// ---- changes

bool Widget::CheckForChanges() {
  // Negated because comparisons with NaN are false, so NaN also ends up here. It must run before
  // the fields are stored, so that `lastFields_` keeps a usable color.
  if (!glm::all(glm::lessThanEqual(glm::abs(color), glm::vec4(1e6f))))
    color = std::get<2>(lastFields_);  // not a number, infinite or much too large
  return StoreIfChanged(lastFields_, std::tie(size, pivot, color));
}

// ---- fields

void ReadField(FieldReader& reader, Stretch& stretch) {
  if (reader.valueType() != FieldReader::ValueType::Text) {
    stretch.to = Stretch::To::Parent;
    ReadField(reader, stretch.distances);
    return;
  }
  const std::string to = reader.Text();
  if (to != "parent" && to != "screen")
    throw FieldError("\"parent\", \"screen\" or four distances are needed, not \"" + to + "\"");
  // Replaces the whole struct, so distances from an earlier value go back to 0.
  stretch = {to == "parent" ? Stretch::To::Parent : Stretch::To::Screen, {}};
}

void WriteField(FieldWriter& writer, const Stretch& stretch) {
  if (stretch.to == Stretch::To::Nothing) writer.Null();
  else if (stretch.to == Stretch::To::Screen) writer.Text("screen");
  else WriteField(writer, stretch.distances);
}

void ReadField(FieldReader& reader, glm::ivec2& size) {
  if (reader.valueType() != FieldReader::ValueType::List) {
    // A height of 0 means the natural height.
    size = {static_cast<int>(reader.Integer()), 0};
    return;
  }
  std::array<int, 2> sides{};
  ReadField(reader, sides);
  size = {sides[0], sides[1]};
}
void WriteField(FieldWriter& writer, const glm::ivec2& size) { WriteField(writer, std::array<int, 2>{size.x, size.y}); }

DEFINE(Widget)

}  // namespace play
