#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/device/options.h"
#include "engine/stories/story_player.h"

namespace play {

/// The running program. It does what the options say, plays the story if there is one, and runs the main loop.
class Program {
 public:
  /// Opens the player's folder, calls `connect`, and then opens the window. `connect` links the game to the SDK and the
  /// server; it may throw DiskError if a save can't be read. In that case, or if another game uses the folder, the
  /// program sets `files->trouble` and works in a temporary folder, for which it calls `connect` again.
  /// Throws std::runtime_error with a message for the player.
  Program(const Options& options, const std::function<void()>& connect);
  ~Program();

  /// Runs the main loop until the program ends. Call it once the first scene is loaded. Returns the exit status.
  int Run();
  bool restarted() const { return restarted_; }  // a story's `restart` has started this process

 private:
  void ChooseFolder();
  void OpenFolder(const std::function<void()>& connect);
  void SetClocks();
  bool StepStory();           // returns false if the story has failed
  double WaitForNextFrame();  // returns the length of the frame in seconds
  [[noreturn]] void Restart();

  Options options_;
  std::unique_ptr<StoryPlayer> story_;  // null while a person plays
  bool restarted_ = false;
  bool deletesFolder_ = false;   // the folder was made for this story, and is deleted at the end
  std::string temporaryFolder_;  // replaces the player's folder if that can't be used; empty otherwise
};

}  // namespace play
