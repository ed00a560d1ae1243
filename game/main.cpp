/*
 * Reads the options, sets up the program, and then either previews layouts or loads a scene and
 * runs the game. A standard exception on the way is printed to stderr and ends the process with
 * code 1.
 */
#include <cstdio>

#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/device/options.h"
#include "engine/program.h"
#include "engine/sound/sound_system.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/data/characters.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/achievements.h"
#include "standins/stand_ins.h"

int main(int count, char** arguments) {
  try {
    const play::Options options = play::ReadOptions({arguments, static_cast<std::size_t>(count)});
    play::Program program(options, [&] {
      play::RequireReadableSaves();
      play::ConnectStandIns(!options.story.empty());
    });
    if (!options.layout.empty()) {
      play::Characters::LoadFile();  // some layouts show the profile, which can't be opened without these tables
      play::Achievements::LoadFile();
      return play::ShowLayouts(program, options);
    }
    // Recording takes precedence: with a sound file, the device stays closed even if the game is
    // on screen.
    if (!options.sound.empty()) play::soundSystem->RecordTo(options.sound, program.restarted());
    else if (!options.offscreen) play::soundSystem->OpenDevice();
    // Without a scene in the options, the game starts at FirstScene(). If loading fails, Run() is
    // never reached.
    if (!play::LoadSceneNow(options.scene.empty() ? play::FirstScene() : options.scene)) return 1;
    return program.Run();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
