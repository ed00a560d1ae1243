#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/text.h"
#include "engine/device/http.h"
#include "game/net/hosts.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "tests/game/profile/player.h"

namespace play {

/// A player whose requests get the answers that the test sets. The SDK leaves "ciphertext" readable, without encoding.
struct ServerStage : PlayerStage {
  struct PlainSdk : Sdk {
    bool Open() override { return true; }
    bool IsOpen() const override { return true; }
    Value Call(std::string_view method, std::span<const Value> arguments) override {
      if (method == "encodeParams") return arguments[0];
      if (method == "getConfig") return "config" + ToString(arguments[0]);
      if (method == "isLogin") return true;
      if (method == "me") return R"({"id":100,"name":"Robin","picture":""})";
      if (method == "friends") return R"([{"id":"101","name":"Alva"},7,{"id":102},{"id":"103"}])";
      return {};
    }
  };
  ServerStage() { SetSdk(std::make_unique<PlainSdk>()); }

  static void Answer(std::string_view path, std::string text, double seconds = 0) {
    http->SetAnswer(Hosts::placeholderOrigin + std::string(path), {.text = std::move(text), .seconds = seconds});
  }
  static void Fail(std::string_view path) {
    http->SetAnswer(Hosts::placeholderOrigin + std::string(path), {.status = 500, .text = ""});
  }

  /// Logs in as the guest "u42" at 1700000000, on a server that has no data yet and accepts everything.
  void LogIn() {
    Answer("/index/gettime", "1700000000");
    Answer("/Gameuser/myid", R"({"status":1,"data":"u42"})");
    Answer("/Gameappdata/", R"({"status":1,"data":{"u42":false}})");
    ServeTimeUpdate::Instance();
    Frames(2);
    SecondManager::Instance().RequestGuestUserID();
    Frames(20);
  }

  /// The call as "/path a=1&b=2".
  static std::string Written(const HttpCall& call) {
    std::vector<std::string> fields;
    for (const auto& [name, value] : call.fields) fields.push_back(name + "=" + value);
    return call.url.substr(std::string_view(Hosts::placeholderOrigin).size()) + " " + Join(fields, "&");
  }
  static std::string Last() { return Written(http->calls().back()); }
  static std::vector<std::string> Sent(std::string_view path) {
    std::vector<std::string> sent;
    for (const HttpCall& call : http->calls())
      if (call.url.ends_with(path)) sent.push_back(Written(call));
    return sent;
  }
};

}  // namespace play
