#pragma once

#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/device/http.h"

namespace play {

struct HttpReply {
  int status = 0;  // 0: no reply came
  Bytes bytes;
  std::string error;  // empty if the request succeeded
};

/// Runs requests on the real network, on a thread of its own.
class HttpTransfers {
 public:
  HttpTransfers();
  ~HttpTransfers();  // cancels the running requests

  using Progress = std::shared_ptr<std::atomic<float>>;
  void Begin(int id, const HttpCall& call, Progress progress);
  struct Finished {
    int id;
    HttpReply reply;
  };
  std::vector<Finished> TakeFinished();
  void WaitFor(int id);  // until TakeFinished() will return it

 private:
  class Transfer;
  void Work();

  void* multi_;                                     // curl's handle for all running transfers
  std::vector<std::unique_ptr<Transfer>> running_;  // only the thread uses it
  std::mutex mutex_;                                // guards `waiting_` and `finished_`
  std::vector<std::unique_ptr<Transfer>> waiting_;  // to be started by the thread
  std::vector<Finished> finished_;
  std::condition_variable oneFinished_;
  std::atomic<bool> ending_ = false;
  std::thread thread_;  // declared last, because it uses the members above
};

}  // namespace play
