/*
 * Holds the texts of the current language in the shared `texts`, indexed by key. SetLanguage loads
 * a file and passes it to ReadBracketed or ReadRows, depending on the format that was set before;
 * both store through Set and collect the unknown keys. Get looks texts up, and loads English first
 * if there is no language yet. References from Get point into this store, so don't keep them
 * across a change of language.
 */
#include "game/data/strings.h"

#include <map>
#include <stdexcept>

#include "engine/content/assets.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "game/data/csv_reader.h"
#include "game/data/language_key.h"
#include "game/data/string_utility.h"

namespace play {

namespace {

struct Texts {
  std::string language;
  Strings::DocumentFormat format = Strings::DocumentFormat::TXT;
  std::vector<std::optional<std::string>> values;  // the index is the key's value
  std::map<LanguageKey, std::string> missing;      // the names of requested keys that have no text
};
Global<Texts> texts;

void RejectUnknownKeys(const std::vector<std::string>& unknown) {
  if (!unknown.empty())
    throw std::invalid_argument("there is no text with the key " + Join(unknown, ", ") +
                                ": a new key also needs its name in game/data/language_key.h");
}

/// Stores a text. If its key isn't known, adds the key to `unknown`, so that all such keys are reported together.
void Set(std::optional<LanguageKey> key, std::string_view name, std::string_view text,
         std::vector<std::string>& unknown) {
  // If a key occurs twice, the later text wins.
  if (key) texts->values[static_cast<std::size_t>(*key)] = std::string(text);
  else unknown.emplace_back(name);
}

void ReadBracketed(std::string_view file) {
  std::vector<std::string> unknown;
  std::string_view key, text;
  for (std::ptrdiff_t at = 0;
       (at = StringUtility::GetNextKeyValuePair(file, static_cast<std::size_t>(at), key, text)) >= 0;)
    Set(FromNameIgnoringCase<LanguageKey>(key), key, text, unknown);
  // Comes before the check for gaps, so that a misspelled key is reported itself, not the key
  // whose text it leaves missing.
  RejectUnknownKeys(unknown);

  for (const LanguageKey each : EnumValues<LanguageKey>()) {
    const bool set = texts->values[static_cast<std::size_t>(each)].has_value();
    // NULL_ stands for "no text", and Get returns an empty string for it, so a text stored there
    // would not be shown.
    if (set && each == LanguageKey::NULL_) throw std::runtime_error("Strings.Load: String set for " + ToString(each));
    if (!set && each != LanguageKey::NULL_)
      throw std::runtime_error("Strings.Load: String not set for " + ToString(each));
  }
}

// Takes the key from the first field and the text from the second, and ignores further fields and
// rows with an empty key. A row with just a key stores an empty text. Unlike ReadBracketed, this
// minds the case of keys and accepts a file with gaps.
void ReadRows(std::string_view file) {
  std::vector<std::string> unknown;
  CSVReader reader(file);
  while (const std::vector<std::string>* row = reader.ReadLine())
    if (!row->front().empty())
      Set(FromName<LanguageKey>(row->front()), row->front(), row->size() > 1 ? row->at(1) : "", unknown);
  RejectUnknownKeys(unknown);
}

}  // namespace

void Strings::SetDocumentFormat(DocumentFormat format) { texts->format = format; }
const std::string& Strings::Language() { return texts->language; }

void Strings::SetLanguage(const std::string& name) {
  if (name == texts->language) return;
  const bool bracketed = texts->format == DocumentFormat::TXT;
  AssetRequest<TextAsset> request((bracketed ? "Text/" : "CSV/") + name + "_locale");
  const Asset<TextAsset> file = request.Wait().result();
  if (!file) throw std::runtime_error("the texts can't be shown in " + name + ": " + request.error());

  // From here on the old texts are gone. If reading throws, the new language still counts as
  // loaded, and calling this again with the same name returns at once.
  texts->language = name;
  texts->values.assign(EnumValues<LanguageKey>().size(), std::nullopt);
  if (bracketed) ReadBracketed(file->text);
  else ReadRows(file->text);
}

const std::string& Strings::Get(LanguageKey key) {
  static const std::string none;
  if (texts->language.empty()) {
    LogWarning("Strings not loaded. Loading default language. Tried to get string: " + ToString(key));
    SetLanguage("english");
  }
  const auto index = static_cast<std::size_t>(key);
  if (key == LanguageKey::NULL_ || index >= texts->values.size()) return none;
  if (texts->values[index]) return *texts->values[index];
  // References to a map's elements stay valid when others are added, so names that were returned
  // earlier remain usable.
  const auto [name, isNew] = texts->missing.try_emplace(key);
  if (isNew) name->second = ToString(key);
  return name->second;
}

// Get has to come first: it loads a language if necessary, and its empty result for NULL_ or a key
// out of range stops the evaluation before the index is used. The second part rules out the key's
// name, which Get returns for a missing text.
bool Strings::HasText(LanguageKey key) { return !Get(key).empty() && texts->values[static_cast<std::size_t>(key)]; }

const std::string& Strings::Get(std::string_view keyName) {
  if (keyName.empty()) return Get(LanguageKey::NULL_);
  const std::optional<LanguageKey> key = FromNameIgnoringCase<LanguageKey>(keyName);
  // This throws, as the list isn't empty, so `key` has a value below.
  if (!key) RejectUnknownKeys({std::string(keyName)});
  return Get(*key);
}

bool Strings::Exists(std::string_view keyName) {
  // An empty name counts as known because Get accepts it too, as NULL_.
  return keyName.empty() || FromNameIgnoringCase<LanguageKey>(keyName).has_value();
}

}  // namespace play
