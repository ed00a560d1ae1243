#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "game/ui/kit/badge.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class CheckRewardVideo;
class ClipPlayer;
class GameOverNewUI;
class GameoverHornorRank;
class Label;
class NumberSprite;
class ScoreCounterSoundPlayer;
class SpelledWord;
class Sprite;
class WidgetTween;
struct VideoRequest;

/// "GameoverUI": the result of a run, which was already settled when it ended (RunSettlement). First come the run's
/// celebrations and chests, one popup after another. Then the score and the coins count up, and the panel offers more
/// coins.
class GameOverScreen : public UIBaseScreen {
 public:
  COMPONENT(GameOverScreen, panel, resultGroup, entrance, runner, titleLbl, newBest, scoreLbl, scoreSwell,
            scoreTitleLbl, multiplier, coinLbl, keyLbl, scoreBond, coinBond, bonus, coinEffect, hornorRank,
            dailyWordTip, gemsVideo, homeTile, homeNews, upgradeHint, upgradeNews, yellow)
  ACTIONS(GameOverScreen, StartCountUpCoins, DoubleCoinsSet, Menu, watchADtoGetDailyGem, OpenBattlePass, OpenCrazy,
          OpenTeam)
  Ref<GameOverNewUI> panel;
  Ref<Object> resultGroup;   // all numbers
  Ref<ClipPlayer> entrance;  // animates the numbers' entrance; its last event calls StartCountUpCoins
  Ref<ClipPlayer> runner;    // holds the runner's figure, and moves it up behind the ticket
  Ref<Label> titleLbl, scoreLbl, scoreTitleLbl, coinLbl, keyLbl;
  Ref<NumberSprite> multiplier;
  Ref<WidgetTween> scoreSwell;             // plays when the score has been counted
  Ref<Object> newBest;                     // the title of a new high score
  OptionalRef<Label> scoreBond, coinBond;  // what bonds between characters have added
  Ref<ClipPlayer> bonus;                   // a label that shows how the coins are multiplied: "150 x2"
  Ref<ClipPlayer> coinEffect;              // plays when more coins arrive
  Ref<GameoverHornorRank> hornorRank;
  Ref<SpelledWord> dailyWordTip;    // replaces the ranking until today's word is complete
  Ref<CheckRewardVideo> gemsVideo;  // brings keys once a day
  Ref<Object> homeTile;             // on the home button: something can be collected at the menu's dock
  Ref<Badge> homeNews;              // on the home button: how much news the menu has
  Ref<Object> upgradeHint;          // a power-up can still be upgraded
  Ref<Badge> upgradeNews;           // the player can afford an upgrade

  glm::vec4 yellow{1, 0.8745098f, 0.04705882f, 1};  // the colour of the coins when a video has brought more

  bool clickUpgrade = false;  // the upgrades were opened from here

  VideoRequest DoubleCoinsVideo();  // the request for a video that doubles the run's coins

  // ---- called by the popups that follow a run
  virtual void SetupAfterChest();  // all chests have been opened: counts up what the run has earned

  // ---- for layouts
  void StartCountUpCoins();
  void DoubleCoinsSet();  // only shows twice the run's coins
  void Menu();            // leads back to the menu
  void watchADtoGetDailyGem();
  void OpenBattlePass();
  void OpenCrazy();
  void OpenTeam();

  void RefreshExitButtons();  // updates the marks on the buttons at the foot, and the offer of daily keys
  bool IsCountingUpCoins() const { return countingUpCoins_; }

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void OnLooseFocus() override;
  void OnLastPopupClosing() override { UpdateNews(); }  // the buttons can already be seen
  void PrepareHide() override;
  void Suspend() override;
  bool showsBackgroundAtOnce() const override { return true; }
  void Hide() override;
  void Disabled() override;

 private:
  // game_over_screen.cpp
  void Prepare();
  void OpenRunRewards();
  void UpdateNews();
  void UpdateHomeNews();
  void UpdateUpgradeNews();
  void ShowDailyGems();
  void ShowRankOrWord();
  void ShowRunner();  // the runner's figure comes up behind the ticket
  Routine ShowRankWhenLoaded();
  void PayDoubleCoins();
  void PayDailyGems();

  // coin_count_up.cpp
  Routine CountUpCoins();
  Routine CountUpBonusCoins();
  Routine PayAndCountUpMoreCoins();
  Routine CountUpNumbers(float seconds, bool withScore);
  void ShowResult();  // without counting up
  void AskForRating();

  Ref<ScoreCounterSoundPlayer> sounds_;
  glm::vec4 coinColor_{1};
  bool isShown_ = false;
  bool awaitsCountUp_ = false;  // the result has been prepared, but not counted up yet
  bool countingUpCoins_ = false;
  int coinsFrom_ = 0, coinsTo_ = 0;
  int coinAfterBonus_ = 0;
};

}  // namespace play
