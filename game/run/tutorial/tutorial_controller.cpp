/*
 * Reads and writes the tutorial step in the profile for the templates in the header, and supplies
 * the step names for their log lines. The names also decide which steps are valid there.
 */
#include "game/run/tutorial/tutorial_controller.h"

#include <algorithm>
#include <array>

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/profile/player_info.h"

namespace play {

namespace {

// The step is the index, so the order must match the numbers in TutorialStep.
constexpr std::array<std::string_view, TutorialStep::AfterLookOverTheRankPop + 1> names{
    "Begin = 0",
    "EndTutorial = 1",
    "AfterUnlockCharacterSkin = 2",
    "AfterShopClick = 3",
    "FirstTaskComplete = 4",
    "AfterLookOverTheTaskScreen = 5",
    "AfterLookOverTheRankPop = 6"};

}  // namespace

std::string_view TutorialController::GetDicValue(int step) {
  // Steps outside 0 to 6, such as the old 8 to 13, give an empty name, and GoToTutorialStep then
  // refuses to move there.
  return step >= 0 && step < static_cast<int>(names.size()) ? names[static_cast<std::size_t>(step)]
                                                            : std::string_view();
}

bool TutorialController::IsOneOf(std::initializer_list<int> steps) {
  return std::ranges::find(steps, PlayerInfo::Instance().tutorialStep()) != steps.end();
}
void TutorialController::Set(int step) { PlayerInfo::Instance().tutorialStep.Set(step); }

void TutorialController::LogMove(int now, int after) {
  LogInfo(Format("The introduction goes on from '{0}' to '{1}'.", GetDicValue(now), GetDicValue(after)));
}
void TutorialController::LogAction(int step) { LogInfo(Format("The introduction acts at '{0}'.", GetDicValue(step))); }

}  // namespace play
