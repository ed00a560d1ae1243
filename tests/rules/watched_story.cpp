#include "tests/rules/watched_story.h"

#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/options.h"
#include "engine/device/window.h"
#include "engine/program.h"
#include "game/profile/save_together.h"
#include "standins/stand_ins.h"
#include "tests/rules/rule_checker.h"

namespace play {

int PlayWatchedStory(std::span<char* const> arguments) {
  try {
    const Options options = ReadOptions(arguments);
    Program program(options, [] {
      RequireReadableSaves();
      ConnectStandIns(true);
    });
    int pictures = 0;
    // Declared after the program and the counter, so it is destroyed before both and its callback
    // never outlives what it uses.
    const RuleChecker checker([&](const Rule& rule, const std::string& what) {
      const std::string picture = Format("broken{0}.png", pictures++);
      LogWarning(Format("a rule is broken: {0}: {1} ({2})", {rule.description, what, picture}));
      SavePng(window->Capture(), picture);
    });
    // A scene that can't be loaded gives status 1, as an exception does below.
    return LoadSceneNow(options.scene.empty() ? FirstScene() : options.scene) ? program.Run() : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

}  // namespace play
