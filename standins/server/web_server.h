#pragma once

#include <functional>
#include <future>
#include <memory>
#include <string>

#include "standins/server/form.h"

namespace httplib {
class Server;
}

namespace play::standin {

/// An HTTP server on a free port of the loopback address. It answers one request at a time, on a thread of its own.
class WebServer {
 public:
  /// A request.
  struct Call {
    bool post = false;  // true: POST; false: GET
    std::string path;
    Form::Fields fields;
  };
  struct Reply {
    int status = 200;
    std::string body;
    bool picture = false;  // true: PNG; false: JSON
  };

  explicit WebServer(std::function<Reply(const Call& call)> answer);  // throws std::runtime_error
  ~WebServer();

  const std::string& address() const { return address_; }  // "http://127.0.0.1:40123"

 private:
  std::unique_ptr<httplib::Server> server_;
  std::string address_;
  std::future<void> listening_;
};

}  // namespace play::standin
