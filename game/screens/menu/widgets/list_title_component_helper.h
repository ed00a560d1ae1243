#pragma once

#include <string_view>

#include "engine/core/component.h"

namespace play {

class Label;

/// The title of a section in a list, with a remark next to it (template kit/Section).
class ListTitleComponentHelper : public Component {
 public:
  COMPONENT(ListTitleComponentHelper, bigLabel, smallLabel)
  OptionalRef<Label> bigLabel, smallLabel;

  void Setup(std::string_view text, std::string_view descripe = {});
};

}  // namespace play
