/*
 * Gives the rest of the engine static access to the shared fonts and their language, and fills the
 * glyph cache ahead of time by laying out a text just as if it were to be shown.
 */
#include "engine/widgets/text/font.h"

#include "engine/core/object.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/glyph_cache.h"
#include "engine/widgets/text/text_layout.h"

namespace play {

const std::string& Font::language() { return fonts->language; }
const int& Font::languageVersion() { return fonts->languageVersion; }
void Font::SetLanguage(std::string_view language) {
  if (fonts->language == language) return;
  fonts->language = language;
  ++fonts->languageVersion;
}

const FontFamily* Font::Find(std::string_view family) { return fonts->Find(family); }

void Font::Prepare(std::string_view text, int size, std::string_view family) {
  const Root* root = FindAll<Root>().empty() ? nullptr : FindAll<Root>().front();
  TextLayout layout;
  layout.Update({.text = text, .font = family, .fontSize = size});
  // Converts units to pixels: at 0.5 units per pixel, a layout size of 40 becomes 80 pixels.
  // Without a root, a unit counts as a pixel.
  const float pixels = layout.size() / (root ? root->pixelSize() : 1);
  for (int letter = 0; letter < static_cast<int>(layout.markup().characters.size()); ++letter)
    for (auto [i, end] = layout.GlyphsOf(letter); i < end; ++i)
      glyphCache->Get(*layout.glyph(i).face, layout.glyph(i).index, pixels, 0);
}

}  // namespace play
