/*
 * Splits a text with tags in brackets into plain characters and the look of each one. Markup::Read
 * decodes the text, lets FindTags pick the tags that have a partner, and then walks through the
 * text, changing the current look at each tag and copying the characters in between. Whatever
 * isn't a paired tag is copied like other text. Each character also keeps its index in the decoded
 * text, so that positions can be translated back.
 */
#include "engine/widgets/text/markup.h"

#include <optional>

#include "engine/core/grapheme_starts.h"
#include "engine/core/text.h"

namespace play {

namespace {

constexpr char32_t joiner = 0x2060;  // an invisible character; after a "[", it keeps the rest from being a tag

enum class Kind { Color, Bold, Italic, Underlined, Struck, Link };

struct Tag {
  std::size_t begin = 0, end = 0;  // where it is in the text, including its brackets
  Kind kind = Kind::Color;
  bool closes = false;
  bool paired = false;  // a tag without its other half is shown as it is
};

int Digit(char32_t letter) {
  if (letter >= '0' && letter <= '9') return static_cast<int>(letter - '0');
  if (letter >= 'a' && letter <= 'f') return static_cast<int>(letter - 'a') + 10;
  if (letter >= 'A' && letter <= 'F') return static_cast<int>(letter - 'A') + 10;
  return -1;
}

// Needs exactly six hexadecimal digits, and the colour is always opaque. For "FF8000", the
// channels are 255, 128 and 0, which gives 1, about 0.5 and 0.
std::optional<glm::vec4> ReadColor(std::u32string_view digits) {
  if (digits.size() != 6) return {};
  glm::vec4 color{0, 0, 0, 1};
  for (int channel = 0; channel < 3; ++channel) {
    const int high = Digit(digits[static_cast<std::size_t>(channel) * 2]),
              low = Digit(digits[static_cast<std::size_t>(channel) * 2 + 1]);
    if (high < 0 || low < 0) return {};
    color[channel] = static_cast<float>(high * 16 + low) / 255;
  }
  return color;
}

/// Reads the text between two brackets. Returns nullopt if it isn't a tag.
std::optional<Tag> ReadTag(std::u32string_view inside) {
  constexpr std::pair<std::u32string_view, Kind> names[] = {
      {U"b", Kind::Bold}, {U"i", Kind::Italic}, {U"u", Kind::Underlined}, {U"s", Kind::Struck}, {U"url", Kind::Link}};
  if (inside == U"-") return Tag{.closes = true};
  if (ReadColor(inside)) return Tag{};
  if (inside.starts_with(U"url=")) return Tag{.kind = Kind::Link};
  const bool closes = inside.starts_with(U"/");
  // As a number, `closes` is 0 or 1, so substr skips just the slash. A link can't be opened by
  // [url] without an address, but [/url] closes it.
  for (const auto& [name, kind] : names)
    if (inside.substr(closes) == name && (closes || kind != Kind::Link)) return Tag{.kind = kind, .closes = closes};
  return {};
}

std::vector<Tag> FindTags(std::u32string_view text) {
  constexpr std::size_t maxLength = 512;  // of a tag, which may contain a URL
  std::vector<Tag> tags;
  // One stack for each Kind, so this must grow with the enumeration. Because kinds are matched
  // separately, tags may overlap, as in [b][i][/b][/i].
  std::vector<std::size_t> open[6];
  for (std::size_t i = text.find(U'['); i != std::u32string_view::npos; i = text.find(U'[', i + 1)) {
    const std::size_t end = text.substr(0, std::min(text.size(), i + maxLength)).find(U']', i);
    if (end == std::u32string_view::npos) continue;
    std::optional<Tag> tag = ReadTag(text.substr(i + 1, end - i - 1));
    // The search goes on right after this "[", not after the "]". In "[a [b]x[/b]", the first
    // bracket is no tag, but [b] is still found.
    if (!tag) continue;
    tag->begin = i;
    tag->end = end + 1;
    std::vector<std::size_t>& waiting = open[static_cast<std::size_t>(tag->kind)];
    if (!tag->closes) {
      // This is the index that the tag gets when it is added below.
      waiting.push_back(tags.size());
    } else if (!waiting.empty()) {
      tag->paired = tags[waiting.back()].paired = true;
      waiting.pop_back();
    }
    tags.push_back(*tag);
    i = end;
  }
  std::erase_if(tags, [](const Tag& tag) { return !tag.paired; });
  return tags;
}

}  // namespace

void Markup::Read(std::string_view text, bool withTags, std::size_t maxCharacters) {
  characters.clear();
  positions.clear();
  lookIndices.clear();
  // The first look is the plain one. Characters outside of tags use it, and so does the ellipsis
  // in LetterPainter.
  allLooks.assign(1, Look());
  links.clear();
  truncated = false;

  const auto add = [&](char32_t character, std::size_t position, std::uint16_t look) {
    if (character == U'\t') character = U' ';
    // Characters left out here don't count towards the limit. A text with exactly `maxCharacters`
    // characters isn't truncated; only one more sets the flag.
    if (character == joiner || (IsControl(character) && character != U'\n')) return;
    if (characters.size() == maxCharacters) {
      truncated = true;
      return;
    }
    characters.push_back(character);
    positions.push_back(static_cast<int>(position));
    lookIndices.push_back(look);
  };

  DecodeUtf8(text, raw);
  if (!withTags || raw.find(U'[') == std::u32string::npos) {
    for (std::size_t i = 0; i < raw.size() && !truncated; ++i) add(raw[i], i, 0);
  } else {
    struct Open {
      Kind kind;
      Look before;
    };
    std::vector<Open> open;
    Look look;
    std::uint16_t lookIndex = 0;
    std::size_t next = 0;
    for (const Tag& tag : FindTags(raw)) {
      for (; next < tag.begin; ++next) add(raw[next], next, lookIndex);
      next = tag.end;
      const std::u32string_view inside = std::u32string_view(raw).substr(tag.begin + 1, tag.end - tag.begin - 2);
      const auto set = [&](const Look& from) {  // the part of a look that this kind of tag changes
        switch (tag.kind) {
          case Kind::Color: look.colored = from.colored, look.color = from.color; break;
          case Kind::Bold: look.bold = from.bold; break;
          case Kind::Italic: look.italic = from.italic; break;
          case Kind::Underlined: look.underlined = from.underlined; break;
          case Kind::Struck: look.struck = from.struck; break;
          case Kind::Link: look.link = from.link; break;
        }
      };
      if (tag.closes) {
        // FindTags has kept only pairs, so the search always ends at an open tag. Only this tag's
        // part of the look is restored: in [b][i]x[/b]y[/i], the y is no longer bold but still
        // italic.
        std::size_t opened = open.size() - 1;
        while (open[opened].kind != tag.kind) --opened;
        set(open[opened].before);
        open.erase(open.begin() + static_cast<std::ptrdiff_t>(opened));
      } else {
        open.push_back({tag.kind, look});
        // Everything is switched on here, but `set` copies only the part that belongs to the tag's
        // kind.
        Look changed{.colored = true, .bold = true, .italic = true, .underlined = true, .struck = true};
        if (tag.kind == Kind::Color) changed.color = *ReadColor(inside);
        if (tag.kind == Kind::Link) {
          changed.link = static_cast<int>(links.size());
          links.push_back(EncodeUtf8(inside.substr(4)));
        }
        set(changed);
      }
      // Equal looks share one entry. The index is taken before a new look is appended, so it
      // already points to its place; beyond 16 bits, it stays at the last possible index.
      const auto found = std::find(allLooks.begin(), allLooks.end(), look);
      lookIndex = static_cast<std::uint16_t>(std::min<std::ptrdiff_t>(found - allLooks.begin(), 0xffff));
      if (found == allLooks.end()) allLooks.push_back(look);
    }
    for (; next < raw.size(); ++next) add(raw[next], next, lookIndex);
  }
  // One entry more than there are characters, so that the place after the last character has a
  // position, too.
  positions.push_back(static_cast<int>(raw.size()));
}

std::string Markup::Escape(std::string_view text) {
  std::string safe;
  const std::string join = EncodeUtf8(joiner);
  // Going byte by byte is enough, because in UTF-8 the byte of "[" is never part of another
  // character. "[b]" gets a joiner before the "b", so ReadTag doesn't recognize it, and Read
  // leaves the joiner out again.
  for (const char letter : text) {
    safe += letter;
    if (letter == '[') safe += join;
  }
  return safe;
}

}  // namespace play
