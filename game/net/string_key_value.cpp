/*
 * Keeps one value of a user in step between memory, the preferences and the server. A constructor
 * picks the first value and may start a read or an upload; the replies come back through callbacks
 * and end in Confirm, which stores the value and raises the change events. Request numbers shared
 * by reading and uploading keep late replies from overwriting newer values. What differs between
 * the kinds is mostly in one table, which TraitsOf searches.
 */
#include "game/net/string_key_value.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "game/data/constants.h"
#include "game/data/name_tools.h"
#include "game/net/country_code_update.h"
#include "game/net/image_downloader.h"
#include "game/net/image_manager.h"
#include "game/net/key_value_request.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"

namespace play {

namespace {

// One flag for the device, not for each user. Only whether it is set matters, not its value.
constexpr Preference oldNameReplaced{"OldNameEqualsPlayer"};

// One row of the table below. TraitsOf uses the search result unchecked, so a new ValueKind needs
// a row of its own.
struct Traits {
  ValueKind kind;
  const char* serverKey;
  // Changing a preference name in the table would cut players off from the values they have
  // already stored.
  Preference<std::string> stored;  // one preference for each user id, with the kind's default
  bool readFromServer;             // the value is read, and uploaded again if the server has lost it
};

using enum ValueKind;
// clang-format off
constexpr Traits kinds[] = {
    {PlayerName,   Constants::playerNameKey,  ServerManager::storedName,               true},
    {PictureUrl,   Constants::pictureUrlKey,  ServerManager::storedPictureUrl,         true},
    {CountryCode,  Constants::countryCodeKey, ServerManager::storedCountry,            true},
    {PlayerLevel,  Constants::playerLevelKey, Preference{"Network_PlayerLevel_", "1"}, false},
    {Subscription, "subscription",            Preference{"Network_Score_", "no"},      false},
    {FacebookID,   Constants::facebookIDKey,  Preference{"Network_FacebookID_", ""},   false},
};
// clang-format on

const Traits& TraitsOf(ValueKind kind) { return *std::ranges::find(kinds, kind, &Traits::kind); }
std::string Level() { return ToString(PlayerInfo::Instance().amountOfLevel()); }

}  // namespace

// The stored value is examined before anything is written, because Store would make IsSet true and
// hide that this is the first start for this user.
StringKeyValue::StringKeyValue(ValueKind kind, const std::string& userId) : kind_(kind), userId_(userId) {
  const auto stored = TraitsOf(kind).stored.For(userId);
  value_ = stored();
  if (!stored.IsSet()) {
    if (kind == PlayerName) value_ = NameTools::SetRandomName();
    if (kind == PlayerLevel) value_ = Level();
    // Storing at once keeps a random name the same on the next start. The country is left unset,
    // so that the next start finds nothing stored and asks the server again.
    if (kind != CountryCode) Store(value_);
    if (TraitsOf(kind).readFromServer) GetStringValue();
  }
  if (kind == PlayerName) ReplaceOldDefaultName();
  // With "4" stored and the level now 5, this sends "5". If the two agree, nothing is sent.
  if (kind == PlayerLevel) UploadKeyValue(Level(), false);
  // The player may be in another country by now. The look-up is usually answered before the login, when nothing can be
  // uploaded yet.
  if (kind == CountryCode) UploadKeyValue(CountryCodeUpdate::Instance().Code(), false);
}

// The profile's value is in use from the start, but the preference normally keeps the old one
// until Confirm. If the upload fails, the next start therefore sees the difference again and
// repeats it.
StringKeyValue::StringKeyValue(ValueKind kind, const std::string& userId, const std::string& facebookValue)
    : kind_(kind), userId_(userId), value_(facebookValue) {
  const auto stored = TraitsOf(kind).stored.For(userId);
  // Force is needed because `value_` already equals `facebookValue`, so an unforced upload would
  // be taken for no change.
  if (stored() != facebookValue) UploadKeyValue(facebookValue, true);
  // This must come after the comparison above, which would otherwise find both values equal and
  // skip the upload.
  if (kind == FacebookID && !stored.IsSet()) Store(facebookValue);
}

/// Early versions named every player "player". The name is replaced only once on each device, because a player may
/// choose it again later.
void StringKeyValue::ReplaceOldDefaultName() {
  if (oldNameReplaced.IsSet()) return;
  // Store changes only the local copies: no event is raised and nothing is sent.
  if (value_ == "player") Store(NameTools::SetRandomName());
  oldNameReplaced.Set(1);
}

const std::string& StringKeyValue::Value() {
  if (kind_ == CountryCode && value_ == "NotSet") GetStringValue();
  return value_;
}

// ---- reading

void StringKeyValue::RequestIfUnknown() {
  // The time starts at -1, so the first call asks at once. An open request blocks further ones
  // until `pullInterval` has passed; a reply sets the time back to -1, and a value that is still
  // unconfirmed can then be requested again.
  if (!isConfirmed_ && clock.realTime > nextReadTime_) GetStringValue();
}

void StringKeyValue::GetStringValue() {
  if (!SecondManager::IsReady()) return;
  nextReadTime_ = clock.realTime + Constants::pullInterval;
  // The count is copied when the request is sent. If it was 0 then and an upload has raised it to
  // 1 before the reply, the reply is ignored, since it may carry the value from before that
  // upload.
  const auto answered = [this, uploadsBefore = uploadsSent_](ReplyStatus status, const Json& data) {
    nextReadTime_ = -1;
    if (uploadsSent_ == uploadsBefore) HandleReadReply(status, data);  // otherwise the answer is from before an upload
  };
  StringKeyValueRequest::GetStringData(SecondManager::Instance().userId(), TraitsOf(kind_).serverKey,
                                       WeakCallback(this, answered));
}

// The reply is an object keyed by the user id of the login. For user "7", {"7": "Bob"} confirms
// "Bob", while {"7": false} means that the server has no value and makes the local one go up. A
// refused request is treated like false.
void StringKeyValue::HandleReadReply(ReplyStatus status, const Json& data) {
  if (status == ReplyStatus::Refused) return UploadWithLocalValue();
  const std::string userId = SecondManager::Instance().userId();
  const Json* entry = Member(data, userId);
  if (entry && entry->is_string()) Confirm(String(*entry));
  else if (entry && *entry == false) UploadWithLocalValue();
  else if (status == ReplyStatus::Success)
    LogMissing(NetworkConnect::Path(RequestCommand::GetStringData), "text or false", userId);
}

// Goes straight to Confirm without a request, so the value also counts as confirmed and
// RequestIfUnknown stops asking.
void StringKeyValue::Synchronise(const std::string& value) {
  if (SecondManager::Instance().hasInited()) Confirm(value);
}

// ---- uploading

void StringKeyValue::UploadWithLocalValue() {
  // Leaves out kinds that are never read back, and the old default name "player", which would tell
  // others nothing.
  if (!TraitsOf(kind_).readFromServer || (kind_ == PlayerName && value_ == "player")) return;
  const bool lookedUp = kind_ == CountryCode && !CountryCodeUpdate::Instance().Code().empty();
  // Sends with force, because the local value always equals itself and would be skipped. A country
  // that has been looked up goes before the local one.
  UploadKeyValue(lookedUp ? CountryCodeUpdate::Instance().Code() : value_, true);
}

void StringKeyValue::UploadKeyValue(const std::string& value, bool force) {
  const SecondManager& login = SecondManager::Instance();
  if (!login.hasInited() || value.empty() || (!force && value == value_)) return;
  // `value_` stays as it is until the server accepts the new value. Uploads are numbered from 1:
  // if the reply to number 2 comes first, the later reply to number 1 is dropped because 1 < 2,
  // and the older value can't come back.
  const auto answered = [this, value, number = ++uploadsSent_](ReplyStatus status, const Json&) {
    if (status != ReplyStatus::Success || number < lastConfirmedUpload_) return;
    lastConfirmedUpload_ = number;
    Confirm(value);
    ServerManager::Instance().UpdateMedals();
  };
  StringKeyValueRequest::UploadStringData(login.userId(), TraitsOf(kind_).serverKey, value,
                                          WeakCallback(this, answered));
}

// ---- changing

void StringKeyValue::Confirm(const std::string& value) {
  isConfirmed_ = true;
  // Compared before Store, which makes both equal.
  const bool changes = value != value_;
  Store(value);  // even if it is the same: a value from the profile isn't stored yet, and the next start may be offline
  if (!changes) return;
  onValueChange();
  if (kind_ == PlayerName) ServerManager::Instance().OnPlayerNameChange();
  if (kind_ == CountryCode) ServerManager::Instance().OnCountryCodeChange();
  // For a picture the manager's event has to wait until the image is loaded, so DownloadImage
  // raises it.
  if (kind_ == PictureUrl) DownloadImage();
}

void StringKeyValue::Store(const std::string& value) {
  value_ = value;
  TraitsOf(kind_).stored.For(userId_).Set(value);
}

// ---- the picture

Asset<Texture> StringKeyValue::Image() const { return ImageManager::Instance().GetTexture(value_); }

// A failed download raises no event, so listeners keep what they show. The callback captures
// nothing and so doesn't depend on this object still existing.
void StringKeyValue::DownloadImage() {
  if (Image()) return ServerManager::Instance().OnPictureURLChange();
  const auto downloaded = [](bool success, const ImageDownloader&) {
    if (success) ServerManager::Instance().OnPictureURLChange();
  };
  CoroutineC::StartCoroutineC(
      ImageDownloader{.url = value_, .onDownloadComplete = downloaded, .maxSide = ImageManager::playerPictureSide}
          .Download());
}

}  // namespace play
