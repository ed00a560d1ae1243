/*
 * Turns mouse presses and drags on a label into a range of characters, and shows it with a caret
 * and a highlight that are made at the first selection. A press sets both ends, a drag moves end_,
 * and each change is drawn by ShowSelection. On Ctrl+C the range is cut out of the label's text,
 * stripped of opening tags and put on the clipboard.
 */
#include "game/reserve/string_selection_label.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/device/keyboard.h"
#include "engine/device/touches.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(StringSelectionLabel)

namespace {

bool IsMouse() { return Pointer::Current().id == Touches::mouse; }

// Takes the tag without its brackets. Six digits or lower-case letters count as a colour, so
// "ff8800" passes, but "FF8800" and "/b" don't.
bool OpensStyle(std::string_view tag) {
  const auto inColor = [](char c) { return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z'); };
  return tag == "b" || tag == "i" || tag == "s" || tag == "u" || tag.starts_with("url") ||
         (tag.size() == 6 && std::ranges::all_of(tag, inColor));
}

Picture& AddMark(const Label& label, const char* name, int depth, const glm::vec4& color) {
  Object& object = MakeObject(name, &label.object());
  object.layer = label.object().layer;
  return object.Add<Picture>([&](Picture& mark) {
    mark.depth = label.depth + depth;
    mark.color = color;
  });
}

}  // namespace

void StringSelectionLabel::Created() { keyboard->pressed.Add(this, &StringSelectionLabel::OnKey); }

// ---- selecting

int StringSelectionLabel::TouchedCharacter() const {
  return uiLabel->CaretPositionAt(glm::vec2(uiLabel->object().ToLocal(Pointer::Current().hit)));
}

void StringSelectionLabel::Pressed(bool down) {
  if (!down || !IsMouse()) return;
  end_ = TouchedCharacter();
  // With Shift, start_ stays and the selection grows: a press at 4 and a Shift press at 9 select
  // characters 4 to 8. Before the first selection there is no start to keep.
  if (!keyboard->shiftHeld || !caret_) start_ = end_;
  ShowSelection();
}

void StringSelectionLabel::Dragged(glm::vec2) {
  if (!IsMouse()) return;
  end_ = TouchedCharacter();
  ShowSelection();
}

void StringSelectionLabel::Selected(bool yes) {
  isActive_ = yes;
  if (!yes) HideSelection();
}

void StringSelectionLabel::ShowSelection() {
  if (!caret_) {
    caret_ = AddMark(*uiLabel, "caret", 1, curColor);
    highlight_ = AddMark(*uiLabel, "highlight", -1, highlightColor);
  }
  constexpr float caretWidth = 3;
  const Rectangle caret = uiLabel->CaretRectangle(end_);
  caret_->SetQuads({Rectangle::Around(caret.center(), {caretWidth, caret.size().y})});
  caret_->SetEnabled(true);
  // Dragging to the left leaves end_ below start_, so the two are put in order here.
  highlight_->SetQuads(uiLabel->SelectionRectangles(std::min(start_, end_), std::max(start_, end_)));
  highlight_->SetEnabled(start_ != end_);
  // Stops the earlier Blink first. Two of them would toggle the same caret, and a fresh one keeps
  // it visible for half a second after each change.
  StopRoutines();
  Start(Blink());
}

Routine StringSelectionLabel::Blink() {
  while (true) {
    co_await RealSeconds(0.5);
    caret_->SetEnabled(!caret_->enabled());
  }
}

void StringSelectionLabel::HideSelection() {
  // Must stop Blink, which would otherwise switch the caret on again.
  StopRoutines();
  if (!caret_) return;
  caret_->SetEnabled(false);
  highlight_->SetEnabled(false);
}

// ---- copying

void StringSelectionLabel::OnKey(KeyPress press) {
  if (isActive_ && press.control && press.key == Key::C) keyboard->SetClipboard(getStringWithInformal(SelectionStr()));
}

// The range counts characters while the text is stored in bytes, so the counter moves on only at a
// character's first byte. In "aéb", the range 1 to 2 gives both bytes of "é". A line break counts
// as a character, but isn't copied.
std::string StringSelectionLabel::SelectionStr() const {
  const auto [from, to] = std::minmax(start_, end_);
  std::string selected;
  int character = -1;
  for (const char byte : uiLabel->text) {
    const bool continuesCharacter = (byte & 0xC0) == 0x80;  // in UTF-8
    if (!continuesCharacter) ++character;
    if (character >= from && character < to && byte != '\n') selected += byte;
  }
  return selected;
}

std::string StringSelectionLabel::getStringWithInformal(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const std::size_t end = text[i] == '[' ? text.find(']', i) : text.npos;
    // Jumps to the closing bracket, and the loop's ++i then steps past it: "[b]Hi" becomes "Hi". A
    // bracket that is never closed stays in the text.
    if (end != text.npos && OpensStyle(text.substr(i + 1, end - i - 1))) i = end;
    else plain += text[i];
  }
  return plain;
}

}  // namespace play
