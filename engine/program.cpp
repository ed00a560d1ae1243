/*
 * Brings the engine up in order, runs the main loop and cleans up. The constructor sets clocks and
 * content before it chooses the data folder, because that choice reads the game's settings, and
 * opens the window last. Run() then alternates a step of the story with a frame of the
 * application. A story's restart replaces the process through execv, and hands its state to the
 * next constructor in an environment variable.
 */
#include "engine/program.h"

#include <SDL.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/content/assets.h"
#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/error_watch.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/disk.h"
#include "engine/device/disk_worker.h"
#include "engine/device/files.h"
#include "engine/device/frame_pacer.h"
#include "engine/device/http.h"
#include "engine/device/image.h"
#include "engine/device/preferences.h"
#include "engine/device/system_info.h"
#include "engine/device/window.h"

namespace play {

namespace {

/// When a story restarts the program, this environment variable passes five values to the new process: the index of the
/// next command, the time, the time zone, "own" if the folder was made for this story, and the folder.
constexpr const char* restartVariable = "PLAY_RESTART";

// An empty result means an ordinary start. The variable is removed once its text has been split,
// so that child processes don't take themselves for restarted ones.
std::vector<std::string> TakeRestartValues() {
  const char* value = std::getenv(restartVariable);
  if (!value) return {};
  std::vector<std::string> values = Split(value, '|');
  unsetenv(restartVariable);
  return values;
}

std::string MakeTemporaryFolder() {
  std::string folder = (std::filesystem::temp_directory_path() / "play-XXXXXX").string();
  // mkdtemp replaces the six X's in place, so afterwards `folder` holds the name of the folder it
  // made.
  if (!mkdtemp(folder.data()))
    throw std::runtime_error("No folder can be made in " + folder + "; name one with --data DIR.");
  return folder;
}

}  // namespace

Program::Program(const Options& options, const std::function<void()>& connect) : options_(options) {
  if (options.story.empty()) DiscardInfoLines();
  else story_ = std::make_unique<StoryPlayer>(options.story);
  const std::vector<std::string> restart = TakeRestartValues();

  if (!restart.empty()) {
    restarted_ = true;
    // These values win over the command line, which the new process gets again unchanged. With
    // "7|T|Z|own|/tmp/play-a1B2c3", the clock goes on at T in zone Z, the folder is kept and
    // deleted at the end, and the story resumes at command 7.
    options_.clock = ZonedTime{DateTime::FromTicks(std::stoll(restart.at(1))), Duration{std::stoll(restart.at(2))}};
    deletesFolder_ = restart.at(3) == "own";
    options_.data = restart.at(4);
  }

  if (!options_.clock) FollowSystemClock();
  *application;  // made now, so that each frame handles pause and focus before HTTP replies are delivered
  random.Seed(options.seed);
  SetClocks();
  if (!options.content.empty()) SetContentFolder(options.content);
  if (!std::filesystem::exists(std::filesystem::path(ContentFolder()) / "settings.json"))
    throw std::runtime_error("There is no settings.json in " + ContentFolder() +
                             "; --content names a folder like the project's content/.");
  SetSynchronousLoading(story_ != nullptr);
  // StepStory() takes these settings back when the story hands over.
  http->synchronous = diskWorker->synchronous = story_ != nullptr;
  if (story_) systemInfo->language = "en";  // whatever the machine's language is; a story can set another
  ChooseFolder();
  OpenFolder(connect);
  if (options.offscreen) window->OpenOffscreen(options.size);
  else window->Open(Setting("name"), options.size);

  if (story_ && restart.empty()) story_->Prepare();
  else if (story_) story_->PrepareAfterRestart(std::stoul(restart.at(0)));
}

Program::~Program() {
  GlobalBase::ResetAll();  // stops the worker threads
  // With an error code, remove_all reports a failure without throwing; an exception that left the
  // destructor would end the program.
  std::error_code ignored;
  if (deletesFolder_) std::filesystem::remove_all(options_.data, ignored);
  if (!temporaryFolder_.empty()) std::filesystem::remove_all(temporaryFolder_, ignored);
}

// A folder that is already set, by an option or by a restart, stays as it is and isn't deleted
// unless the restart said "own".
void Program::ChooseFolder() {
  if (options_.data.empty() && story_) {
    options_.data = MakeTemporaryFolder();
    deletesFolder_ = true;
  } else if (options_.data.empty()) {
    // SDL would treat an empty XDG_DATA_HOME as the root folder.
    if (const char* home = std::getenv("XDG_DATA_HOME"); home && !*home) unsetenv("XDG_DATA_HOME");
    const std::string& name = Setting("name");  // without one, SDL returns the folder that all programs share
    // SDL allocates this string for the caller, hence SDL_free as the deleter.
    const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath(nullptr, name.c_str()), SDL_free);
    if (!folder || name.empty())
      throw std::runtime_error("There is no folder for the player's data; name one with --data DIR.");
    options_.data = folder.get();
  }
}

