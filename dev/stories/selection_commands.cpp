/*
 * Gives the player a character, or moves a carousel to a named character or board. An unknown
 * character is reported while the words are read, but a missing row only when the effect runs,
 * because it depends on the carousels that exist then.
 */
#include "engine/core/object.h"
#include "engine/stories/story_player.h"
#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/selection/model_carousel.h"
#include "game/ui/widgets/lists/overlay_index.h"

// Commands that give the player a character without a purchase, and scroll directly to a character or board.

namespace play {

namespace {

const StoryCommand own("own", [](Words& words) -> StoryCommand::Effect {
  const std::string name = words.Text("the NAME of a character");
  const std::optional<CharacterType> type = FromName<CharacterType>(name);
  if (!type) throw StoryError("there is no character " + name);
  // Hands over as many symbols as the character's whole price in one go.
  return {StoryCommand::Once(
      [type] { PlayerInfo::Instance().CollectSymbol(*type, Characters::characterData().at(*type).Price); })};
});

const StoryCommand center("center", [](Words& words) -> StoryCommand::Effect {
  const std::string name = words.Text("the NAME of a character or board");
  return {StoryCommand::Once([name] {
    // Cell names carry three characters before the real name, which substr(3) drops. The first
    // match returns from the whole effect, so the error below is reached only if no carousel has
    // the name.
    for (ModelCarousel* carousel : FindAll<ModelCarousel>())
      for (int i = 0; i < carousel->count(); ++i)
        if (carousel->cell(i).object().name.substr(3) == name) return carousel->CenterOn(i);
    throw StoryError("no row on the screen has " + name);
  })};
});

}  // namespace

}  // namespace play
