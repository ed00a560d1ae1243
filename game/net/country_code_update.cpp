/*
 * Asks for the device's country until a reply contains it, then stores the code, hands over to
 * ServerManager for the upload and disables itself.
 */
#include "game/net/country_code_update.h"

#include <nlohmann/json.hpp>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/the_one.h"
#include "engine/core/weak_callback.h"
#include "game/net/network_request.h"
#include "game/net/server_manager.h"

namespace play {

DEFINE(CountryCodeUpdate)

CountryCodeUpdate& CountryCodeUpdate::Instance() { return PersistentInstance<CountryCodeUpdate>(); }

void CountryCodeUpdate::RequestCountryCode() {
  requestPending_ = true;
  NetworkRequest::Request(RequestCommand::GetCountryCode, {}, WeakCallback(this, &CountryCodeUpdate::OnCountryCode));
}

void CountryCodeUpdate::OnCountryCode(const ReplyText& text) {
  LogInfo("GetCountryCodeListener:" + text.value_or(""));
  // Cleared for unusable replies too, so that the end of the next wait sends a new request.
  requestPending_ = false;
  const Json reply = JsonOrNull(text.value_or(""));
  const Json* code = Member(reply, "countryCode");
  if (!code || !code->is_string()) {
    if (text) LogMissing("/json/", "text", "countryCode");
    return;
  }
  code_ = String(*code);
  ServerManager::Instance().UploadCountryCodeWhenOutofExpire();
  SetEnabled(false);
}

void CountryCodeUpdate::Step() {
  if (backOff_.NetworkIsBack()) return RequestCountryCode();
  // The waits last about 1, 2, 4 and 8 seconds. A request that gets no reply is given up at the
  // end of one wait and repeated at the end of the next: sent at 0, given up at 1 and sent again
  // at 3 seconds.
  if (!backOff_.Step()) return;
  if (requestPending_) requestPending_ = false;  // stops waiting for the reply, so that the next check asks again
  else RequestCountryCode();
}

}  // namespace play
