#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace play::standin {

using Seconds = std::int64_t;  // a duration, or a time since 1970 in UTC
constexpr Seconds hour = 3600, day = 24 * hour;
constexpr Seconds earliest = 1767225600;  // 2026-01-01: a clock that shows an earlier date is wrong

/// An endless series of periods of the same length. Period 0 begins `firstDay` days after 1970-01-01.
struct Schedule {
  int firstDay = 0, days = 1;
  RECORD(Schedule, firstDay, days)

  std::int64_t PeriodAt(Seconds moment) const { return (moment - firstDay * day) / (days * day); }
  Seconds StartOf(std::int64_t period) const { return (firstDay + period * days) * day; }
  Seconds EndOf(std::int64_t period) const { return StartOf(period + 1); }
};
constexpr Schedule weeks{.firstDay = 4, .days = 7};  // from Monday to Sunday

/// Amounts of goods by name: {"coins": 500, "keys": 2}. Replies have numbers instead of these names, and not all
/// replies use the same ones.
using Goods = OrderedMap<std::string, int>;

/// A made-up player.
struct Rival {
  std::string name, country;
  int level = 1, avatar = 1;
  int best = 0;  // the best run in an average week
  bool vip = false;
  std::string picture;     // a file in pictures/, without ".png"
  std::string facebookId;  // set if the rival is one of the SDK's friends
  RECORD(Rival, name, country, level, avatar, best, vip, picture, facebookId)
};

/// Players who end a season between the two bounds get the goods. A bound is a score or a rank, and `lower` is the
/// worse one.
struct Band {
  std::string name;
  int lower = 0, ceil = 0;
  Goods goods;
  RECORD(Band, name, lower, ceil, goods)
};

/// The season's ranking: the best run of a week counts.
struct Honour {
  int group = 0;  // players in a list
  std::vector<Band> bands;
  RECORD(Honour, group, bands)
};

/// The scoring challenge: the scores of all runs in the first days of a season are added up.
struct Challenge {
  Schedule seasons;
  int activeDays = 1;  // for how many days runs count; the season lasts a multiple of this
  int group = 0;
  int runs = 0;  // a rival's total is about this many times its best run
  std::vector<Band> bands;
  RECORD(Challenge, seasons, activeDays, group, runs, bands)
};

/// The season ticket.
struct Pass {
  int days = 0;
  RECORD(Pass, days)
};

struct Campaign {
  std::string code;
  std::string product;     // the product that it sells; empty: none
  int from = 0, days = 0;  // its first day in the schedule, from 0, and its length in days
  RECORD(Campaign, code, product, from, days)
};

struct Wording {
  std::string title, text;
  RECORD(Wording, title, text)
};

struct Mail {
  int days = 0;  // until it expires
  /// By language: "zh-Hans", "zh-Hant", "ja", "en".
  OrderedMap<std::string, Wording> wordings;
  Goods goods;
  RECORD(Mail, days, wordings, goods)
};

/// A gift code.
struct Code {
  Goods goods;
  bool expired = false;
  RECORD(Code, goods, expired)
};

/// The files in content/standins/server/, as one record. They contain durations and repeating schedules, but no dates.
struct Tables {
  static Tables Read();  // throws std::runtime_error with the file's name

  // players.json
  std::string country;        // of every player who asks
  std::vector<Rival> rivals;  // the best first
  // seasons.json
  Honour honour;
  Challenge challenge;
  Pass pass;
  // campaigns.json
  Schedule campaignSchedule;
  std::vector<Campaign> campaigns;
  // mails.json
  std::string sender;
  OrderedMap<std::string, Mail> firstMails;  // by id; every new player gets them
  Mail weeklyGift;
  std::vector<Goods> gifts;      // the goods of `weeklyGift`: each week the next ones
  Mail placeMail;                // for the player's rank in last week's list
  std::vector<Band> placeBands;  // the goods of `placeMail`
  // codes.json
  OrderedMap<std::string, Code> codes;  // the codes are in capitals

  RECORD(Tables, country, rivals, honour, challenge, pass, campaignSchedule, campaigns, sender, firstMails, weeklyGift,
         gifts, placeMail, placeBands, codes)
};

constexpr std::string_view tablesFolder = "standins/server/";  // below content/

}  // namespace play::standin
