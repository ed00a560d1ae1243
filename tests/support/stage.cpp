/*
 * Gives a test a world of its own and steps it by hand. The constructor resets the globals, the
 * clock and the random numbers, installs the scripted SDK, and then opens the new folder and
 * launches the application. Frames, Seconds and Play all advance time through Frame, and the
 * destructor resets the globals again and deletes the folder.
 */
#include "tests/support/stage.h"

#include <cmath>
#include <cstdlib>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/device/application.h"
#include "engine/device/disk_worker.h"
#include "engine/device/files.h"
#include "engine/stories/story_player.h"
#include "standins/sdk/desktop_sdk.h"
#include "standins/server/local_server.h"
#include "tests/support/logged_errors.h"

namespace play {

namespace {

std::filesystem::path MakeFolder() {
  std::string name = (std::filesystem::temp_directory_path() / "play-test-XXXXXX").string();
  // `mkdtemp` replaces the six X in place, so `name` then holds the path of the real folder.
  if (!mkdtemp(name.data())) throw std::runtime_error("No folder can be made for the test: " + name);
  return name;
}

Stage::ScriptedSdk& FreshSdk() {
  GlobalBase::ResetAll();
  clock = {};
  clock.SetUtc(DateTime(2030, 1, 2, 12));
  random.Seed(1);
  *application;  // before anything else adds handlers to the frame
  auto made = std::make_unique<Stage::ScriptedSdk>();
  // The object doesn't move with its pointer, so this stays valid while the SDK is installed.
  Stage::ScriptedSdk& sdk = *made;
  SetSdk(std::move(made));
  return sdk;
}

}  // namespace

Stage::Stage() : sdk(FreshSdk()), folder(MakeFolder()) {
  files->Open(folder.string());
  http->scripted = true;
  diskWorker->synchronous = true;
  SetSynchronousLoading(true);  // otherwise results would depend on how fast files are read
  application->Launched();
}

Stage::~Stage() {
  UnloadAllScenes();
  GlobalBase::ResetAll();
  // With an error code, `remove_all` reports a failure here instead of throwing out of the
  // destructor.
  std::error_code ignored;
  std::filesystem::remove_all(folder, ignored);
}

void Stage::Frame(double seconds) { application->Advance(seconds); }
void Stage::Frames(int count) {
  for (int i = 0; i < count; ++i) Frame(1.0 / 60);
}
// Rounded to whole frames: 0.5 s gives 30, and 0.008 s gives none.
void Stage::Seconds(double seconds) { Frames(static_cast<int>(std::lround(seconds * 60))); }

std::string Stage::Play(std::string_view story) {
  try {
    // Only errors logged from here on are passed to AcceptErrors, and none if the story throws.
    const std::size_t logged = LogLines().size();
    StoryPlayer player("story", story);
    player.Prepare();
    while (player.Step() == StoryPlayer::State::Playing) Frames(1);
    for (std::size_t i = logged; i < LogLines().size(); ++i)  // the story has expected them, or it would have failed
      if (LogLines()[i].level == LogLevel::Error) AcceptErrors(LogLines()[i].text);
    return {};
  } catch (const StoryError& error) {
    return error.what();
  }
}

bool Stage::Logged(std::string_view text) const {
  AcceptErrors(text);
  for (const LogLine& line : LogLines())
    if (line.text.find(text) != std::string::npos) return true;
  return false;
}
int Stage::Errors() const {
  AcceptErrors();
  int count = 0;
  for (const LogLine& line : LogLines()) count += line.level == LogLevel::Error;
  return count;
}

Sdk::Value Stage::ScriptedSdk::Call(std::string_view method, std::span<const Value> arguments) {
  std::string call(method);
  for (const Value& argument : arguments) call += ' ' + ToString(argument);
  calls.push_back(call);
  // The whole call comes first, so an answer for "getConfig 1" wins over one for "getConfig",
  // which serves the other arguments.
  for (const std::string_view known : {std::string_view(call), method})
    if (const auto answer = answers.find(known); answer != answers.end()) return answer->second;
  if (method == "encodeParams" && LocalServerRuns()) return EncodeAsDesktopSdk(std::get<std::string>(arguments[0]));
  return {};
}

}  // namespace play
