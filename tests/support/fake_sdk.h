#pragma once

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/device/sdk.h"
#include "standins/sdk/desktop_sdk.h"

namespace play {

/// Every video counts as watched and every product as paid for at once. The player signs in as Robin.
class FakeSdk : public Sdk {
 public:
  bool Open() override { return true; }
  bool IsOpen() const override { return true; }

  Value Call(std::string_view method, std::span<const Value> arguments) override {
    // The server's stand-in expects this encoding.
    if (method == "encodeParams") return EncodeAsDesktopSdk(std::get<std::string>(arguments[0]));
    if (method == "getConfig") return "1";

    if (method == "hasRewardAd") return true;
    if (method == "showRewardAd") Send("onReceiveReward", Format("0|{0}|custom", ToString(arguments[0])));

    if (method == "buy") {
      const std::string purchase = ToString(clock.utc().ticks());  // a new id each time
      Send("onPurchase", Format("0|{0}|{1}", ToString(arguments[0]), purchase));
      return true;
    }

    if (method == "login") {
      signedIn_ = true;
      Send("onReceiveLoginResult", "0");
    }
    if (method == "isLogin") return signedIn_;
    if (method == "me") return R"({"id": "100", "name": "Robin", "picture": ""})";
    return {};  // the game does what it would do without an SDK
  }

 private:
  bool signedIn_ = false;
};

}  // namespace play
