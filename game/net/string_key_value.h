#pragma once

#include <string>

#include "engine/content/assets.h"
#include "engine/core/event.h"
#include "game/net/reply.h"

namespace play {

class Texture;

enum class ValueKind { PlayerName, PictureUrl, CountryCode, PlayerLevel, Subscription, FacebookID };

/// One of the player's values that others see in the rankings. It is stored twice: in the preferences, by kind and
/// user, and on the server. A new value counts only once the server has accepted it. Only values from the Facebook
/// profile count at once.
class StringKeyValue : public RefTarget {
 public:
  /// Begins with the stored value. If there is none, begins with the default of its kind, and asks the server for a
  /// name, picture or country.
  StringKeyValue(ValueKind kind, const std::string& userId);
  /// Begins with a value from the Facebook profile, and uploads it if it differs from the stored value.
  StringKeyValue(ValueKind kind, const std::string& userId, const std::string& facebookValue);

  const std::string& Value();  // while the country is "NotSet", each call asks the server
  Event<> onValueChange;

  // These do nothing until the login is complete.
  void GetStringValue();    // asks the server, and uploads the local value if the server has none
  void RequestIfUnknown();  // asks, unless the value is confirmed or a request of the last minute is still open
  void UploadKeyValue(const std::string& value, bool force);  // without `force`, only if `value` is new
  void UploadWithLocalValue();                                // uploads the local value, because the server has lost it
  void Synchronise(const std::string& value);                 // takes over a value that the server is known to have

  // ---- only for a PictureUrl
  Asset<Texture> Image() const;  // null until it has been downloaded
  void DownloadImage();          // raises ServerManager's picture event when the picture is there

 private:
  void ReplaceOldDefaultName();
  void HandleReadReply(ReplyStatus status, const Json& data);
  void Confirm(const std::string& value);
  void Store(const std::string& value);

  ValueKind kind_;
  std::string userId_, value_;
  bool isConfirmed_ = false;
  double nextReadTime_ = -1;                       // before this real time, RequestIfUnknown doesn't ask
  int uploadsSent_ = 0, lastConfirmedUpload_ = 0;  // numbers of uploads, to tell late replies from current ones
};

}  // namespace play
