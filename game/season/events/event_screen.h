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

/// The hub of the season's events: "EventScreen". Each event is a section of the page.
class EventScreen : public UIBaseScreen {
 public:
  COMPONENT(EventScreen, page, howTo, passBtn, updateBtn, dailyCard, crazyCard, teamCard)
  ACTIONS(EventScreen, OnClickView, OnClickTask, showHowToPlay, GetApp)
  Ref<Page> page;
  Ref<Object> howTo;  // says what to collect for the season's ticket
  Ref<BattlePassBtn> passBtn;
  Ref<Object> updateBtn;  // leads to the update for the next season
  Ref<DailyTaskEventCell> dailyCard;
  Ref<CrazyRunnerCard> crazyCard;
  Ref<TeamWorkEventCell> teamCard;

  /// Where on the page the hub opens, from 0 (top) to 1 (bottom). Set this before opening it.
  static inline Global<float> locatedNum;
  /// The mode whose card has to be fully in view when the hub opens next. Cities: none.
  static inline Global<World> mode;

  void OnClickView();  // opens the packs for double coins and more score
  void OnClickTask();
  void showHowToPlay(int number);  // opens "HowToPlaypopup": 1 is daily challenges, 2 Rush hour, 3 Teamwork
  void GetApp();                   // opens the game's store page, for the update

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void OnLastPopupClosing() override { Fresh(); }  // the cards can already be seen
  void Enabled() override;
  void Disabled() override;

 private:
  void Fresh();
};

}  // namespace play
