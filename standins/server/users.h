#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "standins/server/answers.h"

// Who is who. Each sign-in, as a guest or through the social network, has a user id. The guest and the social user of
// one device are one player, who is known by the guest's id. A rival is a user and a player under one id.
namespace play::standin {

std::string RivalId(const Request& request, const Rival& rival);
const Rival* FindRival(const Request& request, const std::string& id);

/// The player behind a user who has signed in. Throws Refusal for any other id, a rival's too.
std::string PlayerOf(const Request& request, const std::string& user);
/// The form's "user_id". Throws Refusal unless the form's device has signed that user in.
const std::string& OwnUser(const Request& request);
/// The user that others see of a player: the social one, if there is one.
std::string PublicUser(const Request& request, const std::string& player);

std::optional<std::string> PlayerWithFacebookId(const Request& request, const std::string& facebookId);
std::string FacebookIdOf(const Request& request, const std::string& player);  // empty: none

// What a user has stored under a key. A rival's is made from its record.
std::optional<std::string> StoredText(const Request& request, const std::string& user, std::string_view key);
std::optional<Json> StoredDocument(const Request& request, const std::string& user, std::string_view key);
/// Throws Refusal unless `json` is an object.
void StoreDocument(const Request& request, const std::string& user, std::string_view key, const std::string& json);

constexpr std::string_view profileDocument = "OurRun";  // name, country, level, VIP mark, picture and social id

}  // namespace play::standin
