#pragma once

#include "engine/core/global.h"
#include "game/run/world.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class BattlePassBtn;
class CrazyRunnerCard;
class DailyTaskEventCell;
class Page;
class TeamWorkEventCell;

/// The hub of the season's events: "EventScreen". Each event is a section of its page.
class EventScreen : public UIBaseScreen {
 public:
  COMPONENT(EventScreen, page, howTo, passBtn, updateBtn, dailyCard, crazyCard, teamCard)
  ACTIONS(EventScreen, OnClickView, OnClickTask, showHowToPlay, GetApp)
  Ref<Page> page;
  Ref<Object> howTo;  // what to collect for the ticket
  Ref<BattlePassBtn> passBtn;
  Ref<Object> updateBtn;  // the way to the next season
  Ref<DailyTaskEventCell> dailyCard;
  Ref<CrazyRunnerCard> crazyCard;
  Ref<TeamWorkEventCell> teamCard;

  static inline Global<float> locatedNum;  // where it opens, from 0 (top) to 1 (bottom); set by whoever opens it
  static inline Global<World> mode;        // whose card is seen as a whole then; the cities have none

  void OnClickView();  // the packs
  void OnClickTask();
  void showHowToPlay(int page);  // of the daily challenges, 1 to 3
  void GetApp();

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void Fresh();
};

}  // namespace play
