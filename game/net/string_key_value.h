#pragma once

#include <string>

#include "engine/content/assets.h"
#include "engine/core/event.h"
#include "game/net/reply.h"

namespace play {

class Texture;

enum class ValueKind { PlayerName, PictureUrl, CountryCode, PlayerLevel, Subscription, FacebookID };

/// One of the player's values that others see in the rankings. It is kept twice: in a preference of its kind and user,
/// and on the server. A new value counts only once the server has taken it.
class StringKeyValue : public Listener {
 public:
  /// The stored value. Without one it is the kind's first value, and name, picture and country ask the server.
  StringKeyValue(ValueKind kind, const std::string& userId);
  /// A value from the Facebook profile, uploaded if it isn't the stored one.
  StringKeyValue(ValueKind kind, const std::string& userId, const std::string& given);

  const std::string& Value();  // a country that is "NotSet" asks the server each time
  Event<> onValueChange;

  // These do nothing before the login has finished.
  void GetStringValue();    // asks the server, and uploads the local value if it has none
  void RequestIfUnknown();  // asks unless both agree, or a question of the last minute is open
  void UploadKeyValue(const std::string& value, bool force);  // without `force` only when it differs
  void UploadWithLocalValue();                                // the server has lost it
  void Synchronise(const std::string& value);                 // the server is known to hold this

  // ---- of a picture's address
  Asset<Texture> Image() const;  // none until it has been downloaded
  void DownloadImage();          // raises ServerManager's picture event when it is there

 private:
  void ReplaceOldDefaultName();
  void TakeRead(ReplyStatus status, const Json& data);
  void Agree(const std::string& value);
  void Store(const std::string& value);

  ValueKind kind_;
  std::string userId_, value_;
  bool agreesWithServer_ = false;
  double readBlocksUntil_ = -1;                // real time
  int uploadsSent_ = 0, lastUploadTaken_ = 0;  // counted from 1, to tell late replies from current ones
};

}  // namespace play
