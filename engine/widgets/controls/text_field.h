#pragma once

#include <string>
#include <string_view>

#include "engine/core/action_list.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/text/label.h"

namespace play {

class Picture;

/// Lets the player write a text, with caret, selection and clipboard. The on-screen keyboard doesn't cover it.
class TextField : public Component {
 public:
  COMPONENT(TextField, text, hint, maxLength, lines, submitted, label, hintLabel)
  std::string text;      // always valid UTF-8
  std::string hint;      // the key of the text that `hintLabel` shows while the field is empty
  int maxLength = 0;     // the largest number of letters, as a reader counts them; 0: no limit
  int lines = 1;         // the largest number of lines; if it is more than 1, Enter begins a new line
  ActionList submitted;  // called with the text when the player presses Enter in a field with one line
  Ref<Label> label;      // shows the text
  OptionalRef<Label> hintLabel;

  void SetText(std::string_view text);
  bool focused() const { return focused_; }
  void Focus();
  void Unfocus();  // ends the editing

  void Enabled() override;
  void Disabled() override { Unfocus(); }
  void LateStep() override;
  void Pressed(bool down) override;
  void Dragged(glm::vec2 pixels) override;
  void Clicked() override;
  void Selected(bool yes) override;

 private:
  void OnTyped(std::string_view text);
  void OnComposed(std::string_view typed);
  void OnKeyPressed(KeyPress press);
  void Replace(int from, int to, std::string_view typed);
  void ReplaceSelection(std::string_view typed);
  void MoveCaretTo(int position, bool selects);
  int PositionAt(const glm::vec2& point) const;  // `point` is in the label's local space
  int PositionUnderFinger() const;
  std::string Selection() const;
  void ShowText();
  void ShowMarks();

  std::string lastText_;                 // the text that the label shows
  int caret_ = 0, selectionAnchor_ = 0;  // the selection is between them
  int composed_ = 0;                     // how many characters before the caret an input method may still replace
  bool focused_ = false;
  double caretMovedAt_ = 0;  // when the caret last moved; it blinks from then on
  bool caretVisible_ = false;
  Ref<Picture> marks_;  // the caret or the selection, while the field has the focus
};

}  // namespace play
