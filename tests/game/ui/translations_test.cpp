/*
 * Checks the game's texts in every language: that the font has their characters, that they fit the
 * labels and that each language can be chosen. The fixture starts in English and sorts the English
 * texts into fixed ones and ones with slots. With these, WordingsOf finds the keys behind a
 * label's English sample, and Written puts the same wording into the current language. Samples
 * therefore have to be collected before the language changes.
 */
#include <gtest/gtest.h>

#include <map>
#include <regex>
#include <set>

#include "engine/content/plan.h"
#include "engine/core/text.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_bounds.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/screens/menu/settings/settings_popup.h"
#include "game/startup/language_init.h"
#include "game/ui/language.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

/// Families of texts: a label that can show one text of a family can show all the others, too.
const std::regex families[] = {std::regex("TASK_.*_DESCRIPTION"), std::regex("UI_POPUP_ACHIEVEMENT_NAME_.*"),
                               std::regex("BOND_BUFF0."), std::regex("RANK_HONOR0."), std::regex("WORD_HINT_.*")};

/// A text as code puts it together: a key and what fills its slots.
struct Wording {
  // Both fillings stay empty for a text without slots.
  LanguageKey key;
  std::string first = {}, second = {};
};

class Translations : public testing::Test {
 protected:
  Translations() {
    Language::Set("English");
    // Signs with a meaning in patterns are escaped before the slots are replaced, or the brackets
    // of "(.+)" would be escaped as well. A text such as "Level {0}?" becomes "Level (.+)\?".
    const std::regex special(R"([.?+()])"), slot(R"(\{\d\}|#)");
    for (const LanguageKey key : EnumValues<LanguageKey>()) {
      const std::string& text = Strings::Get(key);
      const std::string pattern = std::regex_replace(std::regex_replace(text, special, R"(\$&)"), slot, "(.+)");
      // If several keys have the same English text, the last one is kept. A text that is nothing
      // but "{0}" is left out, since its pattern would match every sample.
      if (text.find("{0}") == std::string::npos && text.find('#') == std::string::npos)
        plain_.insert_or_assign(text, key);
      else if (text != "{0}") patterns_.emplace_back(pattern, key);
    }
  }

  /// All texts that a label can show instead of its English sample. Empty for numbers and players' names.
  std::vector<Wording> WordingsOf(const std::string& sample) const {
    // A fixed text wins over any pattern.
    if (plain_.contains(sample)) return WithFamily({plain_.at(sample)});
    std::optional<Wording> closest;
    const auto filled = [](const Wording& wording) { return wording.first.size() + wording.second.size(); };
    for (const auto& [pattern, key] : patterns_) {
      std::smatch slots;
      if (!std::regex_match(sample, slots, pattern)) continue;
      const Wording found{key, slots[1], slots[2]};
      // The pattern that leaves the least to its slots is the closest. For "Reach level 5", "Reach
      // (.+)" fills 7 characters and "Reach level (.+)" only 1, so the second is taken. A tie goes
      // to the earlier key.
      if (!closest || filled(found) < filled(*closest)) closest = found;
    }
    return closest ? WithFamily(*closest) : std::vector<Wording>();
  }

  /// The text in the current language.
  std::string Written(const Wording& wording) const {
    // A filling can be a text of the game itself, and is then translated too. Numbers and names
    // stay as they are.
    const auto filling = [&](const std::string& text) {
      return plain_.contains(text) ? Strings::Get(plain_.at(text)) : text;
    };
    // Format is given only numbered slots, so "#" becomes the first of them.
    const std::string text = std::regex_replace(Strings::Get(wording.key), std::regex("#"), "{0}");
    return Format(text, filling(wording.first), filling(wording.second));
  }

  PlayerStage stage;
  Object& screens = MakeScreenRoot();

 private:
  // The fillings of the sample are handed to every member of the family. A key outside all
  // families stands alone.
  static std::vector<Wording> WithFamily(const Wording& wording) {
    for (const std::regex& family : families) {
      if (!std::regex_match(ToString(wording.key), family)) continue;
      std::vector<Wording> all;
      for (const LanguageKey key : EnumValues<LanguageKey>())
        if (std::regex_match(ToString(key), family)) all.push_back({key, wording.first, wording.second});
      return all;
    }
    return {wording};
  }

  // Keyed by the English text, whatever language is set later.
  std::map<std::string, LanguageKey> plain_;
  std::vector<std::pair<std::regex, LanguageKey>> patterns_;
};

