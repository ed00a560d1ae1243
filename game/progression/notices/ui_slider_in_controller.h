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

/// What a notification is about; it decides how it looks.
ENUMERATION(SlideInType,
  TopRunTip = 0, Task, TaskSet, Achievement, Unlock, ErrorMessage, BattlePass, DailyChallenge, BondSystem, goToDailyRank, lettersTask,
  lettersTaskComplete)

/// The notifications of the whole game. Whatever happens is told here from anywhere, and slides in at the top of the
/// screen, one after the other, in a paused game, too. Beside them it shows one-line messages in the run's own time.
/// Where no scene has it, nothing is shown.
class UISliderInController : public Component {
 public:
  COMPONENT(UISliderInController, taskSlide, messageSlide, letterSlide, place, messageHelper, teachingHoverboard)
  Ref<UISlideIn> taskSlide;           // what the player has done
  Ref<UISlideIn> messageSlide;        // what he is told
  Ref<LetterTaskHelper> letterSlide;  // the word of the day
  Ref<Widget> place;                  // holds the three, and is as large as the one on show
  Ref<UIMessageHelper> messageHelper;
  Ref<Object> teachingHoverboard;  // the hint how to start the board

  // ---- what happens
  static void OnTaskCompleted(std::string_view message);
  static void OnTaskSetCompleted();
  static void OnAchievementCompleted(std::string_view message);  // its title, "_" and its number
  static void OnBattlePassCompleted(std::string_view message);
  static void OnDailyChallengeCompleted(std::string_view message);
  static void OnGoToDailyRank(std::string_view message);
  static void OnLetterTaskShowLetter(std::string_view description);
  static void OnLetterTaskShowComplete(std::string_view description);
  // These four say nothing at the result of a run.
  static void OnNetErrorPickedUp();
  static void OnDataErrorPickedUp();
  static void OnGetSuccessPickedUp();  // a ranking
  static void OnTrialFinished();
  static void OnNoFreeViewPickedUp();                // no video is ready
  static void OnRecodeStatusPickedUp(bool success);  // of a code that was typed in
  static void OnNeedEnoughLevel(int level);
  static void OnBondNeedEnoughLevel(int level);
  static void OnNeedEnoughSymbol(std::string_view symbol);
  static void OnErrorMessage(std::string_view description);

  /// Holds back the news of what the player has reached, as an open chest does. What is on show leaves, and comes again
  /// unless it was read. An answer to a tap, such as that there is no video, comes at once.
  static void SetStop(bool stop);
  static void GoOn();                    // with what was held back, if nothing does so any more
  static int NumberOfTaskSetSlideIns();  // that wait

  // ---- messages of one line
  static void QueueMessage(std::string_view message);
  static bool ShowsMessage();            // or one waits
  static void ShowTeachingHoverboard();  // for three seconds
  static void HideTeachingHoverboard();  // at once

  void Created() override;
  void LateStep() override {
    if (slides_.Running()) GoToPlace(false);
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
  void TellThatNothingIsSaved();
  UISlideIn* SetUp(const SlideIn& slideIn);
  Routine ShowMessages();
  Routine HideHintLater();
  void OnSymbolPickUp(CharacterType type);
  void GoToPlace(bool atOnce);

  std::deque<SlideIn> queueSliderIn_;
  std::deque<std::string> queueMessage_;
  RoutineHandle slides_, messages_, hint_;
  std::string_view dailyIcon_ = "medal";  // of the last daily task whose title was known
  bool stopping_ = false;
};

}  // namespace play
