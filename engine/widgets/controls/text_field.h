#pragma once

#include <string>
#include <string_view>

#include "engine/core/calls.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/text/label.h"

namespace play {

class Picture;

/// Lets the player write a text, with caret, selection and clipboard. It stays visible above the on-screen keyboard.
class TextField : public Component {
 public:
  COMPONENT(TextField, text, hint, longest, lines, submitted, label, hintLabel)
  std::string text;  // always valid UTF-8
  std::string hint;  // the key of what `hintLabel` shows while it is empty
  int longest = 0;   // letters, as a reader counts them; 0: any number
  int lines = 1;     // with more than one, Enter begins a new line
  Calls submitted;   // by Enter, with the text
  Ref<Label> label;  // shows it
  OptionalRef<Label> hintLabel;

  void SetText(std::string_view text);
  bool focused() const { return focused_; }
  void Focus();
  void Release();  // ends the editing

  void Enabled() override;
  void Disabled() override { Release(); }
  void LateStep() override;
  void Pressed(bool down) override;
  void Dragged(glm::vec2 pixels) override;
  void Clicked() override;
  void Selected(bool yes) override;

 private:
  void Typed(std::string_view text);
  void Composed(std::string_view text);
  void KeyPressed(KeyPress press);
  void Replace(int from, int to, std::string_view typed);
  void ReplaceSelection(std::string_view typed);
  void MoveTo(int position, bool selects);
  int PositionAt(const glm::vec2& point) const;  // in the space of the label
  int PositionUnderFinger() const;
  std::string Selection() const;
  void ShowText();
  void ShowMarks();

  std::string seen_;          // the text as it is shown
  int caret_ = 0, held_ = 0;  // the selection lies between them
  int composed_ = 0;          // characters before the caret that an input method may still replace
  bool focused_ = false;
  double restsSince_ = 0;  // the caret, which blinks from then on
  bool lit_ = false;
  Ref<Picture> marks_;  // the caret or the selection, while it is focused
};

}  // namespace play
