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
std::string UrlEncode(const FormFields& fields);  // "name=value&name=value": a form, or a URL's query

struct HttpOptions {
  double timeLimit = 0;       // seconds for the whole request; 0: no limit
  std::size_t sizeLimit = 0;  // the largest reply, in bytes; 0: no limit
  std::string cookie;         // "name=value; name=value"
};

/// A request as the caller made it.
struct HttpCall {
  std::string url;
  bool post = false;
  FormFields fields;
  HttpOptions options;
};

/// A request that is running or done. `co_await request` waits for its end. It continues even if nobody waits for it.
class HttpRequest {
 public:
  bool done() const;                // replies arrive at the beginning of a frame
  bool succeeded() const;           // a reply came, and its status is below 400
  int status() const;               // 0: no reply
  const std::string& text() const;  // bytes that aren't UTF-8 become U+FFFD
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

/// Sends requests to servers. The network has a thread of its own, so no call blocks the game. A `file:` URL reads a
/// file in the player's folder.
class Http : public RefTarget {
 public:
  Http();
  ~Http() override;

  HttpRequest Get(std::string url, HttpOptions options = {});
  HttpRequest Post(std::string url, FormFields fields, HttpOptions options = {});
  /// For stories and tests: Get and Post wait for the reply, so that it always arrives in the next frame, however long
  /// the server takes.
  bool synchronous = false;

  // For tests and stories: SetAnswer() replaces the network. While `scripted` is true, no request leaves the program,
  // and a request fails if no answer is set for its URL.
  struct Answer {
    int status = 200;  // 0: the connection fails
    std::string text;
    double seconds = 0;         // real time until the answer arrives
    bool neverArrives = false;  // the request then runs until its time limit, if it has one
  };
  bool scripted = false;
  /// Sets the answer for all URLs that begin with `url`. If several match, the last one counts. Also sets
  /// `scripted`.
  void SetAnswer(std::string url, Answer answer);
  const std::vector<HttpCall>& calls() const { return calls_; }  // the requests that were made while `scripted`

  /// What happens to a request to a made-up origin.
  struct Route {
    std::string url;               // where the request really goes; empty: nowhere
    std::optional<Answer> answer;  // replaces the real reply
    double delay = 0;              // the real reply arrives no earlier than this many seconds after the request
  };
  using Router = std::function<Route(const HttpCall& call)>;
  /// Requests to this origin, such as "http://name.invalid", go wherever the router sends them, even while `scripted`.
  /// The log still shows the made-up URL.
  void Redirect(std::string origin, Router router);

 private:
  HttpRequest Begin(HttpCall call);
  void BeginRedirected(HttpRequest::State& request);
  void BeginScripted(HttpRequest::State& request);
  void Send(HttpRequest::State& request, std::string url);
  void Deliver();

  std::unique_ptr<HttpTransfers> transfers_;
  std::vector<std::shared_ptr<HttpRequest::State>> unfinished_;
  int lastTransferId_ = 0;
  std::string redirectedOrigin_;
  Router router_;
  std::vector<std::pair<std::string, Answer>> answers_;
  std::vector<HttpCall> calls_;
};

inline Global<Http> http;

}  // namespace play
