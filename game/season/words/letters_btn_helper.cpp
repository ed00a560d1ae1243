#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "game/season/words/daily_words_data.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// The menu's way to the word of the day. It is lit until the player has looked at it.
class LettersBtnHelper : public Component {
 public:
  COMPONENT(LettersBtnHelper, tip, bg)
  ACTIONS(LettersBtnHelper, OnClickLetters)
  Ref<Badge> tip;
  Ref<Sprite> bg;

  void Created() override { UIScreenController::Instance().OnPopupClosed.Add(this, &LettersBtnHelper::Refresh); }
  void Enabled() override { Refresh({}); }

  void OnClickLetters() {
    DailyWordsData::dailylettersShowYellowBtn.Set(1);
    UIScreenController::Instance().PushPopup("LettersCollectionPopup");
  }

 private:
  void Refresh(const std::string& /*closedPopup*/) {
    const bool isNew = DailyWordsData::dailylettersShowYellowBtn() == 0;
    tip->Show(isNew);
    bg->SetSprite(isNew ? "A_menu_btn_yellow" : "A_menu_btn_blue");
  }
};
DEFINE(LettersBtnHelper)

}  // namespace play
