#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/text_field.h"
#include "game/net/server_manager.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/rating.h"
#include "game/run/run_context.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "RatingPopup" asks whether the game is liked. A yes leads to the store, a no to a letter to the makers.
class RatingPopup : public UIBaseScreen {
 public:
  COMPONENT(RatingPopup, rateGoodorBad, rateLikego, rateSuggestion, Suggestion_obj, Email_Field, Suggestion_Field)
  ACTIONS(RatingPopup, OnClickGOOD, OnClickBAD, OkClicked, Suggestion, SubmitSuggestion)
  Ref<Object> rateGoodorBad, rateLikego, rateSuggestion, Suggestion_obj;  // question, yes, no, letter: one at a time
  Ref<TextField> Email_Field, Suggestion_Field;

  void Show() override {
    runContext->isPopRating = true;
    UIBaseScreen::Show();
    if (!Rating::answer.IsSet()) ShowPanel(*rateGoodorBad);
    else ShowPanel(Rating::answer() == Rating::settled ? *rateSuggestion : *rateLikego);
    TutorialController::newplayercanshowAD.Set(1);
  }

  void OnClickGOOD() {
    Rating::answer.Set(Rating::liked);
    ShowPanel(*rateLikego);
  }
  void OnClickBAD() {
    Rating::answer.Set(Rating::settled);
    ShowPanel(*rateSuggestion);
  }

  void OkClicked() {
    Rating::answer.Set(Rating::settled);
    TavroSdk::Instance().Rate();
    Close();
  }

  void Suggestion() { ShowPanel(*Suggestion_obj); }
  void SubmitSuggestion() {
    if (Email_Field->text.empty() || Suggestion_Field->text.empty()) return;
    OrvelApp::AddResponse(Email_Field->text, Suggestion_Field->text, LogReply);
    Close();
  }

 private:
  void ShowPanel(const Object& shown) {
    for (const Ref<Object>& panel : {rateGoodorBad, rateLikego, rateSuggestion, Suggestion_obj})
      panel->SetActive(panel.get() == &shown);
  }

  static void LogReply(const ReplyText& reply) {
    LogInfo(Format("nickname{0}=={1}={2}", ServerManager::Instance().GetPlayerName(),
                   TavroSdk::Instance().GetConfig(TavroSdk::CONFIG_KEY_VERSION_CODE), reply.value_or("")));
  }
};
DEFINE(RatingPopup)

}  // namespace play
