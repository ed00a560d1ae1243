/*
 * Finds a font family by name and, within it, a face for each character. A family lists files in
 * order of preference, and a file is opened only when the faces before it lack a character. Fonts
 * owns the opened faces and shares them between families, while a family keeps lists of pointers
 * to them, which it discards when the language version changes. FaceFor and first need at least
 * one face, which Fonts::Find makes sure of before it returns a family.
 */
#include "engine/widgets/text/font_family.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/content/folder.h"
#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/suggest_name.h"
#include "engine/core/text.h"

namespace play {

namespace {

constexpr const char* systemFonts = "/usr/share/fonts/";

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made) != 0) throw std::runtime_error("letters can't be drawn: FreeType doesn't start");
    return made;
  }();
  return library;
}

}  // namespace

// ---- a face

FontFace::FontFace(int id, const std::string& path, const std::string& face, float width, float pen)
    : id(id), width(width), pen(pen) {
  // FreeType and HarfBuzz both read from this blob without copying it, so it must outlive the two
  // fonts made from it.
  file_ = hb_blob_create_from_file_or_fail(path.c_str());
  if (!file_) throw std::runtime_error("is missing");
  unsigned length = 0;
  const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file_, &length));
  // The number of faces is known only once one is open, so the count starts at 1 and is corrected
  // in the first pass. Without a face name, the first face is taken.
  for (FT_Long index = 0, count = 1; index < count; ++index) {
    FT_Face opened = nullptr;
    if (FT_New_Memory_Face(Library(), bytes, static_cast<FT_Long>(length), index, &opened) != 0) break;
    count = opened->num_faces;
    if (face.empty() || (opened->family_name && face == opened->family_name)) {
      freetypeFace = opened;
      break;
    }
    FT_Done_Face(opened);
  }
  if (!freetypeFace) {
    // The destructor doesn't run when a constructor throws, so the blob has to be released here.
    hb_blob_destroy(file_);
    throw std::runtime_error(face.empty() ? "isn't a font" : "has no face \"" + face + "\"");
  }
  unitsPerEm = static_cast<float>(std::max<int>(freetypeFace->units_per_EM, 1));
  ascent = static_cast<float>(freetypeFace->ascender) / unitsPerEm;
  // FreeType counts the descender as negative below the baseline: -200 of 1000 units becomes a
  // descent of 0.2.
  descent = -static_cast<float>(freetypeFace->descender) / unitsPerEm;
  hb_face_t* harfbuzzFace = hb_face_create(file_, static_cast<unsigned>(freetypeFace->face_index & 0xffff));
  harfbuzzFont = hb_font_create(harfbuzzFace);
  // The font holds its own reference to the face.
  hb_face_destroy(harfbuzzFace);
}

FontFace::~FontFace() {
  hb_font_destroy(harfbuzzFont);
  FT_Done_Face(freetypeFace);
  hb_blob_destroy(file_);
}

std::uint32_t FontFace::GlyphOf(char32_t character) const {
  hb_codepoint_t glyph = 0;
  // Glyph 0 is the one fonts reserve for missing characters, so it also serves as "not found".
  return hb_font_get_nominal_glyph(harfbuzzFont, character, &glyph) ? glyph : 0;
}

// ---- a family

FontFamily::FontFamily(std::string name, Description description)
    : name(std::move(name)), description_(std::move(description)) {}

FontFamily::FaceList& FontFamily::FacesFor(bool japanese) const {
  // The faces stay open in Fonts, so rebuilding the lists after a change of language doesn't read
  // the same files again.
  if (languageVersion_ != fonts->languageVersion()) faceLists_ = {};
  languageVersion_ = fonts->languageVersion();
  FaceList& list = faceLists_[japanese];
  if (!list.common.empty()) return list;
  // One entry for each character below U+0500, null until it is first looked up. A table that
  // isn't empty also marks the list as set up.
  list.common.resize(0x500);
  list.language = japanese ? "ja" : fonts->language();
  OpenNext(list);
  return list;
}