TEST_F(Translations, HaveAGlyphForEachCharacter) {
  for (const auto& [code, name] : allLanguages) {
    Language::Set(std::string(name));
    const FontFamily& font = *fonts->Find("display");
    for (const LanguageKey key : EnumValues<LanguageKey>())
      for (const char32_t character : DecodeUtf8(Strings::Get(key)))
        EXPECT_TRUE(character <= U' ' || font.FaceFor(character).GlyphOf(character)) << name << " " << ToString(key);
  }
}

/// The tests of the layouts check labels that code fills only with their English samples, and skip inactive labels.
TEST_F(Translations, AreReadableInEachLabel) {
  constexpr float minLetters = 20;
  std::vector<std::pair<Label*, std::vector<Wording>>> labels;
  std::set<std::tuple<std::string, int, int, int, int>> known;  // layouts share their parts
  for (const std::string& path : FindLayouts("all")) {
    if (ToLower(path).find("gallery") != std::string::npos) continue;
    for (Label* label : Copy(*Load<Template>(path)->root, &screens).GetAllBelow<Label>(true)) {
      // A label with a valid key is tested with that key alone, and any other by the sample it
      // shows.
      const std::optional<LanguageKey> key = FromName<LanguageKey>(label->key);
      const std::string text = key ? label->key : label->shownText();
      // Sizes are cut to whole numbers, so labels that differ by less than that can count as the
      // same.
      const glm::ivec2 size(label->rectangle().size());
      if (label->enabled() && known.emplace(text, label->fontSize, label->lines, size.x, size.y).second)
        labels.emplace_back(label, key ? std::vector<Wording>{{*key}} : WordingsOf(text));
    }
  }
  // Without this, a search that finds no labels would pass.
  ASSERT_GT(labels.size(), 300);

  for (const auto& [code, name] : allLanguages) {
    Language::Set(std::string(name));
    for (const auto& [label, wordings] : labels)
      for (const Wording& wording : wordings) {
        label->SetText(Written(wording));
        // A size of 26 shrunk to 0.75 gives 19.5, which rounds to 20 and passes; shrunk to 0.7 it
        // gives 18 and fails.
        const float letters = std::round(static_cast<float>(label->fontSize) * label->shrunkTo());
        if (label->truncated() || letters < minLetters)
          ADD_FAILURE() << label->object().Path() << " has no room for " << ToString(wording.key) << " in " << name
                        << ": \"" << label->text << "\" shrinks to " << letters;
      }
  }
}

TEST_F(Translations, CanEachBeChosenInTheSettings) {
  std::vector<std::string_view> names;
  for (const auto& [code, name] : allLanguages) {
    EXPECT_TRUE(FromDescription<languageInit>(name)) << name << " has no value in languageInit";
    names.push_back(SettingsPopup::NativeNameOf(name));
    EXPECT_FALSE(names.back().empty()) << name << " has no name of its own in the settings";
  }
  // Each language has a value by now, so equal counts leave no value over.
  EXPECT_EQ(EnumValues<languageInit>().size(), names.size());

  const Object& card = *Copy(*Load<Template>("Prefabs/settings/LanguagePanel")->root, &screens).Child("card");
  const Object& languages = *card.Child("languages");
  std::vector<std::string_view> buttons;
  for (const Object* button : languages.children()) buttons.push_back(button->Child("text")->Get<Label>()->text);
  // Compares the order as well: the buttons have to follow allLanguages.
  EXPECT_EQ(Join(buttons, ", "), Join(names, ", "));
  stage.Frames(1);
  // The bounds are relative to `languages`, so its position is added to compare them with the
  // card's lower edge.
  EXPECT_GT(languages.localPosition().y + WidgetBounds(languages).low.y, card.Get<Widget>()->rectangle().low.y)
      << "the last button hangs out of the card";
}

// Turkish has two letters: "i" becomes "İ" and "ı" becomes "I". The first line still runs in
// English, where "i" loses its dot.
TEST_F(Translations, KeepTheTurkishDotInCapitals) {
  EXPECT_EQ(Language::Capitals("Spring Shoes"), "SPRING SHOES");
  Language::Set("Turkish");
  EXPECT_EQ(Language::Capitals("Çift Altın"), "ÇİFT ALTIN");
}

}  // namespace
}  // namespace play
