/*
 * Changes the language of the texts first, then the fonts, the labels and the OnChanged listeners,
 * so that the later steps find the new texts. It also supplies layout previews with texts, and
 * puts text into capitals.
 */
#include "game/ui/language.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <string_view>

#include "engine/core/text.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"

namespace play {

namespace {

std::optional<std::string> PreviewText(const std::string& key) {
  if (!Strings::Exists(key)) return {};
  Strings::SetLanguage(std::string(std::ranges::find(allLanguages, fonts->language(), &LanguageNames::code)->name));
  return Strings::Get(key);
}
// The assignment runs while globals are initialized, so the preview hook is set without a call
// from elsewhere.
const bool previewsKnowTheTexts = (getPreviewText = PreviewText) != nullptr;

void ApplyLanguage(const std::string& name) {
  const auto* known = std::ranges::find(allLanguages, name, &LanguageNames::name);
  fonts->SetLanguage(known == std::end(allLanguages) ? "en" : known->code);
  Label::TranslateAll();
  (*Language::OnChanged)();
}

}  // namespace

void Language::Set(const std::string& name) {
  try {
    Strings::SetLanguage(name);
  } catch (...) {
    if (Strings::Language() == name) ApplyLanguage(name);  // some texts are missing, but the others are in use now
    throw;
  }
  ApplyLanguage(name);
}

std::string Language::Capitals(const std::string& text) {
  // In Turkish, "izmir" becomes "İzmİr" before ToUpper, and so ends as "İZMİR".
  return ToUpper(Strings::Language() == "Turkish" ? Join(Split(text, "i"), "İ") : text);
}

}  // namespace play
