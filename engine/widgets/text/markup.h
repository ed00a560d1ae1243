#pragma once

#include <cstdint>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A text without its tags, and the look that the tags give to its characters.
struct Markup {
  struct Look {
    bool colored = false;  // false: it has the label's colour
    glm::vec4 color{1};
    bool bold = false, italic = false, underlined = false, struck = false;
    int link = -1;  // an index in `links`; -1: none
    bool operator==(const Look&) const = default;
  };

  std::u32string characters;
  std::vector<int> positions;              // the index of each character in `raw`, and finally the length of `raw`
  std::vector<std::uint16_t> lookIndices;  // for each character, an index in `allLooks`
  std::vector<Look> allLooks;
  std::vector<std::string> links;

  /// Reads a text, but not more than `maxCharacters` characters. Without `withTags`, tags are shown as they are.
  void Read(std::string_view text, bool withTags, std::size_t maxCharacters);
  bool truncated = false;  // there are more characters than `maxCharacters`
  std::u32string raw;      // the text with its tags

  static std::string Escape(std::string_view text);  // changes a text so that nothing in it counts as a tag
};

}  // namespace play
