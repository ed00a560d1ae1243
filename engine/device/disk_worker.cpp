/*
 * Hands jobs to a thread through work_, which stays filled from Start until the job has finished.
 * One condition variable serves both sides: it wakes the worker for a job or the end, and the
 * callers that wait for it.
 */
#include "engine/device/disk_worker.h"

#include <utility>

namespace play {

DiskWorker::~DiskWorker() {
  if (!thread_.joinable()) return;
  WaitUntilDone();
  {
    const std::lock_guard lock(mutex_);
    ending_ = true;
  }
  changed_.notify_all();
  thread_.join();
}

void DiskWorker::Start(std::function<void()> work) {
  if (synchronous) return work();
  WaitUntilDone();
  {
    const std::lock_guard lock(mutex_);
    work_ = std::move(work);
  }
  changed_.notify_all();
  if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
}

bool DiskWorker::busy() {
  const std::lock_guard lock(mutex_);
  return work_ != nullptr;
}

void DiskWorker::WaitUntilDone() {
  std::unique_lock lock(mutex_);
  changed_.wait(lock, [this] { return !work_; });
}

void DiskWorker::Work() {
  std::unique_lock lock(mutex_);
  while (true) {
    // The condition is tested before sleeping, so a job stored before the thread began isn't
    // missed.
    changed_.wait(lock, [this] { return work_ || ending_; });
    if (!work_) return;
    lock.unlock();
    work_();  // needs no lock: nobody changes work_ until it is done
    lock.lock();
    work_ = nullptr;
    changed_.notify_all();
  }
}

}  // namespace play
