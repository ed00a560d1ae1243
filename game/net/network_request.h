#pragma once

#include <string>

#include "game/net/network_connect.h"
#include "game/net/reply.h"

namespace play {

/// Sends the server commands. Each call sends one request, which is never repeated and continues when the scene
/// changes. The reply comes in a later frame. Unless said otherwise, a request with a callback sets
/// GlobalInit::internetReachability: whether it was answered.
struct NetworkRequest {
  /// A request fails if its reply takes longer than a minute or is larger than 4 MB.
  static inline const HttpOptions limits{.timeLimit = 60, .sizeLimit = 4 << 20};

  static void Request(RequestCommand command, FormFields form, ReplyCallback onCompleted);  // to NetworkConnect::Url
  static void Request_AES(RequestCommand command, FormFields form, ReplyCallback onCompleted);  // to Url_AES
  static void Request_AES_GET(RequestCommand command, ReplyCallback onCompleted);

  // These two call back only on success.
  static void RequestCountryCode(const std::string& ipText, ReplyCallback listener);  // `ipText` empty: for this device
  static void RequestIpAddress(ReplyCallback listener);  // leaves GlobalInit::internetReachability alone
};

/// Requests to any URL.
struct OrvelHttpHelper {
  /// Sends a POST with the fields that have a name, or a GET if `fields` is empty.
  static void MakeRequest(const std::string& url, ReplyCallback callback, FormFields fields = {});
  /// Sends a GET with the parameters as its query. Leaves GlobalInit::internetReachability alone.
  static void GetRequest(std::string url, ReplyCallback callback, const FormFields& parameters = {});
  static float GetProgress(const HttpRequest& transfer);  // 0..1; 0.9 if it has failed
};

/// Calls back with the reply when the request is done. Leaves GlobalInit::internetReachability alone.
void WhenReplied(HttpRequest request, ReplyCallback callback);

}  // namespace play
