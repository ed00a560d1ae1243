#pragma once

#include <string>

#include "game/net/network_connect.h"
#include "game/net/reply.h"

namespace play {

/// Sends the server commands. Each call is one request, which outlives every scene and is never repeated; its reply
/// comes in a later frame. A request with a callback leaves its outcome in GlobalInit::internetReachability.
struct NetworkRequest {
  /// A reply that takes longer than a minute or has more than 4 MB is a failure.
  static inline const HttpOptions limits{.timeLimit = 60, .sizeLimit = 4 << 20};

  static void Request(RequestCommand command, FormFields form, OnReply onCompleted);      // to NetworkConnect::Url
  static void Request_AES(RequestCommand command, FormFields form, OnReply onCompleted);  // to Url_AES
  static void Request_AES_GET(RequestCommand command, OnReply onCompleted);

  // These two call back only on success.
  static void RequestCountryCode(const std::string& ipText, OnReply listener);  // empty: of this device
  static void RequestIpAddress(OnReply listener);
};

/// Requests to any address.
struct OrvelHttpHelper {
  /// A POST of the fields that have a name; a GET when there are no fields.
  static void MakeRequest(const std::string& url, OnReply callback, FormFields fields = {});
  /// A GET with the parameters as its query. It leaves GlobalInit::internetReachability alone.
  static void GetRequest(std::string url, OnReply callback, const FormFields& parameters = {});
  static float GetProgress(const HttpRequest& transfer);  // 0..1; a failed one stays at 0.9
};

/// Calls back with the text of a request when it is done, and does nothing else.
void WhenReplied(HttpRequest request, OnReply callback);

}  // namespace play
