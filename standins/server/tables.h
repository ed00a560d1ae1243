#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace play::standin {

using Seconds = std::int64_t;  // a length, or a moment since 1970 in UTC
constexpr Seconds hour = 3600, day = 24 * hour;
constexpr Seconds earliest = 1767225600;  // 2026-01-01: a clock that says less is wrong, as after an empty battery

/// Periods of the same length without end. Period 0 begins `firstDay` days after 1970-01-01.
struct Rota {
  int firstDay = 0, days = 1;
  RECORD(Rota, firstDay, days)

  std::int64_t PeriodAt(Seconds moment) const { return (moment - firstDay * day) / (days * day); }
  Seconds StartOf(std::int64_t period) const { return (firstDay + period * days) * day; }
  Seconds EndOf(std::int64_t period) const { return StartOf(period + 1); }
};
constexpr Rota weeks{.firstDay = 4, .days = 7};  // from Monday to Sunday

/// Amounts by the names of their kinds: {"coins": 500, "keys": 2}. Each kind of reply has its own numbers for them.
using Goods = OrderedMap<std::string, int>;

/// A made-up player.
struct Rival {
  std::string name, country;
  int level = 1, avatar = 1;
  int best = 0;  // the best run of a usual week
  bool vip = false;
  std::string picture;     // a file of pictures/, without ".png"
  std::string facebookId;  // of the desktop SDK's friends
  RECORD(Rival, name, country, level, avatar, best, vip, picture, facebookId)
};

/// Who ends a season between the two bounds gets the goods. `lower` is the worse bound: a score, or a place.
struct Band {
  std::string name;
  int lower = 0, ceil = 0;
  Goods goods;
  RECORD(Band, name, lower, ceil, goods)
};

/// The weekly seasons, in which the best run counts.
struct Honour {
  int group = 0;  // players in one list
  std::vector<Band> bands;
  RECORD(Honour, group, bands)
};

/// The seasons of the scoring challenge, in which all runs of the first days add up.
struct Challenge {
  Rota seasons;
  int activeDays = 1;  // a season is a whole multiple of it
  int group = 0;
  int runs = 0;  // a rival's total is so many of its best runs
  std::vector<Band> bands;
  RECORD(Challenge, seasons, activeDays, group, runs, bands)
};

struct Pass {
  int days = 0;
  RECORD(Pass, days)
};

struct Campaign {
  std::string code;
  std::string product;     // the bill id that it sells; empty: none
  int from = 0, days = 0;  // days of the rota, counted from 0
  RECORD(Campaign, code, product, from, days)
};

struct Wording {
  std::string title, text;
  RECORD(Wording, title, text)
};

struct Mail {
  int days = 0;  // until it runs out
  /// By language: "zh-Hans", "zh-Hant", "ja", "en".
  OrderedMap<std::string, Wording> wordings;
  Goods goods;
  RECORD(Mail, days, wordings, goods)
};

struct Code {
  Goods goods;
  bool expired = false;
  RECORD(Code, goods, expired)
};

/// The files of content/standins/server/ as one record. They tell lengths and rotas, never dates.
struct Tables {
  static Tables Read();  // throws std::runtime_error with the file's name

  // players.json
  std::string country;        // of whoever asks
  std::vector<Rival> rivals;  // the best first
  // seasons.json
  Honour honour;
  Challenge challenge;
  Pass pass;
  // campaigns.json
  Rota campaignRota;
  std::vector<Campaign> campaigns;
  // mails.json
  std::string sender;
  OrderedMap<std::string, Mail> firstMails;  // by id; they wait for a new player
  Mail weeklyGift;
  std::vector<Goods> gifts;  // take turns in `weeklyGift`
  Mail placeMail;
  std::vector<Band> placeBands;  // the goods of `placeMail`
  // codes.json
  OrderedMap<std::string, Code> codes;  // in capitals

  RECORD(Tables, country, rivals, honour, challenge, pass, campaignRota, campaigns, sender, firstMails, weeklyGift,
         gifts, placeMail, placeBands, codes)
};

constexpr std::string_view tablesFolder = "standins/server/";  // below content/

}  // namespace play::standin
