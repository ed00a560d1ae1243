#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/net/back_off.h"
#include "game/net/reply.h"

namespace play {

/// Asks in which country the device is, from its making on until it has one answer.
class CountryCodeUpdate : public Component {
 public:
  COMPONENT(CountryCodeUpdate)
  static CountryCodeUpdate& Instance();

  const std::string& Code() const { return code_; }  // "SE"; empty until then
  void RequestCountryCode();

  void Started() override { RequestCountryCode(); }
  void Step() override;

 private:
  void GetCountryCodeListener(const ReplyText& text);

  std::string code_;
  BackOff checks_{60};
  bool asking_ = true;
};

}  // namespace play
