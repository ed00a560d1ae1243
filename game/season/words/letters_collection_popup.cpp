/*
 * Shows the word of the day and the weekday's activity on two tabs of one popup. The popup checks
 * for a new day before it fills a tab, and again once the word has expired while it is open.
 * ShowTab refills the chosen tab and updates the badge, and the word's tab passes each streak cell
 * its position as the day's id.
 */
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/season/weekdays/activity_helper.h"
#include "game/season/words/daily_words_data.h"
#include "game/season/words/spelled_word.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/tabs.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

/// One day of the streak, with its chest.
class DailyChestCell : public Component {
 public:
  COMPONENT(DailyChestCell, description, day, todayobj, normalobj, complateobj, jindu, icon, todayeffectcolor)
  Ref<Label> description, day;
  Ref<Object> todayobj, normalobj;  // the two backgrounds: for today, and for other days
  Ref<Object> complateobj;          // that day's word was spelled
  Ref<Object> jindu;                // the streak has reached that day
  Ref<Sprite> icon;
  glm::vec4 todayeffectcolor{0};  // the outline of the text "Today"

  void Show(int id) {
    const WordTable& table = WordTable::Instance();
    const int streak = DailyWordsData::current_dayRewardID();
    const bool isToday = id == table.StreakDay(streak);
    todayobj->SetActive(isToday);
    normalobj->SetActive(!isToday);
    // The streak alone can't tell whether today's word is done, so today's cell asks for it. With
    // a streak of 2, cells 0 and 1 count as complete unless they are today's.
    complateobj->SetActive(isToday ? DailyWordsData::Instance().isDailyWordComplete() : id < streak);
    jindu->SetActive(id <= streak);

    // Ids count from zero and labels from one. If the table had seven rewards, id 6 would read
    // "7+".
    const std::string number = ToString(id + 1) + (id + 1 == std::ssize(table.WordsReward) ? "+" : "");
    day->SetText(isToday ? "[FFFFFF]" + Strings::Get(LanguageKey::DAILY_CHALLENGE_TODAY_2) + "[-]"
                         : "[0F3D99]" + Format(Strings::Get(LanguageKey::DAILY_CHALLENGE_DAY), number) + "[-]");
    // Show can run again on the same cell after the day has changed, so the outline is also
    // cleared for other days.
    day->outline.color = isToday ? todayeffectcolor : glm::vec4(0);

    icon->SetSprite(table.RewardOf(id).sprite());
    // A reward without a chest template leaves the description as it was.
    if (const ChestTemplate* chest = ChestsData::GetChestTemplate(table.RewardOf(id).reward))
      description->SetText(Format("[{0}]{1}[-]", isToday ? "00553C" : "192A80", Strings::Get(chest->description)));
  }
};
DEFINE(DailyChestCell)

/// The tab for the word of the day, with the streak below the word.
class LettersHelper : public SpelledWord {
 public:
  COMPONENT(LettersHelper, cell)
  std::vector<Ref<DailyChestCell>> cell;

  void Show() override {
    SpelledWord::Show();
    // A cell's place in the list is its day, so the layout must list the cells in order of days.
    for (int id = 0; const Ref<DailyChestCell>& each : cell) each->Show(id++);
  }

 private:
  // Replaces the plain hint that SpelledWord::Show would print. The word has a colour tag inside
  // the question's own, so it stands out.
  std::string Hint() const override {
    const DailyWordsData& words = DailyWordsData::Instance();
    return "[74E7FF]" + words.Question(Format("[fae42e]{0}[-]", words.dailyWord())) + "[-]";
  }
};
DEFINE(LettersHelper)

/// The word of the day and the weekday's activity, each on a tab: "LettersCollectionPopup".
class LettersCollectionPopup : public UIBaseScreen {
 public:
  COMPONENT(LettersCollectionPopup, Title, tabs, lettersHelper, activityHelper, tip)
  ACTIONS(LettersCollectionPopup, ShowTab)
  Ref<Label> Title;
  Ref<Tabs> tabs;
  Ref<LettersHelper> lettersHelper;
  Ref<ActivityHelper> activityHelper;
  Ref<Badge> tip;  // the activity's tab hasn't been opened today

  void Init() override {
    UIBaseScreen::Init();
    CoinBoxSizer& purse = *InitializeCoinbox(true, true, true, true);
    purse.coinAdd->SetActive(false);
    purse.keyAdd->SetActive(false);
  }

  void Show() override {
    UIBaseScreen::Show();
    // This has to come before ShowTab, which reads the day's word and streak.
    NewDay::Check();
    tabs->Select(wordTab);
    ShowTab(wordTab);
  }

  void Step() override {
    // Nothing happens up to and including the moment of expiry, or while something else has the
    // focus; the check then waits until the focus is back.
    if (clock.utc() <= DailyWordsData::Instance().expires() || !onFocus()) return;
    NewDay::Check();
    // The activity's tab isn't refilled here; ShowTab fills the word's tab when the player returns
    // to it.
    if (lettersHelper->object().active()) lettersHelper->Show();
  }

  void ShowTab(int tab) {
    Title->SetKey(ToString(tab == wordTab ? LanguageKey::WORD_OF_THE_DAY_TITLE : LanguageKey::DAILY_CHALLENGE_TODAY_2));
    if (tab == wordTab) {
      activityHelper->Hide();
      lettersHelper->Show();
    } else {
      // Set before the badge is updated below, so opening the activity removes the dot in the same
      // call.
      PlayerInfo::istodayClickChallengeActive.Set(1);
      activityHelper->Show();
    }
    tip->Show(PlayerInfo::istodayClickChallengeActive() == 0);
  }

  void OnLooseFocus() override {
    UIBaseScreen::OnLooseFocus();
    activityHelper->SetCovered(true);
  }
  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    activityHelper->SetCovered(false);
  }

  void Hide() override {
    UIBaseScreen::Hide();
    // Runs whichever tab was open.
    activityHelper->Hide();
  }

 private:
  static constexpr int wordTab = 0;
};
DEFINE(LettersCollectionPopup)

}  // namespace play
