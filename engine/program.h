#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/device/options.h"
#include "engine/stories/drive.h"

namespace play {

/// The running program: what the options ask for, the story if there is one, and the loop.
class Program {
 public:
  /// Opens the device; `connect` plugs in the world outside, such as the SDK, once the player's folder is open. It may
  /// begin with a look at the saves and throw DiskError: like a folder that another game uses, that is
  /// `files->trouble`. Throws std::runtime_error with a sentence for people.
  Program(const Options& options, const std::function<void()>& connect);
  ~Program();

  /// From the first scene to the end; returns the program's status.
  int Run();
  bool restarted() const { return restarted_; }  // by a story that goes on

 private:
  void ChooseFolder();
  void OpenFolder(const std::function<void()>& connect);
  void SetClocks();
  bool StepStory();  // false: it has failed
  double WaitForTurn();
  [[noreturn]] void Restart();

  Options options_;
  std::unique_ptr<Drive> story_;  // none, or no longer: a person plays
  bool restarted_ = false;
  bool ownFolder_ = false;   // made for this story and gone with it
  std::string spareFolder_;  // in place of one that can't be used
};

}  // namespace play
