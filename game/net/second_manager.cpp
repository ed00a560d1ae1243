/*
 * Obtains a user id for the guest or for a Facebook account and keeps the two apart. A request
 * restarts the timer and switches Step on. Step repeats the request until the active login has its
 * id, then switches itself off and hands the id to ServerManager. The reply itself only stores the
 * id, so the handover follows in a later Step.
 */
#include "game/net/second_manager.h"

#include <nlohmann/json.hpp>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/the_one.h"
#include "engine/core/weak_callback.h"
#include "game/net/network_request.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"

namespace play {

DEFINE(SecondManager)

SecondManager& SecondManager::Instance() { return PersistentInstance<SecondManager>(); }

void SecondManager::Step() {
  if (hasInited()) {
    SetEnabled(false);
    backOff_.ResetInterval();
    ServerManager::Instance().RequestUserInformation(platType, userId());
  } else if (backOff_.NetworkIsBack() || backOff_.Step()) {
    RequestUserId(platType);
  }
}

void SecondManager::RequestGuestUserID() { RequestUserId(PlatFormType::guest); }

void SecondManager::RequestFacebookUserID(std::string platId) {
  facebookId_ = std::move(platId);
  platType = PlatFormType::facebook;
  RequestUserId(platType);
}

void SecondManager::ResetTime() {
  backOff_.RestartWait();
  SetEnabled(true);
}

void SecondManager::RequestUserId(PlatFormType platform) {
  ResetTime();
  FormFields fields;
  if (platform != PlatFormType::guest && !facebookId_.empty())
    fields = {{"plat", ToString(platform)}, {"plat_id", facebookId_}};
  constexpr RequestCommand command = RequestCommand::GetUniqueUid;
  // `platform` is captured because the active login may change before the reply: a guest's id that
  // arrives after a switch to Facebook is still stored as the guest's.
  const auto listener = [this, platform](const ReplyText& text) {
    LogInfo("GetUserIDListener: " + text.value_or(""));
    // Any reply counts as answered here, even a refusal. Without an id, the tries go on.
    backOff_.SetAnswered(text.has_value());
    const std::string_view path = NetworkConnect::Path(command);
    ReadReply(path, ReplyKind::Login, text, [&](ReplyStatus status, const Json& data) {
      if (status == ReplyStatus::Success && !data.is_string()) LogMissing(path, "text", "data");
      if (!data.is_string()) return;
      if (status == ReplyStatus::Success) SetUserId(platform, String(data));
      if (status == ReplyStatus::Refused) LogInfo(String(data));
    });
  };
  NetworkRequest::Request_AES(command, NetworkConnect::Form_AES(command, fields), WeakCallback(this, listener));
}

void SecondManager::SetUserId(PlatFormType platform, const std::string& id) {
  if (id.empty()) return;
  (platform == PlatFormType::guest ? guestUserId_ : facebookUserId_) = id;
  // Only the guest's id is kept for the next start, so a Facebook login has no id until the server
  // answers.
  if (platform == PlatFormType::guest) localuserid.Set(id);
}

std::string SecondManager::userId() const { return platType == PlatFormType::facebook ? facebookUserId_ : localuuid(); }
std::string SecondManager::localuuid() const { return guestUserId_.empty() ? localuserid() : guestUserId_; }

bool SecondManager::IsPlayer(const std::string& id) const {
  return !id.empty() && (id == userId() || id == localuuid());
}

// The stored guest id doesn't count: after a restart, userId() may already return it while this is
// still false.
bool SecondManager::hasInited() const {
  return !(platType == PlatFormType::facebook ? facebookUserId_ : guestUserId_).empty();
}

bool SecondManager::IsReady() { return Instance().hasInited() && ServeTimeUpdate::Instance().ServerTimeValid(); }

}  // namespace play
