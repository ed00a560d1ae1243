/*
 * Sends the user and the ranking list as a form to the removal host. The reply is logged when it
 * arrives; if it has no text, an empty string is logged.
 */
#include "game/reserve/delete_player_in_rank.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/net/hosts.h"
#include "game/net/network_request.h"

namespace play {

DEFINE(DeletePlayerInRank)

void DeletePlayerInRank::Delete() {
  const FormFields form =
      NetworkConnect::Form(RequestCommand::DeleteUserInRank, {{"user_id", userId}, {"rank_key", rankKey}});
  WhenReplied(http->Post(Hosts::Removal() + "/Appdata/deleteRankUser", form, NetworkRequest::limits),
              [](const ReplyText& text) { LogInfo(text.value_or("")); });
}

}  // namespace play
