#include "engine/core/fields.h"
#include "game/season/words/daily_words_data.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// The menu's button to the word of the day. It has a red dot until the player has looked at the word.
class LettersBtnHelper : public Component {
 public:
  COMPONENT(LettersBtnHelper, tip)
  ACTIONS(LettersBtnHelper, OnClickLetters)
  Ref<Badge> tip;

  void Created() override { UIScreenController::Instance().OnPopupClosed.Add(this, &LettersBtnHelper::Refresh); }
  void Enabled() override { Refresh({}); }

  void OnClickLetters() {
    DailyWordsData::dailylettersShowYellowBtn.Set(1);
    UIScreenController::Instance().PushPopup("LettersCollectionPopup");
  }

 private:
  void Refresh(const std::string& /*closedPopup*/) { tip->Show(DailyWordsData::dailylettersShowYellowBtn() == 0); }
};
DEFINE(LettersBtnHelper)

}  // namespace play
