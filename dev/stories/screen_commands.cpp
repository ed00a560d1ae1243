/*
 * Lets a story open or close screens and popups, show a notice and switch the language. Each
 * command reads its words first and returns an effect that holds copies of them, so the interface
 * changes only when the effect runs.
 */
#include "engine/stories/story_player.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/ui/language.h"
#include "game/ui/ui_screen_controller.h"

// Commands that open or close screens and popups directly, show a notice, or change the language.

namespace play {

namespace {

const StoryCommand open("open", [](Words& words) -> StoryCommand::Effect {
  // "open popup NAME" sets this, and otherwise the next word has to be "screen". Anything else
  // throws before an effect exists.
  const bool isPopup = words.Take("popup");
  if (!isPopup && !words.Take("screen")) throw StoryError("open screen NAME, or open popup NAME");
  const std::string name = words.Text("a NAME");
  // The values are captured by copy because the effect outlives this function's locals.
  return {StoryCommand::Once([isPopup, name] {
    if (isPopup) UIScreenController::Instance().PushPopup(name);
    else UIScreenController::Instance().PushScreen(name);
  })};
});

const StoryCommand close("close", [](Words& words) -> StoryCommand::Effect {
  const std::string name = words.Text("the NAME of a popup");
  return {StoryCommand::Once([name] { UIScreenController::Instance().ClosePopupplus(name); })};
});

const StoryCommand notice("notice", [](Words& words) -> StoryCommand::Effect {
  const std::string text = words.Text("a TEXT");
  return {StoryCommand::Once([text] { UISliderInController::OnErrorMessage(text); })};
});

const StoryCommand language("language", [](Words& words) -> StoryCommand::Effect {
  const std::string name = words.Text("a LANGUAGE as in content/Text");
  return {StoryCommand::Once([name] { Language::Set(name); })};
});

}  // namespace

}  // namespace play
