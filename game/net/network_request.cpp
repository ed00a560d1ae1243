/*
 * Sends requests and passes each answer to a callback, as a text or, after a failure, as nullopt.
 * Whatever is sent goes through WhenReplied, which starts a coroutine that waits for the answer.
 * Wrappers around the callback add the rest: WithReachabilityUpdate records in GlobalInit whether
 * the request succeeded, and OnlyOnSuccess keeps failures from the listener. Without a callback,
 * nothing waits for the answer.
 */
#include "game/net/network_request.h"

#include "engine/core/delay.h"
#include "game/net/hosts.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

HttpRequest Get(std::string url) { return http->Get(std::move(url), NetworkRequest::limits); }
HttpRequest Post(std::string url, FormFields form) {
  return http->Post(std::move(url), std::move(form), NetworkRequest::limits);
}

// Both parameters are values, so that they live in the coroutine while it waits; references could
// outlast what they refer to.
Routine AwaitReply(HttpRequest request, ReplyCallback callback) {
  co_await request;
  callback(request.succeeded() ? ReplyText(request.text()) : std::nullopt);
}

ReplyCallback WithReachabilityUpdate(ReplyCallback callback) {
  // An empty callback must stay empty, as WhenReplied tests for that. A wrapper around it would
  // pass the test and then call an empty function.
  if (!callback) return {};
  return [callback = std::move(callback)](const ReplyText& text) {
    // This comes first, so the callback already sees the new state.
    if (GlobalInit* init = GlobalInit::Instance()) init->internetReachability = text.has_value();
    callback(text);
  };
}

// The result is never empty, even for an empty callback. RequestCountryCode puts this wrapper
// inside the other one, so a failure still updates the reachability before it is dropped here.
ReplyCallback OnlyOnSuccess(ReplyCallback callback) {
  return [callback = std::move(callback)](const ReplyText& text) {
    if (text && callback) callback(text);
  };
}

void SendCommand(RequestCommand command, std::string url, FormFields form, ReplyCallback onCompleted) {
  if (command == RequestCommand::UploadFile || command == RequestCommand::GetFileUrl) return;
  // The URL and the form go unused here. Unlike with other commands, the callback isn't called
  // after a failure.
  if (command == RequestCommand::GetCountryCode) return NetworkRequest::RequestCountryCode("", std::move(onCompleted));
  WhenReplied(Post(std::move(url), std::move(form)), WithReachabilityUpdate(std::move(onCompleted)));
}

}  // namespace

void WhenReplied(HttpRequest request, ReplyCallback callback) {
  if (callback) CoroutineC::StartCoroutineC(AwaitReply(std::move(request), std::move(callback)));
}

void NetworkRequest::Request(RequestCommand command, FormFields form, ReplyCallback onCompleted) {
  SendCommand(command, NetworkConnect::Url(command), std::move(form), std::move(onCompleted));
}
void NetworkRequest::Request_AES(RequestCommand command, FormFields form, ReplyCallback onCompleted) {
  SendCommand(command, NetworkConnect::Url_AES(command), std::move(form), std::move(onCompleted));
}
void NetworkRequest::Request_AES_GET(RequestCommand command, ReplyCallback onCompleted) {
  WhenReplied(Get(NetworkConnect::Url_AES(command)), WithReachabilityUpdate(std::move(onCompleted)));
}

void NetworkRequest::RequestCountryCode(const std::string& ipText, ReplyCallback listener) {
  WhenReplied(Get(Hosts::Country() + "/json/" + ipText), WithReachabilityUpdate(OnlyOnSuccess(std::move(listener))));
}
void NetworkRequest::RequestIpAddress(ReplyCallback listener) {
  WhenReplied(Get(Hosts::IpAddress()), OnlyOnSuccess(std::move(listener)));
}

void OrvelHttpHelper::MakeRequest(const std::string& url, ReplyCallback callback, FormFields fields) {
  // Decided before the nameless fields are removed, so a list of only such fields still makes a
  // POST, with an empty form.
  const bool post = !fields.empty();
  std::erase_if(fields, [](const auto& field) { return field.first.empty(); });
  WhenReplied(post ? Post(url, std::move(fields)) : Get(url), WithReachabilityUpdate(std::move(callback)));
}

void OrvelHttpHelper::GetRequest(std::string url, ReplyCallback callback, const FormFields& parameters) {
  if (!parameters.empty()) url += "?" + UrlEncode(parameters);
  // Unlike MakeRequest, this leaves the reachability as it is.
  WhenReplied(Get(std::move(url)), std::move(callback));
}

float OrvelHttpHelper::GetProgress(const HttpRequest& transfer) {
  // A failed transfer shows 0.9, however much of it had arrived, so it never looks complete.
  return transfer.done() && !transfer.succeeded() ? 0.9f : transfer.progress();
}

}  // namespace play
