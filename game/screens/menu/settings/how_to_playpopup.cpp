#include <algorithm>
#include <array>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/ui/ui_base_screen.h"

namespace play {

namespace {

struct Explanation {
  struct Row {
    std::string_view icon = {};  // empty: the page has no such row
    LanguageKey text = LanguageKey::NULL_;
  };
  std::array<Row, 4> rows;
  const Preference<int>* firstShow;  // 1 until the page has been shown; then it no longer opens by itself
};
using enum LanguageKey;
// clang-format off
constexpr Explanation pages[] = {  // in the order of DailyChallengeDatas::HowToPlayState, which counts from 1
    {{{{"icon_score1", DAILY_TASK_HELP_DES01}, {"icon_score2", DAILY_TASK_HELP_DES02},
       {"icon_score3", DAILY_TASK_HELP_DES03}, {}}}, &DailyChallengeDatas::firstShowHowToPlay},
    {{{{"icon_crazy1", DAILY_TASK_HELP_DES04}, {"icon_team3", DAILY_TASK_HELP_DES05},
       {"icon_crazy3", DAILY_TASK_HELP_DES06}, {"icon_team2", EVENT_CRAZY_RUNNER_RULES}}}, &CrazyRunner::firstShowHowToPlay},
    {{{{"icon_team1", DAILY_TASK_HELP_DES07}, {"icon_team3", DAILY_TASK_HELP_DES08},
       {"icon_team2", DAILY_TASK_HELP_DES09}, {"icon_team4", DAILY_TASK_HELP_DES10}}}, &TeamWorkData::firstShowHowToPlay},
};
// clang-format on

}  // namespace

/// "HowToPlaypopup" explains the mode that DailyChallengeDatas::HowToPlayState names.
class HowToPlaypopup : public UIBaseScreen {
 public:
  COMPONENT(HowToPlaypopup, card, row)
  Ref<Sprite> card;
  std::vector<Ref<Object>> row;

  void Init() override {
    UIBaseScreen::Init();
    fullHeight_ = card->height();
  }

  void Show() override {
    UIBaseScreen::Show();
    const int state = std::max(*DailyChallengeDatas::HowToPlayState, 1);  // 0 until somebody has set it
    page_ = state <= std::ssize(pages) ? &pages[state - 1] : nullptr;
    if (page_) Fill();
  }

  /// The page counts as seen, however the popup was closed.
  void Hide() override {
    if (page_) std::exchange(page_, nullptr)->firstShow->Set(0);
    UIBaseScreen::Hide();
  }

 private:
  void Fill() {
    constexpr int pitch = 132;
    for (std::size_t i = 0; i < row.size(); ++i) {
      const auto& [icon, text] = page_->rows.at(i);
      row[i]->SetActive(!icon.empty());
      if (icon.empty()) continue;
      row[i]->Child("icon")->Get<Sprite>()->SetSprite(icon);
      row[i]->Child("text")->Get<Label>()->SetText(text == EVENT_CRAZY_RUNNER_RULES ? CrazyRunner::Rules()
                                                                                    : Strings::Get(text));
    }
    card->SetHeight(fullHeight_ - (row.back()->active() ? 0 : pitch));
  }

  const Explanation* page_ = nullptr;
  int fullHeight_ = 0;
};
DEFINE(HowToPlaypopup)

}  // namespace play