// Both kinds of failure lead to the temporary folder. An error in the second attempt isn't caught
// here, so it leaves the constructor.
void Program::OpenFolder(const std::function<void()>& connect) {
  Files::Trouble trouble;
  try {
    files->Open(options_.data);
    preferences->Open();
    return connect();
  } catch (const FolderInUse& error) {
    LogError(error.what());
    trouble.inUse = true;
  } catch (const DiskError& error) {
    LogError(std::string("The game can't start, because this can't be read: ") + error.what());
    trouble.file = error.path;
  }
  // From here on, nothing may be written into the player's own folder.
  temporaryFolder_ = MakeTemporaryFolder();
  // A missing preferences file only sets this code, and the start goes on without a copy.
  std::error_code ignored;
  // The preferences contain the player's language.
  std::filesystem::copy_file(std::filesystem::path(options_.data) / "preferences",
                             std::filesystem::path(temporaryFolder_) / "preferences", ignored);
  files->Open(temporaryFolder_);
  files->trouble = trouble;
  preferences->Open();
  connect();
}

// An option can set the time without a zone; the machine's zone then stays.
void Program::SetClocks() {
  clock.zone = SystemZone();
  clock.SetUtc(options_.clock ? options_.clock->utc : SystemUtc());
  if (options_.clock && options_.clock->zone) clock.zone = *options_.clock->zone;
}

// The story steps before the frame advances, so its commands take effect in that frame. After a
// failure the loop ends without another step, but preferences are still saved and the exit status
// is 1.
int Program::Run() {
  application->Launched();
  bool succeeded = true;
  while (succeeded && !application->over()) {
    succeeded = StepStory();
    if (succeeded) application->Advance(WaitForNextFrame());
  }
  UnloadAllScenes();
  succeeded = succeeded && StepStory();  // reports errors that the game logged while it ended
  preferences->Save();
  PrintErrorCounts();
  return succeeded ? 0 : 1;
}

bool Program::StepStory() {
  if (!story_) return true;
  try {
    switch (story_->Step()) {
      case StoryPlayer::State::Playing:
        // The call after the main loop can get here too: a game that quits while its story still
        // has commands makes the story fail.
        if (application->over()) throw StoryError(options_.story + ": the game has ended before the story");
        break;
      case StoryPlayer::State::Ended: application->Quit(); break;
      // Restart() never returns, so this case doesn't run into the next.
      case StoryPlayer::State::Restarts: Restart();
      case StoryPlayer::State::HandedOver:
        // Without a story, StepStory() returns at once and WaitForNextFrame() returns the pacer's
        // own time.
        story_.reset();
        SetSynchronousLoading(false);
        http->synchronous = diskWorker->synchronous = false;
        break;
    }
    return true;
  } catch (const StoryError& error) {
    std::fprintf(stderr, "%s\n", error.what());
    // The story's error is already printed, so a failed capture adds its message without replacing
    // it.
    try {
      SavePng(window->Capture(), "failed.png");
    } catch (const std::exception& captureError) {
      std::fprintf(stderr, "%s\n", captureError.what());
    }
    return false;
  }
}

double Program::WaitForNextFrame() {
  // Set anew each frame, because the factor below would otherwise pile up: at 120 frames a second
  // it is 0.5, and would halve the speed again each time.
  framePacer->speed = options_.speed;
  if (!story_) return framePacer->Wait();
  framePacer->speed *= 60.0 / framePacer->framesPerSecond;  // a story always has 60 frames a second
  framePacer->Wait();
  return 1.0 / 60;
}

// execv runs no destructors, so whatever must not outlive this process is cleaned up here by hand.
// The folder in options_.data stays, for the new process to use.
void Program::Restart() {
  std::error_code ignored;
  if (!temporaryFolder_.empty()) std::filesystem::remove_all(temporaryFolder_, ignored);
  const std::string values = Format("{0}|{1}|{2}|{3}|{4}", story_->nextCommand(), clock.deviceUtc().ticks(),
                                    clock.zone.ticks, deletesFolder_ ? "own" : "given", options_.data);
  setenv(restartVariable, values.c_str(), 1);
  std::ifstream commandLine("/proc/self/cmdline", std::ios::binary);
  // /proc/self/cmdline ends each argument with a zero byte, which serves as the separator.
  std::vector<std::string> arguments;
  for (std::string argument; std::getline(commandLine, argument, '\0');) arguments.push_back(argument);
  // Collected only once all strings are in place: a growing vector moves its strings, and pointers
  // taken earlier could dangle. execv needs the null at the end.
  std::vector<char*> pointers;
  for (std::string& argument : arguments) pointers.push_back(argument.data());
  pointers.push_back(nullptr);
  // execv discards the buffers of stdio, so unwritten output would be lost.
  std::fflush(nullptr);
  // Starts at 3 to keep standard input, output and error open. The flag closes the others only
  // when execv succeeds.
  close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);  // so that the new process inherits neither the display nor open files
  execv("/proc/self/exe", pointers.data());
  // Reached only if execv has failed.
  std::perror("The program can't be started again");
  std::exit(1);
}

}  // namespace play
