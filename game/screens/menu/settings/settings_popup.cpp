/*
 * Connects the widgets of the settings with the services behind them. Show hides the inner sheets
 * and fills the widgets from the current state; taps then go on to the audio player, the server,
 * the gift codes or the login services. Answers come back later through events, and Step polls
 * whether the player may rename by now. These answers mostly lead to the same refresh methods that
 * Show uses, so the popup can be opened before a login has finished.
 */
#include "game/screens/menu/settings/settings_popup.h"

#include <algorithm>

#include "engine/content/settings.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/my_tween.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/text_field.h"
#include "engine/widgets/controls/toggle.h"
#include "engine/widgets/panel.h"
#include "game/data/language_key.h"
#include "game/data/name_tools.h"
#include "game/data/strings.h"
#include "game/net/facebook_manger.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/platform/tavro_sdk.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/social/mail/recode_manager.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/sheet.h"

namespace play {

DEFINE(SettingsPopup)

namespace {

struct NativeName {
  std::string_view language, nativeName;
};
// The search compares exactly, so the left column must keep the spelling and case of the game's
// language names, as in "chinese_traditional".
constexpr NativeName nativeNames[] = {
    {"English", "English"},      {"Chinese", "简体中文"},     {"chinese_traditional", "繁體中文"},
    {"Japanese", "日本語"},      {"Portuguese", "Português"}, {"Portuguese_Brasil", "Português Brasileiro"},
    {"Spanish", "Español"},      {"Turkish", "Türkçe"},       {"Russian", "Русский язык"},
    {"Indonesian", "Indonesia"}, {"French", "Français"},      {"German", "Deutsch"},
};

std::string PlayerName() { return NameTools::DisplayName(ServerManager::Instance().OwnName()); }

}  // namespace

void SettingsPopup::Enabled() {
  ServerManager::Instance().RegisterOnPlayerNameChange(this, &SettingsPopup::RefreshPlayerNameUI);
}

// Has to name the same object and method as Enabled, so that a disabled popup gets no more calls
// about name changes.
void SettingsPopup::Disabled() {
  ServerManager::Instance().UnregisterOnPlayerNameChange(this, &SettingsPopup::RefreshPlayerNameUI);
}

void SettingsPopup::Show() {
  // A sheet that was open when the popup was last left would otherwise appear again with it.
  for (const Ref<Sheet>& sheet : {changeNamePanel, sendRecodePanel, changLanguagePanel})
    sheet->object().SetActive(false);
  UIBaseScreen::Show();
  RefreshPlayerNameUI();
  RefreshLabel();
  // Any volume other than 0 counts as on, while the handlers below write only 1 or 0.
  musicToggle->SetValue(AudioPlayer::MusicVolume() != 0);
  soundToggle->SetValue(AudioPlayer::EffectVolume() != 0);
  copyTipObj->alpha = 0;
  SetGoogleLogin(TavroSdk::Instance().IsGoogleLogin());
  RefreshFacebookUI();
}

/// The login may be completed while the popup is open.
void SettingsPopup::Step() {
  // canRename_ holds the answer that the last refresh used, so the widgets are updated only when
  // the answer changes, not on each Step.
  if (isActive() && canRename_ != ServerManager::Instance().CanUploadPlayerName()) RefreshPlayerNameUI();
}

// ---- sound and language

void SettingsPopup::OnChangeMusicStatus(bool on) { AudioPlayer::SetMusicVolume(on ? 1 : 0); }
void SettingsPopup::OnChangeSoundStatus(bool on) { AudioPlayer::SetEffectVolume(on ? 1 : 0); }
void SettingsPopup::OnClickChangeLanguage() { changLanguagePanel->object().SetActive(true); }

// The result points into the constant table and not into the argument, so a caller may pass a
// temporary string, as LanguageToggle does.
std::string_view SettingsPopup::NativeNameOf(std::string_view language) {
  const NativeName* found = std::ranges::find(nativeNames, language, &NativeName::language);
  return found == std::end(nativeNames) ? std::string_view() : found->nativeName;
}

// LanguageToggle calls this after a change of language, because these labels get finished text
// instead of a key.
void SettingsPopup::RefreshLabel() {
  playerNameLbl->SetText(PlayerName());
  languagelable->SetText(NativeNameOf(Strings::Language()));
  privatlab->SetText("[url=" + Setting("privacyPage") + "]" +
                     Strings::Get(LanguageKey::UI_POPUP_SUBSCRIBE_URL_PRIVACY_POLICY) + "[/url]");
  version->SetText(Format(Strings::Get(LanguageKey::SET_VERSION_LAB),
                          TavroSdk::Instance().GetConfig(TavroSdk::CONFIG_KEY_VERSION_NAME)));
}

// ---- name and id

void SettingsPopup::RefreshPlayerNameUI() {
  playerNameLbl->SetText(PlayerName());
  canRename_ = ServerManager::Instance().CanUploadPlayerName();
  changeNameBtn->SetUsable(canRename_);
  const std::string id = SecondManager::Instance().localuuid();
  uuidShowLab->SetText(id);
  // Hides the parent too, so nothing beside the label is left standing without an id.
  uuidShowLab->object().parent()->SetActive(!id.empty());
}

void SettingsPopup::OnChangeNameClick() {
  changeNamePanel->object().SetActive(true);
  // Starts from the stored name, not from the DisplayName form on the label. Without a name
  // record, the field keeps the text it had.
  if (StringKeyValue* name = ServerManager::Instance().PlayerName()) inputField->SetText(name->Value());
}

void SettingsPopup::SubmitNameClick() {
  // Checked before the sheet closes, so a player who is offline keeps the typed name and can try
  // again.
  if (!GlobalInit::CheckNetwork()) return UISliderInController::OnNetErrorPickedUp();
  changeNamePanel->Close();
  // "  ab " is uploaded as "ab". If only spaces were typed, the sheet closes and the name stays.
  if (const std::string name = Trim(inputField->text); !name.empty()) ServerManager::Instance().UploadPlayerName(name);
}

void SettingsPopup::OnClickCopyUId() {
  keyboard->SetClipboard(SecondManager::Instance().localuuid());
  // A tap while the tip is visible copies again but starts no second routine, as two of them would
  // both write the alpha.
  if (!copyTip_.Running()) copyTip_ = Start(ShowCopyTip());
}

Routine SettingsPopup::ShowCopyTip() {
  copyTipObj->alpha = 1;
  // Real time, so the tip also goes away while the game's clock stands still.
  co_await RealSeconds(1);
  Routine fade = myTween::RealtimeTo(1, 1, 0, [this](float alpha) { copyTipObj->alpha = alpha; });
  // Waiting for the fade keeps copyTip_ running until the tip is gone, which the check in
  // OnClickCopyUId relies on.
  co_await std::move(fade);
}

// ---- gift codes

void SettingsPopup::OnSendGiftClick() {
  sendRecodePanel->object().SetActive(true);
  inputRecodeField->SetText("");
}

void SettingsPopup::SendGiftRecode() {
  if (!sendRecodePanel->isOpen()) return;  // a second press of the enter key
  // Closing the sheet is what makes the check above turn away a second press.
  sendRecodePanel->Close();
  RecodeManager::SendRecode(Trim(inputRecodeField->text));  // phones add a space after a word
}

// ---- accounts and pages

void SettingsPopup::RefreshFacebookUI() {
  const bool isConnected = FacebookManger::Instance().facebookHasLogin;
  loginFacebookGo->SetActive(!isConnected);
  hasLoginFacebookGo->SetActive(isConnected);
}

void SettingsPopup::OnFacebookLoginClick() {
  FacebookManger& facebook = FacebookManger::Instance();
  // The player may tap again before an answer has come. Removing the old handler first means that
  // one result is handled once.
  facebook.OnFacebookLoginResult.Remove(this);
  facebook.OnFacebookLoginResult.Once(this, &SettingsPopup::OnLoginFacebookResult);
  facebook.LoginFacebook();
}

/// The server learns of the new login only later, so the name is taken from the social network's profile.
void SettingsPopup::OnLoginFacebookResult(bool ok) {
  if (!ok) return;
  RefreshFacebookUI();
  RefreshPlayerNameUI();
  // Must follow RefreshPlayerNameUI, which sets the button and the label from the server's data.
  // canRename_ keeps the server's answer, so Step doesn't undo this until that answer changes.
  changeNameBtn->SetUsable(false);
  if (const auto& me = FacebookManger::Instance().me) playerNameLbl->SetText(me->name);
}

void SettingsPopup::OnGoogleClick() {
  TavroSdk& sdk = TavroSdk::Instance();
  // A tap has three outcomes: with a known login it opens the achievements; if the login happened
  // unnoticed, it only updates the label, and the next tap opens them; otherwise it starts a
  // login.
  if (isGoogleLogin_) return sdk.ShowGoogleAchievements();
  if (sdk.IsGoogleLogin()) return SetGoogleLogin(true);
  using Listener = TavroSdkListener;
  for (Event<GoogleEventType>* event :
       {&*Listener::OnSilentLoginGoogleEvent, &*Listener::OnLoginGoogleEvent, &*Listener::OnLogoutGoogleEvent}) {
    // Prevents a second registration when the player taps again. Unlike the Facebook handler, this
    // one stays after the first event, so a later logout also reaches the label.
    event->Remove(this);
    event->Add(this, &SettingsPopup::OnGoogleEvent);
  }
  sdk.LoginGoogle();
}

// Other types, such as a failed login, are only logged and leave the label as it is.
void SettingsPopup::OnGoogleEvent(GoogleEventType type) {
  LogInfo("Google: " + ToString(type));
  if (type == GoogleEventType::LoginSuccess) SetGoogleLogin(true);
  if (type == GoogleEventType::LogoutSuccess) SetGoogleLogin(false);
}

// Flag and label change together, because the label tells what the next tap in OnGoogleClick will
// do.
void SettingsPopup::SetGoogleLogin(bool signedIn) {
  isGoogleLogin_ = signedIn;
  googleLbl->SetKey(ToString(signedIn ? LanguageKey::UI_POPUP_SETTING_LOOK : LanguageKey::UI_POPUP_SETTING_LGIN));
}

void SettingsPopup::URL() { FacebookManger::URL(); }
// Uses the same setting as the link in RefreshLabel, so both lead to one page.
void SettingsPopup::URL_Fb_private() { OpenExternalUrl(Setting("privacyPage")); }

}  // namespace play
