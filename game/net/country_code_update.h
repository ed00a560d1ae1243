#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/net/back_off.h"
#include "game/net/reply.h"

namespace play {

/// Asks a server which country the device is in, and repeats the request until it gets an answer.
class CountryCodeUpdate : public Component {
 public:
  COMPONENT(CountryCodeUpdate)
  static CountryCodeUpdate& Instance();

  const std::string& Code() const { return code_; }  // such as "SE"; empty before the answer
  void RequestCountryCode();

  void Started() override { RequestCountryCode(); }
  void Step() override;

 private:
  void OnCountryCode(const ReplyText& text);

  std::string code_;
  BackOff backOff_{60};
  bool requestPending_ = true;
};

}  // namespace play
