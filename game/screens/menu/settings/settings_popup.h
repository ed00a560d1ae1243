#pragma once

#include <string_view>

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Button;
class Label;
class Panel;
class Sheet;
class TextField;
class Toggle;
enum class GoogleEventType : int;

/// "SettingPopup": the player's name, sound, language, accounts and gift codes. It stores nothing itself.
class SettingsPopup : public UIBaseScreen {
 public:
  COMPONENT(SettingsPopup, playerNameLbl, changeNameBtn, changeNamePanel, inputField, sendRecodePanel, inputRecodeField,
            loginFacebookGo, hasLoginFacebookGo, googleLbl, musicToggle, soundToggle, changLanguagePanel, languagelable,
            uuidShowLab, copyTipObj, version, privatlab)
  ACTIONS(SettingsPopup, OnChangeMusicStatus, OnChangeSoundStatus, OnClickChangeLanguage, OnChangeNameClick,
          SubmitNameClick, OnSendGiftClick, SendGiftRecode, OnClickCopyUId, OnFacebookLoginClick, OnGoogleClick, URL,
          URL_Fb_private)
  Ref<Label> playerNameLbl;
  Ref<Button> changeNameBtn;
  Ref<Sheet> changeNamePanel;
  Ref<TextField> inputField;
  Ref<Sheet> sendRecodePanel;  // for a gift code
  Ref<TextField> inputRecodeField;
  Ref<Object> loginFacebookGo, hasLoginFacebookGo;  // one of them is shown
  Ref<Label> googleLbl;
  Ref<Toggle> musicToggle, soundToggle;
  Ref<Sheet> changLanguagePanel;
  Ref<Label> languagelable;
  Ref<Label> uuidShowLab;
  Ref<Panel> copyTipObj;  // says that the id has been copied
  Ref<Label> version, privatlab;

  static inline Global<bool> IsInPause;  // the pause screen is open

  /// A language's name in that language, such as "Deutsch" for "German". Empty for an unknown language.
  static std::string_view NativeNameOf(std::string_view language);
  void RefreshLabel();  // updates the texts that don't change with the language by themselves

  void OnChangeMusicStatus(bool on);
  void OnChangeSoundStatus(bool on);
  void OnClickChangeLanguage();

  void OnChangeNameClick();
  void SubmitNameClick();  // the label changes once the server has accepted the name
  void OnClickCopyUId();

  void OnSendGiftClick();  // opens the panel for a gift code
  void SendGiftRecode();   // redeems the code

  void OnFacebookLoginClick();
  void OnGoogleClick();
  void URL();             // the game's social page
  void URL_Fb_private();  // its privacy policy

  void Show() override;
  void Step() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void RefreshPlayerNameUI();
  Routine ShowCopyTip();
  void RefreshFacebookUI();
  void OnLoginFacebookResult(bool ok);
  void OnGoogleEvent(GoogleEventType type);
  void SetGoogleLogin(bool signedIn);

  bool isGoogleLogin_ = false;
  bool canRename_ = false;  // whether changeNameBtn is usable now
  RoutineHandle copyTip_;
};

}  // namespace play
