#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "standins/server/web_server.h"

namespace play::standin {

/// Stands in for all servers that the game talks to: time, country, users, rankings, seasons, mail and pictures.
/// Its threads touch no `Global`, nor the game's `clock` or `random`.
class GameServer {
 public:
  struct Setup {
    std::string databaseFile;  // made at the first request, when the tables are read too
    std::string tokenWord;
    std::string origin;  // in the addresses of pictures; empty: `address()`
  };
  explicit GameServer(Setup setup);  // throws std::runtime_error
  ~GameServer();

  const std::string& address() const { return web_.address(); }
  /// Before a path: the reply that this path gave last comes once more, and nothing is carried out.
  static constexpr const char* again = "/again";
  /// It has no clock of its own: the time stands still until it is set again.
  void SetTime(std::int64_t unixSeconds) { now_ = unixSeconds; }

  /// Whether a path is `end`, or ends with "/" and `end`. A "/" behind either doesn't count.
  static bool PathEndsWith(std::string_view path, std::string_view end);
  static bool HasPathEndingWith(std::string_view end);

 private:
  WebServer::Reply Answer(const WebServer::Call& call);
  WebServer::Reply AnswerAnew(const WebServer::Call& call);
  WebServer::Reply AnswerGet(const std::string& path);
  WebServer::Reply AnswerPost(const WebServer::Call& call);

  struct State;
  State& state();

  const Setup setup_;
  std::atomic<std::int64_t> now_ = 0;
  std::unique_ptr<State> state_;                         // only the server thread's, as are
  std::map<std::string, WebServer::Reply> lastReplies_;  // by path
  WebServer web_;                                        // last: its thread uses the others
};

}  // namespace play::standin
