/*
 * Sends a gift code and carries its goods from the reply to the player's balance. SendRecode saves
 * first, and the reply comes back to RecodeListener, which turns it into a result. For an accepted
 * code, Accept puts the goods in a saved list of unpaid goods, and GetRecodeGoods later empties
 * that list into PlayerInfo. The payment works from the saved list, not from the reply, so it can
 * also run after a restart.
 */
#include "game/social/mail/recode_manager.h"

#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/preference_list.h"
#include "game/profile/save_together.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

// Goods of several codes can pile up here; GetRecodeGoods pays them together.
constexpr PreferenceList<Good> unpaid{"UnpaidRecodeGoods"};

struct LastCode {
  RecodeResult result = RecodeResult::None;
};
Global<LastCode> last;

RecodeResult ResultOf(int status) {
  switch (status) {
    case 200: return RecodeResult::Success;
    case 201: return RecodeResult::OutTime;
    case 202: return RecodeResult::Invalid;
    case 203: return RecodeResult::HadUsed;
    default: return RecodeResult::None;
  }
}

// The goods are on disk before the player hears of them, so quitting with the popup open doesn't
// lose them. The popup is given this code's goods alone.
void Accept(const Goods& goods) {
  unpaid.Add(goods);
  SaveTogetherAtOnce();
  UISliderInController::OnRecodeStatusPickedUp(true);
  const Game* game = Game::Instance();
  if (game && game->IsInGame()) RecodeManager::GetRecodeGoods();  // after a slow reply, a popup would cover the track
  else UIScreenController::Instance().PushPopup("RedeemPopup", goods, RecodeManager::GetRecodeGoods);
}

int Sum(const Goods& goods, std::string_view id) {
  std::int64_t sum = 0;
  for (const Good& good : goods)
    if (good._id == id) sum += good.amount().value_or(0);
  // Added up in 64 bits and then limited: two amounts of 2000000000 give 2147483647 instead of
  // overflowing.
  return static_cast<int>(std::clamp<std::int64_t>(sum, 0, std::numeric_limits<int>::max()));
}

}  // namespace

void RecodeManager::SendRecode(std::string_view code) {
  last->result = RecodeResult::None;
  TrySaveTogether([code = std::string(code)](bool written) {
    if (written) OrvelApp::Recode(code, RecodeListener);
  });
}

void RecodeManager::RecodeListener(const ReplyText& text) {
  constexpr std::string_view path = "/api/Redcode/authRedCode";
  LogInfo("RecodeListener:::" + text.value_or(""));
  last->result = RecodeResult::None;
  if (!text) return UISliderInController::OnNetErrorPickedUp();
  Goods goods;
  try {
    const Json reply = JsonOrNull(text.value_or(""));
    const Json& data = RequiredMember(reply, "data");
    const RecodeResult result = ResultOf(Int(RequiredMember(reply, "status")));
    // ReadGoods may throw, so the result is stored only after it. A success whose goods can't be
    // read leaves the result at None and pays nothing.
    if (result == RecodeResult::Success) goods = ReadGoods(data);
    last->result = result;
  } catch (const JsonError& error) {
    LogUnusable(path, error.what());
    return UISliderInController::OnRecodeStatusPickedUp(false);
  }
  if (last->result == RecodeResult::Success) Accept(goods);
  else if (last->result != RecodeResult::None) UISliderInController::OnRecodeStatusPickedUp(false);
  else LogMissing(path, "number from 200 to 203", "status");
}

RecodeResult RecodeManager::result() { return last->result; }

Goods RecodeManager::GetRecodes() { return unpaid(); }

void RecodeManager::GetRecodeGoods() {
  const Goods goods = unpaid();
  if (goods.empty()) return;
  // Emptied before paying, so a second call finds nothing and returns. The emptied list and the
  // new balance then go into the same save.
  unpaid.Set({});
  PlayerInfo::Instance().EarnCoins(CoinsIn(goods));
  PlayerInfo::Instance().Add(Currency::Keys, KeysIn(goods));
  SaveTogether();
}

int RecodeManager::CoinsIn(const Goods& goods) { return Sum(goods, "1"); }
int RecodeManager::KeysIn(const Goods& goods) { return Sum(goods, "2"); }

}  // namespace play
