/*
 * Supplies names and head pictures for players and rivals. The head's number is the link between
 * the functions: GetHeadIDRandom draws it, GetHeadID keeps the player's own in the preferences,
 * and GetHeadSprite turns it into the name of a picture. The other functions draw a name from a
 * fixed list, or translate the placeholder for a player without one.
 */
#include "game/data/name_tools.h"

#include <iterator>

#include "engine/core/random.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/preference.h"

namespace play {

namespace {

constexpr const char* randomNames[] = {
    "Abel",    "Ada",    "Agnes",   "Alba",   "Albert", "Alfie",   "Alice",   "Alma",    "Amos",     "Amy",
    "Anna",    "Annie",  "Anton",   "Archie", "Arlo",   "Arthur",  "Astrid",  "Audrey",  "Axel",     "Barney",
    "Bella",   "Ben",    "Bertha",  "Bertie", "Bess",   "Betty",   "Billie",  "Birdie",  "Blair",    "Bonnie",
    "Boris",   "Bram",   "Bridget", "Bruno",  "Carl",   "Carmen",  "Casper",  "Cecil",   "Celia",    "Charlie",
    "Chester", "Chloe",  "Clara",   "Clem",   "Cleo",   "Clive",   "Cora",    "Daisy",   "Dana",     "Daphne",
    "Della",   "Dexter", "Dolly",   "Dora",   "Dot",    "Duncan",  "Edgar",   "Edie",    "Edith",    "Eli",
    "Elise",   "Ella",   "Ellis",   "Elsie",  "Emil",   "Emma",    "Enid",    "Erik",    "Ernest",   "Esme",
    "Ethel",   "Eva",    "Ezra",    "Fay",    "Felix",  "Fern",    "Finn",    "Flora",   "Florence", "Floyd",
    "Frances", "Frank",  "Freddie", "Frida",  "Gemma",  "George",  "Gilbert", "Ginger",  "Gladys",   "Goldie",
    "Grace",   "Greta",  "Gus",     "Gwen",   "Hal",    "Hanna",   "Harold",  "Harriet", "Harvey",   "Hattie",
    "Hazel",   "Heidi",  "Henry",   "Herbie", "Hilda",  "Holly",   "Hugo",    "Ida",     "Igor",     "Inga",
    "Iris",    "Isla",   "Ivan",    "Ivy",    "Jack",   "Jasper",  "Jenny",   "Jess",    "Joan",     "Josie",
    "Joy",     "Judy",   "Jules",   "June",   "Kit",    "Lara",    "Lars",    "Leo",     "Lena",     "Leonard",
    "Lester",  "Lily",   "Linus",   "Lotte",  "Louie",  "Louise",  "Lucy",    "Lulu",    "Mabel",    "Maggie",
    "Maisie",  "Marcel", "Margot",  "Marla",  "Martha", "Matilda", "Maude",   "Max",     "May",      "Mia",
    "Mick",    "Millie", "Milo",    "Mimi",   "Minnie", "Molly",   "Monty",   "Morris",  "Myrtle",   "Nell",
    "Nina",    "Noah",   "Nora",    "Norman", "Odette", "Olive",   "Oliver",  "Ollie",   "Oscar",    "Otis",
    "Otto",    "Pansy",  "Pearl",   "Peggy",  "Penny",  "Percy",   "Petra",   "Phoebe",  "Piper",    "Polly",
    "Poppy",   "Ralph",  "Remy",    "Rita",   "Robin",  "Rory",    "Rosie",   "Roy",     "Ruby",     "Rufus",
    "Ruth",    "Sadie",  "Sally",   "Sam",    "Selma",  "Sid",     "Stella",  "Theo",    "Tilly",    "Walter"};
// Whoever adds or removes a name has to change this number too, or the build stops.
static_assert(std::size(randomNames) == 200);

// The highest number that can be drawn. Since numbers start at 1, the pictures run from tx_icon01
// to tx_icon24.
constexpr int headCount = 24;

}  // namespace

std::string NameTools::SetRandomName() { return random.OneOf(randomNames); }
// The comparison is exact, so "Player" is returned unchanged. The result depends on the language:
// use it for the screen, and keep the original for storing and comparing.
std::string NameTools::DisplayName(const std::string& name) {
  return name == "player" ? Strings::Get(LanguageKey::RANK_PLAYER) : name;
}
int NameTools::GetHeadIDRandom() { return random.From(1).UpTo(headCount); }

int NameTools::GetHeadID() {
  constexpr Preference head{"HeadSpriteID", 1};
  // IsSet() tells a stored 1 from the default 1. Without this step, players who have no stored
  // number would share head 1 instead of getting a random one.
  if (!head.IsSet()) head.Set(GetHeadIDRandom());
  return head();
}

// Pads to two digits: 5 gives tx_icon05, 12 gives tx_icon12. The range of `id` isn't checked.
std::string NameTools::GetHeadSprite(int id) { return Format("tx_icon{0:D2}", id); }

}  // namespace play
