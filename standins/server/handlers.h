#pragma once

#include <nlohmann/json.hpp>
#include <span>
#include <string>
#include <string_view>

#include "engine/content/json.h"
#include "standins/server/database.h"
#include "standins/server/form.h"
#include "standins/server/tables.h"

namespace play::standin {

/// A request, and everything on which its answer may depend.
struct Request {
  const Form& form;
  Seconds now;
  Database& database;
  const Tables& tables;
  const std::string& origin;  // the URL under which the game knows this server
};

// Each function returns the whole reply for a path of game_server.cpp, or throws Refusal.

// users.cpp
Json SignIn(const Request& request);
Json WriteText(const Request& request);
Json ReadTexts(const Request& request);
Json WriteDocument(const Request& request);
Json ReadDocuments(const Request& request);

// weekly_lists.cpp
Json TopList(const Request& request);
Json FriendsList(const Request& request);
Json ListBetweenScores(const Request& request);
Json RemoveFromList(const Request& request);

// groups.cpp
Json PullHonour(const Request& request);
Json PushHonour(const Request& request);
Json HonourFriends(const Request& request);
Json PullChallenge(const Request& request);
Json PushChallenge(const Request& request);

// calendar.cpp
Json PassSeason(const Request& request);
Json Campaigns(const Request& request);

// mail.cpp
Json PersonalMails(const Request& request);
Json MultiMails(const Request& request);
Json DeletePersonalMail(const Request& request);
Json DeleteMultiMail(const Request& request);
Json RedeemCode(const Request& request);
Json SaveFeedback(const Request& request);
Json SaveStatistics(const Request& request);

inline Json Success(Json data = true) { return {{"status", 1}, {"msg", "success"}, {"data", std::move(data)}}; }

/// The number for a kind of goods in a reply: its index in `kinds`, counted from 1.
inline int GoodsNumber(const std::string& kind, std::span<const std::string_view> kinds) {
  const auto found = std::ranges::find(kinds, kind);
  if (found == kinds.end()) throw std::runtime_error("the tables name \"" + kind + "\" where that can't be given");
  return static_cast<int>(found - kinds.begin()) + 1;
}

}  // namespace play::standin
