#include "game/net/reply.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {

namespace {

constexpr const char* garbled = "error message";

/// How to read the envelope of each kind. For all kinds, "status" 1 means success and 0 means a refusal.
struct EnvelopeFormat {
  ReplyKind kind;
  ReplyStatus minusOne, otherStatus;  // what "status" -1 means, and any number that isn't -1, 0 or 1
  bool passesMessage;                 // after a refusal, the callback gets "msg"
  std::string_view member;            // after a success, the callback gets this member
  const char* ifMissing;  // if `member` is missing, the reply fails with this message; null: it is still a success
};

using enum ReplyStatus;
// clang-format off
constexpr EnvelopeFormat envelopeFormats[] = {
    {ReplyKind::Login,        Refused, Success, true,  "data",  "no data"},
    {ReplyKind::ValueRead,    Success, Success, true,  "data",  garbled},
    {ReplyKind::DocumentRead, Success, Success, true,  "data",  "Is not contains data!"},
    {ReplyKind::Upload,       Failed,  Success, true,  "",      nullptr},
    {ReplyKind::RankFetch,    Success, Success, true,  "data",  "no data"},
    {ReplyKind::Group,        Refused, Refused, false, "data",  nullptr},
    {ReplyKind::GroupScore,   Refused, Refused, false, "score", nullptr},
};
// clang-format on

ReplyStatus Meaning(int status, const EnvelopeFormat& format) {
  switch (status) {
    case 1: return Success;
    case 0: return Refused;
    case -1: return format.minusOne;
    default: return format.otherStatus;
  }
}

}  // namespace

void ReadReply(std::string_view path, ReplyKind kind, const ReplyText& text, const ResultCallback& callback) {
  if (!callback) return;
  const Json envelope = LooksLikeEnvelope(text) ? JsonOrNull(*text) : Json(), null;
  const Json* number = Member(envelope, "status");
  if (!number || !number->is_number_integer()) {
    if (text) LogMissing(path, "whole number", "status");
    return callback(Failed, garbled);
  }

  const EnvelopeFormat& format = *std::ranges::find(envelopeFormats, kind, &EnvelopeFormat::kind);
  const ReplyStatus status = Meaning(Int(*number), format);
  if (status != Success) {
    const Json* message = status == Refused && format.passesMessage ? Member(envelope, "msg") : nullptr;
    return callback(status, message ? *message : null);
  }
  const Json* data = Member(envelope, format.member);
  if (!data && format.ifMissing) {
    LogMissing(path, "member", format.member);
    return callback(Failed, format.ifMissing);
  }
  callback(Success, data ? *data : null);
}

bool LooksLikeEnvelope(const ReplyText& text) { return text && text->find("status") != std::string::npos; }

void LogUnusable(std::string_view path, std::string_view why) {
  LogWarning(Format("The reply to {0} can't be used: {1}", path, why));
}
void LogMissing(std::string_view path, std::string_view type, std::string_view field) {
  LogUnusable(path, Format("it has no {0} \"{1}\"", type, field));
}

Json JsonOrNull(std::string_view text) {
  try {
    return ParseJson(text);
  } catch (const std::exception&) {
    return {};
  }
}

}  // namespace play
