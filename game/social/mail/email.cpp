/*
 * Turns the server's mails into Email values and works out what the game shows and pays for them.
 * ReadAll passes each mail to ReadMail, which uses empty text for missing fields. Whether a mail
 * was claimed isn't stored in the Email but in a preference on the device, so it doesn't depend on
 * the list that the mail came from.
 */
#include "game/social/mail/email.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/time_text.h"
#include "game/profile/preference.h"
#include "game/progression/rewards/scoring_reward.h"

namespace play {

namespace {

constexpr Preference gottenReward{"GottenReward"};  // For(id + start time): 1 if the mail was claimed

std::string TextOrEmpty(const Json& object, std::string_view name) {
  const Json* member = Member(object, name);
  return member && !member->is_null() ? TextOf(*member) : std::string();
}

Email ReadMail(const std::string& id, const Json& sent, bool multi) {
  Email mail;
  mail.id = id;
  mail.multi = multi;
  if (const Json* wording = Member(sent, "emails")) {
    mail.title = TextOrEmpty(*wording, "eTitle");
    mail.content = TextOrEmpty(*wording, "eContent");
  }
  // If the goods aren't an array, the mail counts as one without goods.
  if (const Json* goods = Member(sent, "goods"); goods && goods->is_array()) mail.goods = ReadGoods(*goods);
  mail.from = TextOrEmpty(sent, "efrom");
  mail.endTime = TextOrEmpty(sent, multi ? "etime" : "end_time");
  if (!multi) {
    mail.startTime = TextOrEmpty(sent, "start_time");
    return mail;
  }
  mail.rank = TextOrEmpty(sent, "rank");
  // Characters 5 to 8 of "week_203001" are the year 2030, and 9 and 10 are the week 01. A shorter
  // type leaves both empty.
  if (const std::string type = TextOrEmpty(sent, "type"); CharacterCount(type) >= 11) {  // "week_203001"
    mail.year = Substring(type, 5, 4);
    mail.week = Substring(type, 9, 2);
  }
  return mail;
}

}  // namespace

std::vector<Email> Email::ReadAll(const Json& data, bool multi) {
  if (data.is_array() && data.empty()) return {};  // how some servers write an object without members
  if (!data.is_object()) throw JsonError("the mails aren't an object");
  std::vector<Email> mails;
  for (const auto& [id, sent] : data.items())
    if (sent.is_object()) mails.push_back(ReadMail(id, sent, multi));
    else LogWarning(Format("The mail {0} can't be read", id));
  return mails;
}

// A multi mail has an empty startTime, so its key is the id alone.
bool Email::claimed() const { return gottenReward.For(id + startTime)() != 0; }
void Email::MarkClaimed() const { gottenReward.For(id + startTime).Set(1); }
bool Email::HasUnknownGoods() const {
  return std::ranges::any_of(goods, [](const Good& good) { return !GetRewardType(good); });
}

std::string Email::FilledContent() const {
  // Splitting at a placeholder and joining with the value replaces it. In a personal mail the
  // values are empty, so the placeholders vanish.
  std::string text = Join(Split(content, "{year}"), year);
  text = Join(Split(text, "{week}"), week);
  return Join(Split(text, "{rank}"), rank);
}

std::string Email::TimeLeft(std::int64_t serverTime) const {
  // An end that can't be parsed counts as past. An end of 1000 at server time 400 leaves 600
  // seconds.
  const std::optional<std::int64_t> end = ParseLong(endTime);
  return ServerTimeText(end && *end > serverTime ? *end - serverTime : 0);
}

std::optional<RewardType> Email::GetRewardType(const Good& good) {
  using enum RewardType;
  constexpr std::pair<std::string_view, RewardType> kinds[] = {
      {"1", coins}, {"2", keys},           {"3", helmet},      {"4", scorebooster},  {"5", headstart2000}, {"6", daibi},
      {"7", seb},   {"8", wembrastSymbol}, {"9", kenzoSymbol}, {"10", workerSymbol}, {"11", vampireSymbol}};
  // The ids are compared as text, so "01" is unknown.
  for (const auto& [id, kind] : kinds)
    if (id == good._id) return ScoringReward::AsPaid(kind);
  return std::nullopt;
}

}  // namespace play
