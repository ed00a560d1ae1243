#pragma once

#include <cstdint>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A text without its tags, and what they say of its characters.
struct Markup {
  struct Look {
    bool colored = false;  // else the label's own
    glm::vec4 color{1};
    bool bold = false, italic = false, underlined = false, struck = false;
    int link = -1;  // in `links`
    bool operator==(const Look&) const = default;
  };

  std::u32string characters;
  std::vector<int> positions;        // of each character in the raw text, and of its end
  std::vector<std::uint16_t> looks;  // of each character, in `allLooks`
  std::vector<Look> allLooks;
  std::vector<std::string> links;

  /// Reuses its memory. Without `tags` all is shown as written.
  void Read(std::string_view text, bool tags, std::size_t most);
  bool shortened = false;  // there are more characters than `most`
  std::u32string raw;      // with its tags

  static std::string Plain(std::string_view text);  // so that nothing in it is taken for a tag
};

}  // namespace play
