#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/controls/toggle.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/screens/menu/settings/settings_popup.h"
#include "game/startup/global_init.h"
#include "game/startup/language_init.h"
#include "game/ui/language.h"

namespace play {

/// One language in the list of the settings. Its switch is on while the game uses this language.
class LanguageToggle : public Component {
 public:
  COMPONENT(LanguageToggle, languagekey, currenttoggle, text)
  ACTIONS(LanguageToggle, OnChangeLanguage)
  languageInit languagekey = languageInit::English;
  Ref<Toggle> currenttoggle;
  Ref<Label> text;

  void Enabled() override { text->SetText(SettingsPopup::NativeNameOf(language())); }
  void Step() override { currenttoggle->SetValue(Strings::Language() == language()); }

  void OnChangeLanguage(bool on) {
    if (!on || Strings::Language() == language()) return;
    try {
      Language::Set(language());
      GlobalInit::InitLanguage.Set(language());
    } catch (const std::exception& error) {  // its file is damaged; the choice isn't saved, so the next start works
      LogError(error.what(), this);
    }
    if (SettingsPopup* popup = GetAbove<SettingsPopup>()) popup->RefreshLabel();
  }

 private:
  std::string language() const { return Description(languagekey).value(); }
};
DEFINE(LanguageToggle)

}  // namespace play
