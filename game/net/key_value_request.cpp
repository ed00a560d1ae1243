/*
 * Turns reads and uploads of a user's values into encoded requests to the rank server. Each public
 * method picks an Operation, which ties the command to its kind of reply and its name in the log,
 * and passes the fields that only this command has. Send adds the user and the key, lets
 * NetworkConnect build the form, and hands the answer and the caller's callback to ReadReply.
 */
#include "game/net/key_value_request.h"

#include "engine/core/log.h"
#include "game/net/network_request.h"

namespace play {

namespace {

struct Operation {
  RequestCommand command;
  ReplyKind kind;
  const char* logName;
};

void Send(Operation operation, const std::string& userId, const std::string& key, FormFields fields,
          ResultCallback callback) {
  // The order of these fields has no effect on the request, as NetworkConnect::Form arranges them
  // by the command's row.
  fields.emplace_back("user_id", userId);
  fields.emplace_back("rk", key);
  // The lambda owns copies of the operation, the key and the callback, because the answer may come
  // after Send has returned.
  NetworkRequest::Request_AES(operation.command, NetworkConnect::Form_AES(operation.command, fields),
                              [operation, key, callback = std::move(callback)](const ReplyText& text) {
                                // After a failed request `text` is nullopt. The log then shows an
                                // empty text, but ReadReply gets the nullopt itself.
                                LogInfo("Key:" + key + ", " + operation.logName + ":" + text.value_or(""));
                                ReadReply(NetworkConnect::Path(operation.command), operation.kind, text, callback);
                              });
}

}  // namespace

void StringKeyValueRequest::GetStringData(const std::string& userId, const std::string& key, ResultCallback callback) {
  constexpr Operation read{RequestCommand::GetStringData, ReplyKind::ValueRead, "GetStringDataListener"};
  Send(read, userId, key, {}, std::move(callback));
}

void StringKeyValueRequest::UploadStringData(const std::string& userId, const std::string& key,
                                             const std::string& value, ResultCallback callback) {
  constexpr Operation upload{RequestCommand::UploadStringData, ReplyKind::Upload, "UploadStringDataListener"};
  Send(upload, userId, key, {{"rv", value}}, std::move(callback));
}

void KeyJsonValueRequest::GetAllJsonData(const std::string& userId, const std::string& key, ResultCallback callback) {
  constexpr Operation read{RequestCommand::GetAllInnerJsonData, ReplyKind::DocumentRead, "GetDataListener"};
  Send(read, userId, key, {}, std::move(callback));
}

void KeyJsonValueRequest::GetJsonData(const std::string& userId, const std::string& key, const std::string& jsonKey,
                                      ResultCallback callback) {
  constexpr Operation read{RequestCommand::GetJsonData, ReplyKind::DocumentRead, "GetDataListener"};
  Send(read, userId, key, {{"sk", jsonKey}}, std::move(callback));
}

void KeyJsonValueRequest::UploadJsonData(const std::string& userId, const std::string& key, const std::string& json,
                                         ResultCallback callback) {
  constexpr Operation upload{RequestCommand::UploadJsonData, ReplyKind::Upload, "UploadDataListener"};
  Send(upload, userId, key, {{"json", json}}, std::move(callback));
}

}  // namespace play
