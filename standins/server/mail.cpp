// Mail and gift codes for the player, and the feedback and statistics that the game sends.
#include "engine/core/date_time.h"
#include "engine/core/text.h"
#include "standins/server/scores.h"
#include "standins/server/users.h"

namespace play::standin {

namespace {

/// For mail. A gift code can give only the first two.
constexpr std::string_view goodsKinds[] = {"coins",      "keys",        "boards",    "scoreBoosters",
                                           "headStarts", "eventTokens", "experience"};

Json GoodsList(const Goods& goods, std::span<const std::string_view> kinds) {
  Json list = Json::array();
  for (const auto& [kind, amount] : goods)
    list.push_back(
        {{"goods_type", "1"}, {"goods_id", ToString(GoodsNumber(kind, kinds))}, {"goods_num", ToString(amount)}});
  return list;
}

std::string_view LanguageOf(const Form& form) {
  switch (form.Number("lid", 0)) {
    case 1: return "zh-Hans";
    case 2: return "zh-Hant";
    case 3: return "ja";
    default: return "en";
  }
}

/// The mails for the player of the form's "uid". They aren't stored: they follow from the day on which the player
/// joined, and from the week. Only the deleted ones are recorded.
class Mailbox {
 public:
  explicit Mailbox(const Request& request) : request_(request), player_(PlayerOf(request, request.form.Text("uid"))) {}

  Json Personal() const {
    const Tables& tables = request_.tables;
    // If the clock was wrong when the player joined, the date is corrected now. Otherwise the welcome mails would have
    // expired.
    if (request_.now >= earliest)
      request_.database.Run("UPDATE users SET joined = ? WHERE id = ? AND joined < ?",
                            {request_.now, player_, earliest});
    const Seconds joined = std::stoll(*request_.database.Value("SELECT joined FROM users WHERE id = ?", {player_}));
    Json mails = Json::object();
    const auto offer = [&](const std::string& id, const Mail& mail, const Goods& goods, Seconds start) {
      const Seconds end = start + mail.days * day;
      if (IsAvailable(id, end))
        mails[id] = Complete(mail, goods, {{"start_time", ToString(start)}, {"end_time", ToString(end)}});
    };
    for (const auto& [id, mail] : tables.firstMails) offer(id, mail, mail.goods, joined);
    const std::int64_t week = weeks.PeriodAt(request_.now);
    const Goods& gift = tables.gifts.at(static_cast<std::size_t>(week) % tables.gifts.size());
    if (weeks.StartOf(week) > joined) offer("gift-" + ToString(week), tables.weeklyGift, gift, weeks.StartOf(week));
    return mails;
  }

  /// A mail for the player's rank in last week's list of the world, if the player had a score there.
  Json Multi() const {
    const Tables& tables = request_.tables;
    const std::int64_t week = weeks.PeriodAt(request_.now) - 1;
    const int rank = RankIn(StandingsOf(request_, Leaderboard::allrank, week), player_);
    const auto band = std::ranges::find_if(tables.placeBands,
                                           [&](const Band& each) { return rank >= each.ceil && rank <= each.lower; });
    const std::string id = "place-" + ToString(week);
    const Seconds end = weeks.EndOf(week) + tables.placeMail.days * day;
    Json mails = Json::object();
    if (band != tables.placeBands.end() && IsAvailable(id, end))
      mails[id] = Complete(tables.placeMail, band->goods,
                           {{"etime", ToString(end)}, {"type", "week_" + YearAndWeek(week)}, {"rank", ToString(rank)}});
    return mails;
  }

  /// The game pays a mail's goods on this reply, so it can succeed only once for each mail.
  Json Delete(const Json& mails) const {
    const std::string& id = request_.form.Text("id");
    if (!mails.contains(id)) throw Refusal("there is no such mail");
    request_.database.Run("INSERT INTO deleted_mails VALUES (?, ?)", {player_, id});
    return Success();
  }

 private:
  bool IsAvailable(const std::string& id, Seconds end) const {
    return request_.now < end &&
           !request_.database.Value("SELECT 1 FROM deleted_mails WHERE player = ? AND mail = ?", {player_, id});
  }

  /// Completes a mail: `members` has the fields that only this kind of mail has.
  Json Complete(const Mail& mail, const Goods& goods, Json members) const {
    const Wording& wording = mail.wordings.at(LanguageOf(request_.form));
    members["emails"] = {{"eTitle", wording.title}, {"eContent", wording.text}};
    members["goods"] = GoodsList(goods, goodsKinds);
    members["efrom"] = request_.tables.sender;
    return members;
  }

  /// The year and the week, such as "203001". A week belongs to the year of its Sunday.
  static std::string YearAndWeek(std::int64_t week) {
    const DateTime sunday = DateTime::FromUnixSeconds(weeks.EndOf(week) - day);
    return ToString(sunday.year() * 100 + (sunday.dayOfYear() + 6) / 7);
  }

  const Request& request_;
  std::string player_;
};

Json Save(const Request& request, std::string_view kind) {
  request.database.Run("INSERT INTO reports VALUES (?, ?, ?)", {kind, request.now, Json(request.form.fields()).dump()});
  return Success();
}

}  // namespace

Json PersonalMails(const Request& request) { return Success(Mailbox(request).Personal()); }
Json MultiMails(const Request& request) { return Success(Mailbox(request).Multi()); }

Json DeletePersonalMail(const Request& request) {
  const Mailbox mailbox(request);
  return mailbox.Delete(mailbox.Personal());
}

Json DeleteMultiMail(const Request& request) {
  const Mailbox mailbox(request);
  return mailbox.Delete(mailbox.Multi());
}

Json RedeemCode(const Request& request) {
  enum Status { accepted = 200, expired, unknown, used };
  const auto reply = [](Status status, const Goods& goods = {}) {
    return Json{{"status", status}, {"data", GoodsList(goods, std::span(goodsKinds).first(2))}};
  };
  const std::string& device = request.form.Text("uid");
  const auto code = request.tables.codes.find(ToUpper(Trim(request.form.Text("redcode"))));
  if (code == request.tables.codes.end()) return reply(unknown);
  if (code->second.expired) return reply(expired);
  const int added = request.database.Run("INSERT OR IGNORE INTO used_codes VALUES (?, ?)", {device, code->first});
  return added ? reply(accepted, code->second.goods) : reply(used);
}

Json SaveFeedback(const Request& request) { return Save(request, "feedback"); }
Json SaveStatistics(const Request& request) { return Save(request, "statistics"); }

}  // namespace play::standin
