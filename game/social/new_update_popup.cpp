/*
 * One popup with two faces, chosen by ShowUpdate, which must be set before Show reads it. Both
 * faces show the same two rewards: as a promise beside the offer, or as goods to collect. Show
 * also remembers the index that GetReward stores after paying.
 */
#include "game/social/new_update_popup.h"

#include "engine/core/fields.h"
#include "engine/draw/particles.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/tavro_sdk.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/update/ui_reward_helper.h"

namespace play {

DEFINE(NewUpdatePopup)

void NewUpdatePopup::Show() {
  using enum LanguageKey;
  UIBaseScreen::Show();
  const bool offer = *ShowUpdate;
  titleLbl->SetText(Strings::Get(offer ? UI_POPUP_NEWUPDATE_TITLE : UI_POPUP_NEWUPDATE_REWARD_TITLE));
  contentLbl->SetText(Strings::Get(offer ? UI_POPUP_NEWUPDATE_EXPLAIN : UI_POPUP_NEWUPDATE_REWARD_EXPLAIN));
  updateGo->SetActive(offer);
  getRewardGo->SetActive(!offer);
  closeBtn->SetActive(offer);

  UpdateReward one, two;
  // Without a manager, both rewards keep their default values, and nextRewardIndex_ stays as it
  // was.
  if (UpdateRewardManager* rewards = UpdateRewardManager::Instance())
    nextRewardIndex_ = rewards->GetUpdateRewardInfo(one, two);
  uiReward1->RefreshUI(one);
  uiReward2->RefreshUI(two);
}

void NewUpdatePopup::GetApp() {
  TavroSdk& sdk = TavroSdk::Instance();
  sdk.GetApp(sdk.GetConfig(TavroSdk::CONFIG_KEY_PACKAGE_NAME));
}

void NewUpdatePopup::GetReward() {
  uiReward1->GetReward(1);
  uiReward2->GetReward(1);
  // The index and the flag change together with the rewards, ahead of a single save, so the saved
  // progress matches what has been paid.
  PlayerInfo::Instance().updateRewardIndex.Set(nextRewardIndex_);
  PlayerInfo::Instance().updateFromLastApp.Set(false);
  SaveTogether();
  AudioPlayer::Instance().PlaySound("Get_reward_sfx", true);
  getRewardPs->Play();
  Close();
}

}  // namespace play
