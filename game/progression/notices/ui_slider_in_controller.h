#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/character_type.h"

namespace play {

class LetterTaskHelper;
class UIMessageHelper;
class UISlideIn;
class Widget;

/// What a notice is about. This decides how it looks.
ENUMERATION(SlideInType,
  TopRunTip = 0, Task, TaskSet, Achievement, Unlock, ErrorMessage, BattlePass, DailyChallenge, BondSystem,
  goToDailyRank, lettersTask, lettersTaskComplete)

/// Shows the notices of the whole game. To show one, any code calls the `On…` function for what has happened. The
/// notices slide in at the top of the screen, one after another, even in a paused game. This class also shows one-line
/// messages, which use game time. If no loaded scene has this component, nothing is shown.
class UISliderInController : public Component {
 public:
  COMPONENT(UISliderInController, taskSlide, messageSlide, letterSlide, place, messageHelper, teachingHoverboard)
  Ref<UISlideIn> taskSlide;           // for things that the player has achieved
  Ref<UISlideIn> messageSlide;        // for messages to the player
  Ref<LetterTaskHelper> letterSlide;  // for the day's word
  Ref<Widget> place;                  // contains these three, and is as large as the one that is shown
  Ref<UIMessageHelper> messageHelper;
  Ref<Object> teachingHoverboard;  // the hint that explains how to start the board

  // ---- what happens
  static void OnTaskCompleted(std::string_view message);
  static void OnTaskSetCompleted();
  static void OnAchievementCompleted(std::string_view message);  // the achievement's title, "_" and its number
  static void OnBattlePassCompleted(std::string_view message);
  static void OnDailyChallengeCompleted(std::string_view message);
  static void OnGoToDailyRank(std::string_view message);
  static void OnLetterTaskShowLetter(std::string_view index);  // the letter's index in the word
  static void OnLetterTaskShowComplete(std::string_view lastLetter);
  // These four show nothing while the result of a run is open.
  static void OnNetErrorPickedUp();
  static void OnDataErrorPickedUp();
  static void OnGetSuccessPickedUp();  // a ranking has been loaded
  static void OnTrialFinished();
  static void OnNoFreeViewPickedUp();                // no video is ready
  static void OnRecodeStatusPickedUp(bool success);  // whether a gift code was accepted
  static void OnNeedEnoughLevel(int level);
  static void OnBondNeedEnoughLevel(int level);
  static void OnNeedEnoughSymbol(std::string_view symbol);
  static void OnErrorMessage(std::string_view description);

  /// Holds back news of what the player has achieved. (An open chest and the popup for a new level do so, too.) The
  /// card that is being shown leaves, and comes again later, unless there was time to read it. Answers to a tap, such
  /// as "no video is ready", are still shown at once.
  static void SetStop(bool stop);
  static void Resume();                  // shows what was held back, if nothing holds it back any more
  static int NumberOfTaskSetSlideIns();  // how many notices of completed sets are waiting

  // ---- messages of one line
  static void QueueMessage(std::string_view message);
  static bool ShowsMessage();            // a message is shown or waiting
  static void ShowTeachingHoverboard();  // for three seconds
  static void HideTeachingHoverboard();  // at once

  void Created() override;
  void LateStep() override {
    if (slidingIn_.Running()) UpdatePosition(false);
  }

 private:
  struct SlideIn {
    SlideInType type;
    std::string payload;
    bool operator==(const SlideIn&) const = default;
  };
  static UISliderInController* Instance();
  static void QueueSlideIn(SlideInType type, std::string_view payload);
  void ShowSlideIns();
  bool MayShow(SlideInType type) const;
  Routine SlideQueueIn();
  void WarnNotSaved();
  UISlideIn* FillCard(const SlideIn& slideIn);
  Routine ShowMessages();
  Routine HideHintLater();
  void OnSymbolPickUp(CharacterType type);
  void UpdatePosition(bool atOnce);

  std::deque<SlideIn> queueSliderIn_;
  std::deque<std::string> queueMessage_;
  RoutineHandle slidingIn_, showingMessages_, hidingHint_;
  std::string_view dailyIcon_ = "medal";  // the icon of the last daily task whose title was known
  bool isStopped_ = false;                // SetStop holds the news back
};

}  // namespace play
