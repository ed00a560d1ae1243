#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "engine/core/ordered_map.h"

typedef struct FT_FaceRec_* FT_Face;
struct hb_font_t;
struct hb_blob_t;

namespace play {

/// One face of a font file, as it is used: how its letters are set and drawn.
class FontFace {
 public:
  FontFace(int number, const std::string& path, const std::string& face, float width,
           float pen);  // throws std::runtime_error
  ~FontFace();
  FontFace(const FontFace&) = delete;

  std::uint32_t GlyphOf(char32_t character) const;  // 0: it has none

  const int number;   // among all faces
  const float width;  // its letters are set narrower by this factor
  const float pen;    // with which they are gone over, as a part of their size
  float unitsPerEm = 1000;
  float ascent = 1, descent = 0;  // of a line, as parts of the size; descent is below the foot line
  FT_Face drawer = nullptr;
  hb_font_t* shaper = nullptr;

 private:
  hb_blob_t* file_ = nullptr;
};

/// Files that stand in for each other, character by character.
class FontFamily {
 public:
  /// As content/kit/fonts.json names it.
  struct File {
    RECORD(File, file, package, faces, width, pen)
    std::string file;                            // below the system's fonts
    std::string package;                         // that brings it
    OrderedMap<std::string, std::string> faces;  // by language, of a file that has several; "" for all others
    float width = 1;
    float pen = 0;
  };
  struct Description {
    RECORD(Description, files, outline, leastOutline, lip, lineHeight)
    std::vector<File> files;
    float outline = 0;  // all as parts of the letters' size, but the least outline, in units
    float leastOutline = 0;
    float lip = 0;
    float lineHeight = 1.25f;  // from line to line
  };

  FontFamily(std::string name, Description description);

  const std::string name;
  const Description& description() const { return description_; }
  bool usable() const;  // some of its files can be read; else nothing below may be called
  /// The first face that has the character; without one the first, whose empty box stands for it: players write names
  /// in any script. Japanese texts have their own Han letters, whatever the language around them.
  const FontFace& FaceFor(char32_t character, bool japanese = false) const;
  const FontFace& first() const;
  float footLine() const { return (first().ascent - first().descent) / 2; }  // below the middle of a line

 private:
  struct Choice {  // for the present language
    std::string language;
    std::vector<const FontFace*> faces;   // those that were needed so far, without those that can't be had
    std::size_t opened = 0;               // of the files
    std::vector<const FontFace*> common;  // by character, for those of the western scripts
  };
  Choice& FacesFor(bool japanese) const;
  const FontFace& FindFace(char32_t character, Choice& choice) const;
  bool OpenNext(Choice& choice) const;  // false: there is none left

  Description description_;
  mutable std::array<Choice, 2> choices_;
  mutable int languageNumber_ = -1;
};

/// Everything about fonts that lives as long as the program.
class Fonts {
 public:
  Fonts();
  ~Fonts();
  const FontFamily* Find(std::string_view family);  // "": the first; null when there is none, or none of its files
  std::vector<std::string_view> Names();
  /// Null, with a line in the log, when the file or the face in it can't be had.
  const FontFace* Face(const FontFamily::File& file, std::string_view language);

  std::string language = "en";
  int languageNumber = 0;  // another one after each change

 private:
  void Read();
  int version_ = -1;
  std::vector<std::unique_ptr<FontFamily>> families_;
  std::map<std::string, std::unique_ptr<FontFace>> faces_;  // by file, face and how it is used; null: can't be had
};

inline Global<Fonts> fonts;

}  // namespace play
