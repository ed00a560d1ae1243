#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/core/global.h"

namespace play {

/// Does one thing at a time beside the game, so that no frame waits for a slow disk.
class DiskWorker {
 public:
  ~DiskWorker();  // finishes

  /// Begins when what was begun before is done, and waits for that. `work` must not throw, nor touch what the game may
  /// change meanwhile.
  void Do(std::function<void()> work);
  bool busy();
  void Finish();  // returns when all is done

  /// For tests and stories: everything is done at once, so that each game has the same frames.
  bool steady = false;

 private:
  void Work();

  std::mutex mutex_;
  std::condition_variable changed_;
  std::function<void()> work_;  // none: nothing to do
  bool ends_ = false;
  std::thread thread_;  // begins with the first work
};

inline Global<DiskWorker> diskWorker;

}  // namespace play
