#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "standins/server/handlers.h"

// Users and players. A device signs in as a guest, and perhaps also through the social network. Each of these gets a
// user id of its own, but both belong to the same player, who has the guest's id. A rival has one id, as a user and as
// a player.
namespace play::standin {

std::string RivalId(const Request& request, const Rival& rival);
const Rival* FindRival(const Request& request, const std::string& id);

/// The player to whom a user id belongs. Throws Refusal for any other id, even a rival's.
std::string PlayerOf(const Request& request, const std::string& user);
/// The form's "user_id". Throws Refusal unless the form's device has signed that user in.
const std::string& OwnUser(const Request& request);
/// The user id that others see: that of the social network's user if there is one, otherwise the guest's.
std::string PublicUser(const Request& request, const std::string& player);

std::optional<std::string> PlayerWithFacebookId(const Request& request, const std::string& facebookId);
std::string FacebookIdOf(const Request& request, const std::string& player);  // empty: none

// What a user has stored under a key. For a rival, it comes from the tables.
std::optional<std::string> StoredText(const Request& request, const std::string& user, std::string_view key);
std::optional<Json> StoredDocument(const Request& request, const std::string& user, std::string_view key);
/// Throws Refusal unless `json` is an object.
void StoreDocument(const Request& request, const std::string& user, std::string_view key, const std::string& json);

constexpr std::string_view profileDocument = "OurRun";  // name, country, level, VIP mark, picture and social id

}  // namespace play::standin
