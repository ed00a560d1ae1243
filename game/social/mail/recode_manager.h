#pragma once

#include <string_view>

#include "engine/core/enumeration.h"
#include "game/net/reply.h"
#include "game/social/mail/good.h"

namespace play {

ENUMERATION(RecodeResult, Success = 0, OutTime, Invalid, HadUsed, None)

/// Gift codes. Each code works only once, so it is sent only if the disk has room to save the goods. The goods are
/// saved when the reply arrives. They are paid when "RedeemPopup" closes, or at the next start; during a run, at once.
struct RecodeManager {
  static void SendRecode(std::string_view code);  // `code`: as the player has typed it
  static void RecodeListener(const ReplyText& text);
  static RecodeResult result();  // the result of the last code

  static Goods GetRecodes();     // the goods of accepted codes that aren't paid yet
  static void GetRecodeGoods();  // pays these goods

  // How many coins and keys the goods contain
  static int CoinsIn(const Goods& goods);
  static int KeysIn(const Goods& goods);
};

}  // namespace play
