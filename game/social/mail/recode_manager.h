#pragma once

#include <string_view>

#include "engine/core/enumeration.h"
#include "game/net/reply.h"
#include "game/social/mail/good.h"

namespace play {

ENUMERATION(RecodeResult, Success = 0, OutTime, Invalid, HadUsed, None)

/// Gift codes. The server uses a code up when it accepts it, so it is sent only while the disk has room for its
/// goods. They are there from the reply until they are paid: by "RedeemPopup", or at the next start.
struct RecodeManager {
  static void SendRecode(std::string_view code);  // as it was typed
  static void RecodeListener(const ReplyText& text);
  static RecodeResult result();  // of the last code

  static Goods GetRecodes();     // accepted and not yet paid
  static void GetRecodeGoods();  // pays these

  // The sums of the two things that a code can give
  static int CoinsIn(const Goods& goods);
  static int KeysIn(const Goods& goods);
};

}  // namespace play
