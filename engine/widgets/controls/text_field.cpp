/*
 * Edits a text through one path: typing, composing, pasting, deleting and SetText all end in
 * Replace, which filters the new characters, applies the limits, stores the text and moves the
 * caret behind them. Positions count decoded characters, not bytes, so they index the UTF-32 form
 * of `text`. Replace goes on to ShowText, which updates the label, and to MoveCaretTo, which
 * redraws the caret or selection. Keyboard events arrive only between Focus and Unfocus; pointer
 * callbacks decide when that begins and where the caret goes.
 */
#include "engine/widgets/controls/text_field.h"

#include <algorithm>
#include <cmath>

#include "engine/content/styles.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/grapheme_starts.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/widget_inspector.h"

namespace play {

void TextField::Enabled() {
  label->markup = false;  // brackets that a player types aren't tags
  label->lines = lines;
  if (hintLabel && !hint.empty()) hintLabel->SetKey(hint);
  SetText(text);
}

// The new text may be a view of `text` itself, as in Enabled and LateStep, because Replace decodes
// it before it assigns `text`.
void TextField::SetText(std::string_view newText) { Replace(0, static_cast<int>(CharacterCount(text)), newText); }

// ---- editing

void TextField::Focus() {
  const ScreenInspector::Area area = widgetInspector->AreaOf(object()).value_or(ScreenInspector::Area{});
  keyboard->Open(area.corner, area.size);
  // The keyboard is opened on every call, but the listeners and the marks are added only once per
  // focus.
  if (focused_) return;
  focused_ = true;
  keyboard->typed.Add(this, &TextField::OnTyped);
  keyboard->composed.Add(this, &TextField::OnComposed);
  keyboard->pressed.Add(this, &TextField::OnKeyPressed);
  marks_ = MakeObject("marks", &label->object()).Add<Picture>();
  marks_->object().SetLayerBelow(object().layer);
  MoveCaretTo(static_cast<int>(CharacterCount(text)), false);
}

void TextField::Unfocus() {
  // Disabled and Selected may call this for a field without focus, which must not close the
  // keyboard for another field.
  if (!focused_) return;
  focused_ = false;
  keyboard->typed.Remove(this, &TextField::OnTyped);
  keyboard->composed.Remove(this, &TextField::OnComposed);
  keyboard->pressed.Remove(this, &TextField::OnKeyPressed);
  keyboard->Close();
  if (marks_) Destroy(&marks_->object());
}

void TextField::OnTyped(std::string_view typed) { ReplaceSelection(typed); }

void TextField::OnComposed(std::string_view typed) {
  // Without this, an empty composition would replace the selected range with nothing.
  if (typed.empty() && composed_ == 0) return;  // keeps the selection
  const int from = std::min(caret_ - composed_, selectionAnchor_);
  Replace(from, std::max(caret_, selectionAnchor_), typed);
  // This must follow Replace, which resets it to 0 through MoveCaretTo. With the caret at 5,
  // composing "k" gives caret 6 and 1 composed character, so the next call replaces 5 to 6.
  composed_ = caret_ - from;
}

void TextField::ReplaceSelection(std::string_view typed) {
  Replace(std::min(caret_, selectionAnchor_), std::max(caret_, selectionAnchor_), typed);
}

// Expects 0 <= from <= to <= the character count. The text outside that range keeps its
// characters, apart from surplus line breaks; if it already fills the limit, nothing is added.
void TextField::Replace(int from, int to, std::string_view typed) {
  const std::u32string old = DecodeUtf8(text);
  const std::u32string before = old.substr(0, static_cast<std::size_t>(from)),
                       after = old.substr(static_cast<std::size_t>(to));
  std::u32string added = DecodeUtf8(typed);
  std::erase_if(added, [](char32_t character) { return IsControl(character) && character != U'\n'; });
  if (maxLength > 0) {
    const auto maxLetters = static_cast<std::size_t>(maxLength);
    const std::size_t maxCharacters = maxLetters * 4;  // a letter may have several characters
    const auto fits = [&] {
      const std::u32string all = before + added + after;
      return all.size() <= maxCharacters && GraphemeStarts(all).size() <= maxLetters;
    };
    // Bounds the work of the loop below. The one extra character guarantees that a shortened text
    // doesn't fit yet, so the loop drops its last letter, which this cut may have split. With
    // maxLength 5, 21 characters stay and at most 20 are accepted.
    added.resize(std::min(added.size(), maxCharacters + 1));
    while (!added.empty() && !fits()) added.resize(GraphemeStarts(added).back());
  }
  std::u32string all = before + added + after;
  int lineCount = 1;
  // Surplus line breaks become spaces one for one, so positions stay valid. With 3 lines, the
  // first two breaks stay.
  for (char32_t& character : all)
    if (character == U'\n' && ++lineCount > lines) character = U' ';
  text = EncodeUtf8(std::u32string_view(all));
  caret_ = selectionAnchor_ = from + static_cast<int>(added.size());
  ShowText();
}

void TextField::OnKeyPressed(KeyPress press) {
  const int count = static_cast<int>(CharacterCount(text));
  const bool selection = caret_ != selectionAnchor_;
  const Rectangle caret = label->CaretRectangle(caret_);
  const glm::vec2 line(0, caret.size().y * 1.25f), far(100000, 0);
  switch (press.key) {
    // At the start of the text the range is 0 to 0, so nothing is removed.
    case Key::Backspace: return selection ? ReplaceSelection({}) : Replace(std::max(caret_ - 1, 0), caret_, {});
    case Key::Delete: return selection ? ReplaceSelection({}) : Replace(caret_, std::min(caret_ + 1, count), {});
    case Key::Left:
      // Without Shift, a selection collapses to its left end instead of moving a step: caret 7 and
      // anchor 3 give 3.
      return MoveCaretTo(selection && !press.shift ? std::min(caret_, selectionAnchor_) : std::max(caret_ - 1, 0),
                         press.shift);
    case Key::Right:
      return MoveCaretTo(selection && !press.shift ? std::max(caret_, selectionAnchor_) : std::min(caret_ + 1, count),
                         press.shift);
    case Key::Up: return MoveCaretTo(PositionAt(caret.center() + line), press.shift);
    case Key::Down: return MoveCaretTo(PositionAt(caret.center() - line), press.shift);
    case Key::Home: return MoveCaretTo(PositionAt(caret.center() - far), press.shift);
    case Key::End: return MoveCaretTo(PositionAt(caret.center() + far), press.shift);
    case Key::A: selectionAnchor_ = 0; return MoveCaretTo(count, true);
    case Key::C:
    case Key::X:
      if (!selection) return;
      keyboard->SetClipboard(Selection());
      if (press.key == Key::X) ReplaceSelection({});
      return;
    case Key::V: return ReplaceSelection(keyboard->clipboard());
    case Key::Enter:
      if (lines > 1) return ReplaceSelection("\n");
      // The focus ends before the listeners run, so one of them can focus the field again.
      Unfocus();
      return submitted(Argument(text));
    case Key::Tab: return;
  }
}

std::string TextField::Selection() const {
  return Substring(text, static_cast<std::size_t>(std::min(caret_, selectionAnchor_)),
                   static_cast<std::size_t>(std::abs(caret_ - selectionAnchor_)));
}

// ---- fingers

int TextField::PositionAt(const glm::vec2& point) const { return text.empty() ? 0 : label->CaretPositionAt(point); }
int TextField::PositionUnderFinger() const {
  return PositionAt(glm::vec2(label->object().ToLocal(Pointer::Current().hit)));
}

void TextField::Pressed(bool down) {
  // A press on a field without focus does nothing yet; Clicked gives it the focus.
  if (!down || !focused_) return;
  Focus();  // makes an input method start again at the caret
  MoveCaretTo(PositionUnderFinger(), false);
}
void TextField::Dragged(glm::vec2) {
  if (focused_) MoveCaretTo(PositionUnderFinger(), true);
}
void TextField::Clicked() {
  if (!Running()) return;
  const bool begins = !focused_;
  Focus();
  // In a field that already had the focus, Pressed has placed the caret, and moving it again would
  // collapse a selection.
  if (begins) MoveCaretTo(PositionUnderFinger(), false);
}
void TextField::Selected(bool yes) {
  if (!yes) Unfocus();
}

// Ends a composition too, so later composed text no longer replaces what was typed before. The
// blinking starts again with a visible caret.
void TextField::MoveCaretTo(int position, bool selects) {
  caret_ = position;
  composed_ = 0;
  if (!selects) selectionAnchor_ = position;
  caretMovedAt_ = clock.realTime;
  caretVisible_ = true;
  ShowMarks();
}

// ---- what it shows

void TextField::LateStep() {
  // Text that code assigned directly goes through the same filter and limits as typed text.
  if (text != lastText_) SetText(text);
  if (!focused_) return;
  // Half a second on, half a second off: 1.7 seconds after a move the remainder is 0.7, so the
  // caret is hidden.
  const bool visible = std::fmod(clock.realTime - caretMovedAt_, 1.0) < 0.5;
  if (visible == caretVisible_) return;
  caretVisible_ = visible;
  ShowMarks();
}

void TextField::ShowText() {
  lastText_ = text;
  label->SetText(text);
  // If both are the same label, hiding the hint would hide the text.
  if (hintLabel && hintLabel != label) hintLabel->object().SetActive(text.empty());
  MoveCaretTo(caret_, false);
}

void TextField::ShowMarks() {
  // ShowText also gets here without the focus, when there are no marks.
  if (!marks_) return;
  constexpr float caretWidth = 3;
  if (caret_ != selectionAnchor_) {
    ApplyStyle(*marks_, "selection");
    marks_->SetQuads(label->SelectionRectangles(caret_, selectionAnchor_));
  } else {
    ApplyStyle(*marks_, "caret");
    const Rectangle caret = label->CaretRectangle(caret_);
    marks_->SetQuads(caretVisible_ ? std::vector{Rectangle::Around(caret.center(), {caretWidth, caret.size().y})}
                                   : std::vector<Rectangle>());
  }
}

DEFINE(TextField)

}  // namespace play
