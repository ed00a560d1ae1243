#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "standins/server/web_server.h"

namespace play::standin {

/// Stands in for all servers that the game talks to: time, country, users, rankings, seasons, mail and pictures. It
/// runs on its own threads, so it uses no `Global`, and neither the game's `clock` nor `random`.
class GameServer {
 public:
  struct Setup {
    std::string databaseFile;  // opened at the first request, when the tables are also read
    std::string tokenWord;     // a secret part of each request's token; the setting of the same name
    std::string origin;        // for the URLs of pictures; empty: `address()`
  };
  explicit GameServer(Setup setup);  // throws std::runtime_error
  ~GameServer();

  const std::string& address() const { return web_.address(); }
  /// A request to this prefix and a path gets the last reply to that path again, and isn't carried out.
  static constexpr const char* replayPrefix = "/again";
  /// The server has no clock of its own: its time changes only with this call.
  void SetTime(std::int64_t unixSeconds) { now_ = unixSeconds; }

  /// Whether `path` is `end`, or ends with "/" and `end`. A "/" at the end of either one is ignored.
  static bool PathEndsWith(std::string_view path, std::string_view end);
  static bool HasPathEndingWith(std::string_view end);

 private:
  WebServer::Reply Answer(const WebServer::Call& call);
  WebServer::Reply HandleCall(const WebServer::Call& call);
  WebServer::Reply AnswerGet(const std::string& path);
  WebServer::Reply AnswerPost(const WebServer::Call& call);

  struct State;
  State& state();

  const Setup setup_;
  std::atomic<std::int64_t> now_ = 0;
  std::unique_ptr<State> state_;                         // only the server's thread uses this and the next one
  std::map<std::string, WebServer::Reply> lastReplies_;  // by path
  WebServer web_;                                        // declared last, because its thread uses the members above
};

}  // namespace play::standin
