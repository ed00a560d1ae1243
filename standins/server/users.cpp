/*
 * Signs devices in, stores and returns texts and documents, and translates between user ids,
 * players, rivals and social ids. SignIn adds the users and notes in sign_ins which device may act
 * for them. WriteText and WriteDocument look there through OwnUser, so a device has to sign in
 * before it writes. Rivals have no rows in `users`: ids in their range lead to the tables instead.
 */
#include "standins/server/users.h"

#include "engine/core/text.h"

namespace play::standin {

namespace {

// Rivals are numbered from the first id and users from the second, so the two ranges stay apart
// for up to 400000 rivals.
constexpr int firstRivalId = 100001, firstUserId = 500001;

/// Returns the user's id. An unknown user is added, as a new player.
std::string UserFor(const Request& request, std::string_view platform, const std::string& platformId) {
  if (platformId.empty()) throw Refusal("nobody is named");
  Database& database = request.database;
  if (auto known =
          database.Value("SELECT id FROM users WHERE platform = ? AND platform_id = ?", {platform, platformId}))
    return *known;
  // The number of users so far is added to the first id: after two users, the next gets 500003.
  const std::string id = *database.Value("SELECT ? + count(*) FROM users", {firstUserId});
  // ?1 is both the id and the player, so a new user is at first a player of its own.
  database.Run("INSERT INTO users VALUES (?1, ?2, ?3, ?1, ?4)", {id, platform, platformId, request.now});
  return id;
}

// The result is empty for an unknown key, and for a picture or social id that the rival lacks.
std::optional<std::string> RivalText(const Request& request, const Rival& rival, std::string_view key) {
  if (key == "playerName") return rival.name;
  if (key == "countryCode") return rival.country;
  if (key == "playerLevel") return ToString(rival.level);
  if (key == "subscription") return rival.vip ? "yes" : "no";
  if (key == "pictureUrl" && !rival.picture.empty()) return request.origin + "/pictures/" + rival.picture + ".png";
  if (key == "facebookID" && !rival.facebookId.empty()) return rival.facebookId;
  return {};
}

Json RivalProfile(const Request& request, const Rival& rival) {
  const auto text = [&](std::string_view key) { return RivalText(request, rival, key).value_or(""); };
  return {{"playerName", text("playerName")}, {"country", text("countryCode")},
          {"playerLvl", text("playerLevel")}, {"subscription", text("subscription")},
          {"picturlurl", text("pictureUrl")}, {"facebookID", text("facebookID")}};
}

/// Returns an entry for each user in the form's "user_id": `false` if nothing is stored.
Json ReadForEachUser(const Request& request, auto read) {
  // An object from the start, so that a form without users yields {} and not null.
  Json entries = Json::object();
  for (const std::string& user : request.form.List("user_id")) {
    const auto stored = read(request, user, request.form.Text("rk"));
    entries[user] = stored ? Json(*stored) : Json(false);
  }
  return Success(entries);
}

}  // namespace

// ---- users and players

Json SignIn(const Request& request) {
  const std::string& device = request.form.Text("uuid");
  const std::string guest = UserFor(request, "guest", device);
  std::string user = guest;
  if (const std::string* platform = request.form.Find("plat")) {
    if (*platform != "facebook") throw Refusal("plat is unknown");
    user = UserFor(request, *platform, request.form.Text("plat_id"));
    // The social user now belongs to this device's guest, even if it belonged to another device's
    // guest before.
    request.database.Run("UPDATE users SET player = ? WHERE id = ?", {guest, user});
  }
  // Without "plat", both rows are the same, and OR IGNORE drops the second.
  request.database.Run("INSERT OR IGNORE INTO sign_ins VALUES (?1, ?2), (?1, ?3)", {device, guest, user});
  return Success(user);
}

std::string RivalId(const Request& request, const Rival& rival) {
  // The place follows from the rival's address, so `rival` must be an element of the request's
  // table and not a copy. The third one gets 100003.
  return ToString(firstRivalId + (&rival - request.tables.rivals.data()));
}

const Rival* FindRival(const Request& request, const std::string& id) {
  // A text that is no number counts as 0, which gives a negative index and so no rival.
  const std::int64_t index = std::int64_t{ParseInt(id).value_or(0)} - firstRivalId;
  return index >= 0 && index < std::ssize(request.tables.rivals) ? request.tables.rivals.data() + index : nullptr;
}

std::string PlayerOf(const Request& request, const std::string& user) {
  const std::optional<std::string> player = request.database.Value("SELECT player FROM users WHERE id = ?", {user});
  if (!player) throw Refusal("the user is unknown");
  return *player;
}

const std::string& OwnUser(const Request& request) {
  const std::string &device = request.form.Text("uuid"), &user = request.form.Text("user_id");
  if (!request.database.Value("SELECT 1 FROM sign_ins WHERE device = ? AND user = ?", {device, user}))
    throw Refusal("this device has not signed the user in");
  return user;
}

std::string PublicUser(const Request& request, const std::string& player) {
  // A guest's id equals the player's, so the condition leaves only social users; the highest id
  // comes first.
  return request.database.Value("SELECT id FROM users WHERE player = ?1 AND id != ?1 ORDER BY id DESC", {player})
      .value_or(player);
}

std::optional<std::string> PlayerWithFacebookId(const Request& request, const std::string& facebookId) {
  // Rivals without a social id have an empty one, which an empty search text would match.
  for (const Rival& rival : request.tables.rivals)
    if (!facebookId.empty() && rival.facebookId == facebookId) return RivalId(request, rival);
  return request.database.Value("SELECT player FROM users WHERE platform = 'facebook' AND platform_id = ?",
                                {facebookId});
}

std::string FacebookIdOf(const Request& request, const std::string& player) {
  if (const Rival* rival = FindRival(request, player)) return rival->facebookId;
  return request.database
      .Value("SELECT platform_id FROM users WHERE platform = 'facebook' AND id = ?", {PublicUser(request, player)})
      .value_or("");
}

// ---- what users store

std::optional<std::string> StoredText(const Request& request, const std::string& user, std::string_view key) {
  if (const Rival* rival = FindRival(request, user)) return RivalText(request, *rival, key);
  return request.database.Value("SELECT value FROM texts WHERE user = ? AND key = ?", {user, key});
}

std::optional<Json> StoredDocument(const Request& request, const std::string& user, std::string_view key) {
  // For other keys, a rival's id goes on to the query below, like a user's.
  if (const Rival* rival = FindRival(request, user); rival && key == profileDocument)
    return RivalProfile(request, *rival);
  const auto json = request.database.Value("SELECT json FROM documents WHERE user = ? AND key = ?", {user, key});
  if (!json) return std::nullopt;
  return Json::parse(*json);
}

void StoreDocument(const Request& request, const std::string& user, std::string_view key, const std::string& json) {
  // With `false`, the parser reports broken JSON by a discarded value instead of an exception.
  // That is no object either, so it is refused too.
  if (!Json::parse(json, nullptr, false).is_object()) throw Refusal("the document is not a JSON object");
  request.database.Run("INSERT OR REPLACE INTO documents VALUES (?, ?, ?)", {user, key, json});
}

Json WriteText(const Request& request) {
  request.database.Run("INSERT OR REPLACE INTO texts VALUES (?, ?, ?)",
                       {OwnUser(request), request.form.Text("rk"), request.form.Text("rv")});
  return Success();
}

Json WriteDocument(const Request& request) {
  StoreDocument(request, OwnUser(request), request.form.Text("rk"), request.form.Text("json"));
  return Success();
}

Json ReadTexts(const Request& request) { return ReadForEachUser(request, StoredText); }
Json ReadDocuments(const Request& request) { return ReadForEachUser(request, StoredDocument); }

}  // namespace play::standin
