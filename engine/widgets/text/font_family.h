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

/// One face of a font file, and how its letters are scaled and drawn.
class FontFace {
 public:
  /// Throws std::runtime_error if the file can't be read or doesn't have the face.
  FontFace(int id, const std::string& path, const std::string& face, float width, float pen);
  ~FontFace();
  FontFace(const FontFace&) = delete;

  std::uint32_t GlyphOf(char32_t character) const;  // 0 if the face doesn't have the character

  const int id;       // unique among all faces
  const float width;  // its letters are scaled by this factor from left to right
  const float pen;    // the width of a pen that makes its letters bolder, as a fraction of their size
  float unitsPerEm = 1000;
  float ascent = 1, descent = 0;  // of a line, above and below the baseline, as fractions of the size
  FT_Face freetypeFace = nullptr;
  hb_font_t* harfbuzzFont = nullptr;

 private:
  hb_blob_t* file_ = nullptr;
};

/// A list of font files. Each character comes from the first file that has it.
class FontFamily {
 public:
  /// A file as listed in content/kit/fonts.json.
  struct File {
    RECORD(File, file, package, faces, width, pen)
    std::string file;                            // its path below the system's folder of fonts
    std::string package;                         // the package that contains it
    OrderedMap<std::string, std::string> faces;  // if it has several faces: one for each language; "" for the others
    float width = 1;
    float pen = 0;
  };
  struct Description {
    RECORD(Description, files, outline, minOutline, shadowOffset, lineHeight)
    std::vector<File> files;
    // As fractions of the letters' size, except for `minOutline`, which is in units
    float outline = 0;
    float minOutline = 0;
    float shadowOffset = 0;    // how far down the shadow is
    float lineHeight = 1.25f;  // from line to line
  };

  FontFamily(std::string name, Description description);

  const std::string name;
  const Description& description() const { return description_; }
  /// Whether at least one of its files can be read. If not, don't call the functions below.
  bool usable() const;
  /// The first face that has the character. If none has it, this is the very first face, which shows an empty box
  /// instead: players write names in any script. `japanese` chooses the Japanese forms of Chinese characters, whatever
  /// the game's language is.
  const FontFace& FaceFor(char32_t character, bool japanese = false) const;
  const FontFace& first() const;
  /// From a line's middle to its baseline.
  float baselineOffset() const { return (first().ascent - first().descent) / 2; }

 private:
  struct FaceList {  // the faces for the current language
    std::string language;
    std::vector<const FontFace*> faces;   // those that have been needed so far and could be opened
    std::size_t opened = 0;               // the number of files that have been tried
    std::vector<const FontFace*> common;  // the face for each character of the western scripts
  };
  FaceList& FacesFor(bool japanese) const;
  const FontFace& FindFace(char32_t character, FaceList& list) const;
  bool OpenNext(FaceList& list) const;  // opens the next file; returns false if there is none

  Description description_;
  mutable std::array<FaceList, 2> faceLists_;  // [1]: with Japanese forms
  mutable int languageVersion_ = -1;
};

/// The font families in content/kit/fonts.json, the faces that have been opened, and the language for which they choose
/// letters.
class Fonts {
 public:
  Fonts();
  ~Fonts();
  /// "" finds the first family. Returns null if there is none, or if none of its files can be read.
  const FontFamily* Find(std::string_view family);
  std::vector<std::string_view> Names();
  /// Returns null, with an error in the log, if the file can't be read or doesn't have the face.
  const FontFace* OpenFace(const FontFamily::File& file, std::string_view faceLanguage);

  /// Sets the language, such as "en", "pt-BR" or "zh-Hant". Some Chinese and Japanese characters have the same code but
  /// look different, and the language decides which form is shown.
  void SetLanguage(std::string_view language);
  const std::string& language() const { return language_; }
  int languageVersion() const { return languageVersion_; }  // changes whenever the language or the fonts change

 private:
  void Read();
  std::string language_ = "en";
  int languageVersion_ = 0;
  int contentVersion_ = -1;  // ContentVersion() when the families were read
  std::vector<std::unique_ptr<FontFamily>> families_;
  std::map<std::string, std::unique_ptr<FontFace>> faces_;  // for each file, face, width and pen; null: can't be opened
};

inline Global<Fonts> fonts;

}  // namespace play
