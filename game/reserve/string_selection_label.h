#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>

#include "engine/core/component.h"

namespace play {

class Label;
class Picture;
struct KeyPress;

/// Lets the player select a part of a label with the mouse, and copy it with Ctrl+C. The object needs a TouchArea.
class StringSelectionLabel : public Component {
 public:
  COMPONENT(StringSelectionLabel, uiLabel, curColor, highlightColor)
  Ref<Label> uiLabel;
  glm::vec4 curColor{1}, highlightColor{1};

  std::string SelectionStr() const;  // the selected text, with markup but without line breaks
  void HideSelection();
  /// Removes the tags that open a style, a link, or a colour that is written in lower case.
  static std::string getStringWithInformal(std::string_view text);

  void Created() override;
  void Pressed(bool down) override;
  void Dragged(glm::vec2 pixels) override;
  void Selected(bool yes) override;

 private:
  int TouchedCharacter() const;
  void ShowSelection();
  Routine Blink();
  void OnKey(KeyPress press);

  Ref<Picture> caret_, highlight_;
  int start_ = 0, end_ = 0;  // in characters of the label's text
  bool isActive_ = false;
};

}  // namespace play