bool FontFamily::OpenNext(FaceList& list) const {
  // `opened` counts the files tried, not the faces gained: if the first file fails and the second
  // opens, it is 2 with one face in the list.
  while (list.opened < description_.files.size())
    if (const FontFace* face = fonts->OpenFace(description_.files[list.opened++], list.language)) {
      list.faces.push_back(face);
      return true;
    }
  return false;
}

bool FontFamily::usable() const { return !FacesFor(false).faces.empty(); }
const FontFace& FontFamily::first() const { return *FacesFor(false).faces.front(); }

const FontFace& FontFamily::FaceFor(char32_t character, bool japanese) const {
  FaceList& list = FacesFor(japanese);
  if (character >= list.common.size()) return FindFace(character, list);
  const FontFace*& face = list.common[character];
  // Also remembers the fallback for a character that no face has, so that the search through all
  // files isn't repeated.
  if (!face) face = &FindFace(character, list);
  return *face;
}

const FontFace& FontFamily::FindFace(char32_t character, FaceList& list) const {
  // OpenNext adds exactly one face when it succeeds, so index i is valid again.
  for (std::size_t i = 0; i < list.faces.size() || OpenNext(list); ++i)
    if (list.faces[i]->GlyphOf(character) != 0) return *list.faces[i];
  return *list.faces.front();
}

// ---- all fonts

Fonts::Fonts() = default;
Fonts::~Fonts() = default;

void Fonts::SetLanguage(std::string_view language) {
  if (language_ == language) return;
  language_ = language;
  ++languageVersion_;
}

void Fonts::Read() {
  if (contentVersion_ == ContentVersion()) return;
  contentVersion_ = ContentVersion();
  const std::string file = FindContent("kit/fonts", std::array<std::string, 1>{".json"});
  OrderedMap<std::string, FontFamily::Description> descriptions;
  try {
    if (file.empty()) throw std::runtime_error("it is missing");
    ReadJsonText(ReadContentText(file), descriptions);
  } catch (const std::exception& error) {
    LogError(std::string("kit/fonts.json: ") + error.what());
  }
  ++languageVersion_;
  std::vector<std::unique_ptr<FontFamily>> families;
  for (auto& [name, description] : descriptions)
    families.push_back(std::make_unique<FontFamily>(name, std::move(description)));
  // If the new list yields no family, the old ones stay. Otherwise they are destroyed, and
  // pointers from an earlier Find with them.
  if (!families.empty() || families_.empty()) families_ = std::move(families);
}

const FontFamily* Fonts::Find(std::string_view family) {
  Read();
  // With an empty name, the first family alone decides: if it has no usable face, the result is
  // null and no other family is tried.
  for (const std::unique_ptr<FontFamily>& each : families_)
    if (family.empty() || each->name == family) return each->usable() ? each.get() : nullptr;
  return nullptr;
}

std::vector<std::string_view> Fonts::Names() {
  Read();
  std::vector<std::string_view> names;
  for (const std::unique_ptr<FontFamily>& family : families_) names.push_back(family->name);
  return names;
}

const FontFace* Fonts::OpenFace(const FontFamily::File& file, std::string_view faceLanguage) {
  std::string face;
  // An entry for the language comes before the general one. If there is neither, the name stays
  // empty and FontFace takes the file's first face.
  for (const std::string_view key : {faceLanguage, std::string_view()})
    if (const auto found = file.faces.find(key); found != file.faces.end()) {
      face = found->second;
      break;
    }
  const std::string id = file.file + '|' + face + '|' + ToString(file.width) + '|' + ToString(file.pen);
  // The entry is added before the file is opened and stays null if that fails, so the error is
  // logged once and later calls return null without another attempt. As the size already includes
  // it, ids begin at 1.
  const auto [found, isNew] = faces_.try_emplace(id);
  if (isNew) {
    try {
      found->second = std::make_unique<FontFace>(static_cast<int>(faces_.size()), systemFonts + file.file, face,
                                                 file.width, file.pen);
    } catch (const std::exception& error) {
      LogError("the font file " + file.file + " " + error.what() + "; the package " + file.package + " brings it");
    }
  }
  return found->second.get();
}

}  // namespace play
