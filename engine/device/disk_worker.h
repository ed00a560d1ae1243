#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/core/global.h"

namespace play {

/// Runs one job at a time on its own thread, so that no frame waits for a slow disk.
class DiskWorker {
 public:
  ~DiskWorker();  // finishes its job first

  /// Starts a job, after waiting for the previous one to finish. `work` must not throw, or use anything that the game
  /// may change in the meantime.
  void Start(std::function<void()> work);
  bool busy();
  void WaitUntilDone();

  /// For tests and stories: Start() runs the job before it returns, so that each replay has the same frames.
  bool synchronous = false;

 private:
  void Work();

  std::mutex mutex_;
  std::condition_variable changed_;
  std::function<void()> work_;  // empty if there is no job
  bool ending_ = false;
  std::thread thread_;  // starts with the first job
};

inline Global<DiskWorker> diskWorker;

}  // namespace play
