#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

/// The body of a reply; none when the request has failed.
using ReplyText = std::optional<std::string>;
using OnReply = std::function<void(const ReplyText&)>;

enum class ReplyStatus { Failed = -1, Refused = 0, Success = 1 };
/// On success `data` is what the server sent, in whatever shape; otherwise it is a message or null.
using OnAnswer = std::function<void(ReplyStatus status, const Json& data)>;

/// The ways in which commands read the envelope {"status", "data", "msg"}.
enum class ReplyKind { Login, ValueRead, DocumentRead, Upload, RankFetch, Group, GroupScore };

/// Reads an envelope and calls `answer`, if there is one, with what it means for this kind. Any text is safe to give.
/// The request's path is for the log.
void ReadReply(std::string_view path, ReplyKind kind, const ReplyText& text, const OnAnswer& answer);
bool LooksLikeEnvelope(const ReplyText& text);

// These tell whoever writes a server why a reply has no effect:  LogMissing("/Gameuser/myid", "text", "data")
void LogUnusable(std::string_view path, std::string_view why);
void LogMissing(std::string_view path, std::string_view kind, std::string_view field);

/// The text as JSON; null when it is none.
Json JsonOrNull(std::string_view text);

}  // namespace play
