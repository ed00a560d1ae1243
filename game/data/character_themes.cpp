/*
 * Keeps the lists of outfits in memory, looks them up by character, and converts them from and to
 * JSON. The table is nested text: each character's value is a string that contains a JSON array,
 * and each element of that array is a string that contains an outfit's object. Loading unpacks
 * these layers one by one, and saving packs them again. The lookups find nothing until LoadFile
 * has run, and their pointers don't outlive the next load.
 */
#include "game/data/character_themes.h"

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/row.h"

namespace play {

namespace {

constexpr const char* path = "Text/CharacterThemes";
Global<OrderedMap<CharacterType, std::vector<CharacterTheme>>> outfits;

/// Reads unknown names of enumeration members as default values.
struct ThemeReader : RowReader {
  using RowReader::RowReader;
  using RowReader::operator();
  void operator()(const char* name, CharacterUnlockType& value) const { Read(name, value, CharacterUnlockType::coins); }
  // The two members of this type need different defaults, so the member's name decides.
  void operator()(const char* name, LanguageKey& value) const {
    const bool isTitle = std::string_view(name) == "title";
    Read(name, value, isTitle ? LanguageKey::COURIER_RAINCOAT_THEME_TITLE : LanguageKey::THEME_UNLOCK_DESCRIPTION);
  }

 private:
  // Without a text under `name`, the member keeps the value it had. So a missing unlockType stays
  // `free`, while an unknown one becomes `coins`.
  template <Enumerated E> void Read(const char* name, E& value, E defaultValue) const {
    if (const std::string* text = TextAt(name)) value = FromName<E>(*text).value_or(defaultValue);
  }
};

// Reading and writing share this list, so both use the same names. They are the keys in the stored
// rows: after a change here, existing tables no longer supply that member.
template <class Row, class Visitor> void VisitMembers(Row& row, Visitor& visit) {
  visit("price", row.price);
  visit("unlockType", row.unlockType);
  visit("buttonBgSpriteName", row.buttonBgSpriteName);
  visit("buttonIconSpriteName", row.buttonIconSpriteName);
  visit("unlockDescription", row.unlockDescription);
  visit("title", row.title);
  visit("description", row.description);
  visit("uiPriority", row.uiPriority);
}

std::vector<CharacterTheme> ReadOutfits(const Json& value) {
  std::vector<CharacterTheme> list;
  // A null entry is not an error: the character is in the table, with an empty list.
  if (value.is_null()) return list;
  const Json elements = ParseJson(String(value));
  if (elements.is_array())
    for (const Json& element : elements) list.push_back(CharacterTheme::Parse(String(element)));
  return list;
}

}  // namespace

const OrderedMap<CharacterType, std::vector<CharacterTheme>>& CharacterThemes::characterCustomThemes() {
  return *outfits;
}

const std::vector<CharacterTheme>* CharacterThemes::TryGetCustomThemesForChar(CharacterType type) {
  const auto found = outfits->find(type);
  return found == outfits->end() ? nullptr : &found->second;
}

const CharacterTheme* CharacterThemes::GetThemeForCharacter(CharacterType type, int index) {
  const std::vector<CharacterTheme>* list = TryGetCustomThemesForChar(type);
  // With three outfits, index 3 gives element 2, while 4 and -1 give null.
  return list && index > 0 && index <= static_cast<int>(list->size()) ? &list->at(static_cast<std::size_t>(index - 1))
                                                                      : nullptr;
}

bool CharacterThemes::LoadFile() {
  const std::optional<Json> file = ReadTable(path);
  if (!file || !file->is_object()) return false;
  // Emptied only after the file has been read, so a failed load leaves the previous outfits in
  // place.
  outfits->clear();
  for (const auto& [name, value] : file->items()) {
    // Caught inside the loop, so that one faulty entry or unknown name doesn't stop the others
    // from loading. The list is stored only once it has been read completely.
    try {
      const std::optional<CharacterType> type = FromName<CharacterType>(name);
      if (!type) throw JsonError("there is no such character");
      outfits->insert_or_assign(*type, ReadOutfits(value));
    } catch (const JsonError& error) {
      LogError("the outfits of " + name + " can't be read: " + error.what());
    }
  }
  return true;
}

bool CharacterThemes::SaveFile() {
  Json file = Json::object();
  for (const auto& [type, list] : *outfits) {
    Json elements = Json::array();
    for (const CharacterTheme& theme : list) elements.push_back(CharacterTheme::ToJson(theme));
    file[ToString(type)] = ToJsonText(elements);
  }
  return WriteTable(path, file);
}

CharacterTheme CharacterTheme::Parse(std::string_view json) {
  const Json members = ParseJson(json);
  if (!members.is_object()) throw JsonError("an outfit has to be an object: " + std::string(json));
  CharacterTheme theme;
  ThemeReader reader(members);
  VisitMembers(theme, reader);
  return theme;
}

std::string CharacterTheme::ToJson(const CharacterTheme& theme) {
  RowWriter writer;
  VisitMembers(theme, writer);
  return ToJsonText(writer.row);
}

std::string CharacterTheme::Color32ToString(glm::u8vec4 color) {
  return Format("{0},{1},{2},{3}", int{color.r}, int{color.g}, int{color.b}, int{color.a});
}

glm::u8vec4 CharacterTheme::StringToColor32(std::string_view text) {
  glm::u8vec4 color(0);
  const std::vector<std::string> parts = Split(text, ',');
  if (parts.size() < 4) return color;
  for (int i = 0; i < 4; ++i) {
    const int value = ParseInt(parts[static_cast<std::size_t>(i)]).value_or(0);
    // A value that doesn't fit leaves the 0 from above: "255,300,7,255" gives 255, 0, 7, 255.
    // Parts after the fourth are ignored.
    if (value >= 0 && value <= 255) color[i] = static_cast<std::uint8_t>(value);
  }
  return color;
}

}  // namespace play
