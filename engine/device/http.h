#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/core/routine.h"

namespace play {

class HttpTransfers;

using FormFields = std::vector<std::pair<std::string, std::string>>;
std::string EncodedForm(const FormFields& fields);  // "name=value&name=value", for a form or behind the ? of an address

struct HttpOptions {
  double timeLimit = 0;       // seconds for all of it; 0: none
  std::size_t sizeLimit = 0;  // bytes of the answer; 0: none
  std::string cookie;         // "name=value; name=value"
};

/// What was asked for.
struct HttpCall {
  std::string address;
  bool post = false;
  FormFields fields;
  HttpOptions options;
};

/// A request that is under way or done: `co_await request`, or ask it. It runs to its end also when nobody does.
class HttpRequest {
 public:
  bool done() const;                // answers arrive at the begin of a frame
  bool succeeded() const;           // an answer came, and its status is below 400
  int status() const;               // 0: no answer
  const std::string& text() const;  // what isn't UTF-8 becomes U+FFFD
  const Bytes& bytes() const;
  const std::string& error() const;  // why it failed, for the log
  float progress() const;            // 0..1

 private:
  friend class Http;
  struct State;
  std::shared_ptr<State> state_;
};
inline auto operator co_await(const HttpRequest& request) {
  return Until([request] { return request.done(); });
}

/// Asks servers. Nothing here waits: the network has its own thread. `file:` addresses read the player's folder.
class Http : public Listener {
 public:
  Http();
  ~Http() override;

  HttpRequest Get(std::string address, HttpOptions options = {});
  HttpRequest Post(std::string address, FormFields fields, HttpOptions options = {});
  /// For stories and tests: a transfer is finished before the next one goes out, so its reply arrives in the next frame
  /// however long the server took.
  bool steady = false;

  // For tests and stories: answers in place of the network. While `scripted` is set no call leaves the program,
  // and an address without an answer fails.
  struct Answer {
    int status = 200;  // 0: the connection fails
    std::string text;
    double seconds = 0;  // real time until it comes
    bool never = false;
  };
  bool scripted = false;
  /// For all addresses that begin so; of several the one set last. Sets `scripted`.
  void SetAnswer(std::string address, Answer answer);
  const std::vector<HttpCall>& calls() const { return calls_; }  // while scripted

  /// What becomes of one call to a made-up origin.
  struct Route {
    std::string address;           // where it really goes; empty: nowhere
    std::optional<Answer> answer;  // arrives in place of the real reply
    double late = 0;               // seconds of `clock.realTime` that the real reply is held back
  };
  using Router = std::function<Route(const HttpCall& call)>;
  /// Calls to this origin ("http://name.invalid") go where the router says, also while `scripted`. Requests and the
  /// log keep the made-up address.
  void Lead(std::string origin, Router router);

 private:
  HttpRequest Begin(HttpCall call);
  void BeginLed(HttpRequest::State& request);
  void BeginScripted(HttpRequest::State& request);
  void Send(HttpRequest::State& request, std::string address);
  void Deliver();

  std::unique_ptr<HttpTransfers> transfers_;
  std::vector<std::shared_ptr<HttpRequest::State>> waiting_;  // not done yet
  int lastNumber_ = 0;
  std::string ledOrigin_;
  Router router_;
  std::vector<std::pair<std::string, Answer>> answers_;
  std::vector<HttpCall> calls_;
};

inline Global<Http> http;

}  // namespace play
