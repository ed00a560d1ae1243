/*
 * Keeps the player's own row up to date and handles renaming. UpdateUI chooses the list that rank
 * and score are taken from, and Refresh redraws everything from that list, ServerManager and
 * PlayerInfo. While enabled, the cell also redraws itself when the name, rank or country changes.
 */
#include "game/social/ranks/my_rank_cell.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/text_field.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/name_tools.h"
#include "game/data/strings.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/profile/vip.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/social/lists/portrait.h"
#include "game/social/ranks/weekly_list.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/sheet.h"

namespace play {

DEFINE(MyRankCell)

void MyRankCell::Enabled() {
  ServerManager& server = ServerManager::Instance();
  // Each registration here needs its counterpart in Disabled, with the same method. There is no
  // redraw at this point: RankScreen calls UpdateUI when it opens.
  server.RegisterOnPlayerNameChange(this, &MyRankCell::Refresh);
  server.RegisterOnRankIDChange(this, &MyRankCell::Refresh);
  server.RegisterOnCountryCodeChange(this, &MyRankCell::Refresh);
}

// Repeated on each step, so the row follows when the list changes its width.
void MyRankCell::Step() { Get<Widget>()->SetWidth(list->width()); }

void MyRankCell::Disabled() {
  ServerManager& server = ServerManager::Instance();
  server.UnregisterOnPlayerNameChange(this, &MyRankCell::Refresh);
  server.UnregisterOnRankIDChange(this, &MyRankCell::Refresh);
  server.UnregisterOnCountryCodeChange(this, &MyRankCell::Refresh);
}

void MyRankCell::Show() {
  PlayerInfo& player = PlayerInfo::Instance();
  if (!player.autoShowChangePlayerName() || !ServerManager::Instance().CanUploadPlayerName()) return;
  // Cleared before the panel opens, so the offer is made once, even if the player closes the panel
  // without choosing a name.
  player.autoShowChangePlayerName.Set(false);
  OnChangeNameClick();
}

void MyRankCell::UpdateUI(WeeklyList* shown) {
  shown_ = shown;
  Refresh();
}

void MyRankCell::Refresh() {
  // Null both when no list is chosen yet and when the list has no row of the player; dashes are
  // shown then.
  const TopRun* own = shown_ ? shown_->OwnRow() : nullptr;
  rankLbl->SetText(own ? AmountText(own->rank) : "--");
  scoreLbl->SetText(own ? AmountText(own->highestScore) : "----");
  const ServerManager& server = ServerManager::Instance();
  // The name is the player's own text, so markup in it must appear as plain characters.
  playerNameLbl->SetText(Label::EscapeMarkup(NameTools::DisplayName(server.OwnName())));
  changeNameBtn->SetActive(server.CanUploadPlayerName());
  playerLevelLbl->SetText(
      Format(Strings::Get(LanguageKey::RANK_SCREEN_LV_LABEL), PlayerInfo::Instance().amountOfLevel()));
  // Without a country code the flag keeps its present sprite.
  if (server.CountryCode()) coutrySpr->SetSprite(FlagSprite(server.CountryCode()->Value()));
  vipSpr->SetActive(Vip::IsMember());
}

// ---- renaming

void MyRankCell::OnChangeNameClick() {
  inputGo->object().SetActive(true);
  if (StringKeyValue* name = ServerManager::Instance().PlayerName()) inputField->SetText(name->Value());
}

void MyRankCell::SubmitNameClick() {
  // Returns before the panel closes, so what the player typed is still there for another try.
  if (!GlobalInit::CheckNetwork()) return UISliderInController::OnNetErrorPickedUp();
  // A name of nothing but blanks becomes empty here: the panel closes and nothing is uploaded.
  const std::string typed = Trim(inputField->text);
  inputGo->Close();
  if (!typed.empty()) ServerManager::Instance().UploadPlayerName(typed);  // sends nothing if the name hasn't changed
}

}  // namespace play
