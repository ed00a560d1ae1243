/*
 * Asks for an opinion and leads the player on by the answer, showing one of four panels at a time.
 * The answer is stored in Rating::answer, from which Show chooses the first panel: the question
 * while nothing is stored, otherwise the one for yes or no. A letter goes out through
 * OrvelApp::AddResponse, and its reply arrives in HandleReply. Between the two, isSending_ tells
 * whether the popup still waits for that reply.
 */
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/text_field.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/net/server_manager.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/rating.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/run_context.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "RatingPopup" asks whether the player likes the game. A yes leads to the store, a no to a letter to the developers.
class RatingPopup : public UIBaseScreen {
 public:
  COMPONENT(RatingPopup, rateGoodorBad, rateLikego, rateSuggestion, Suggestion_obj, Email_Field, Suggestion_Field,
            submitBtn)
  ACTIONS(RatingPopup, OnClickGOOD, OnClickBAD, OkClicked, Suggestion, SubmitSuggestion)
  Ref<Object> rateGoodorBad, rateLikego, rateSuggestion, Suggestion_obj;  // question, yes, no, letter: one at a time
  Ref<TextField> Email_Field, Suggestion_Field;
  Ref<Button> submitBtn;

  void Show() override {
    runContext->isPopRating = true;
    UIBaseScreen::Show();
    // Forgets a letter that was under way when the popup was last closed, so that HandleReply
    // leaves this showing alone while nothing has been sent from it.
    isSending_ = false;
    if (!Rating::answer.IsSet()) ShowPanel(*rateGoodorBad);
    else ShowPanel(Rating::answer() == Rating::neverAskAgain ? *rateSuggestion : *rateLikego);
    TutorialController::newplayercanshowAD.Set(1);
  }

  void OnClickGOOD() {
    Rating::answer.Set(Rating::liked);
    ShowPanel(*rateLikego);
  }
  void OnClickBAD() {
    Rating::answer.Set(Rating::neverAskAgain);
    ShowPanel(*rateSuggestion);
  }

  void OkClicked() {
    Rating::answer.Set(Rating::neverAskAgain);
    TavroSdk::Instance().Rate();
    Close();
  }

  void Suggestion() {
    ShowPanel(*Suggestion_obj);
    submitBtn->SetUsable(true);
  }
  /// The form keeps the letter until the server has received it.
  void SubmitSuggestion() {
    if (Email_Field->text.empty() || Suggestion_Field->text.empty()) return;
    if (!GlobalInit::CheckNetwork()) return ShowNoConnection();
    // The button is blocked against a second letter, and the flag is set before the request goes
    // out, so that even an immediate reply would find it set.
    submitBtn->SetUsable(false);
    isSending_ = true;
    OrvelApp::AddResponse(Email_Field->text, Suggestion_Field->text, WeakCallback(this, &RatingPopup::HandleReply));
  }

 private:
  void ShowPanel(const Object& shown) {
    // Compares addresses, so `shown` has to be one of these four objects; with a copy or another
    // object, all the panels would be hidden.
    for (const Ref<Object>& panel : {rateGoodorBad, rateLikego, rateSuggestion, Suggestion_obj})
      panel->SetActive(panel.get() == &shown);
  }

  void HandleReply(const ReplyText& reply) {
    LogInfo(Format("nickname{0}=={1}={2}", ServerManager::Instance().GetPlayerName(),
                   TavroSdk::Instance().GetConfig(TavroSdk::CONFIG_KEY_VERSION_CODE), reply.value_or("")));
    if (!std::exchange(isSending_, false)) return;  // the popup was closed, and may now contain another letter
    // Any reply with a value counts as received, whatever its text. Without one, the panel stays
    // open and the button works again for another try.
    if (reply) return Close();
    submitBtn->SetUsable(true);
    ShowNoConnection();
  }

  static void ShowNoConnection() {
    UISliderInController::OnErrorMessage(Strings::Get(LanguageKey::UI_TOP_TIP_NET_ERROR));
  }

  bool isSending_ = false;
};
DEFINE(RatingPopup)

}  // namespace play
