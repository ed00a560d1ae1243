#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

/// The body of a reply; nullopt if the request has failed.
using ReplyText = std::optional<std::string>;
using ReplyCallback = std::function<void(const ReplyText&)>;

enum class ReplyStatus { Failed = -1, Refused = 0, Success = 1 };
/// On success, `data` is what the server sent, which can be any JSON. Otherwise it is a message or null.
using ResultCallback = std::function<void(ReplyStatus status, const Json& data)>;

/// Replies are an envelope {"status", "data", "msg"}, whose meaning depends on the kind of command. Group and
/// GroupScore are for the honour ranking and the scoring challenge.
enum class ReplyKind { Login, ValueRead, DocumentRead, Upload, RankFetch, Group, GroupScore };

/// Reads an envelope and calls `callback`, if it is set, with what the envelope means for this kind. `text` may be
/// anything that a server sends. `path` is the request's path, for the log.
void ReadReply(std::string_view path, ReplyKind kind, const ReplyText& text, const ResultCallback& callback);
bool LooksLikeEnvelope(const ReplyText& text);

// These log why the game can't use a reply, for people who write a server: LogMissing("/Gameuser/myid", "text", "data")
void LogUnusable(std::string_view path, std::string_view why);
void LogMissing(std::string_view path, std::string_view type, std::string_view field);

/// The text as JSON; null if it isn't JSON.
Json JsonOrNull(std::string_view text);

}  // namespace play
