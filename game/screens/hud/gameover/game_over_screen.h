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

/// The result of a run: "GameoverUI". The run was settled when it ended (RunSettlement); this shows what it has
/// brought. First come its celebrations and chests, one popup after another; at last score and coins count up, and the
/// panel offers more of them.
class GameOverScreen : public UIBaseScreen {
 public:
  COMPONENT(GameOverScreen, panel, resultGroup, show, runner, titleLbl, newBest, scoreLbl, scoreSwell, scoreTitleLbl,
            multiplier, coinLbl, keyLbl, scoreBond, coinBond, bonus, coinEffect, hornorRank, dailyWordTip, gemsVideo,
            homeTile, homeNews, upgradeHint, upgradeNews, bonusEffect, yellow)
  ACTIONS(GameOverScreen, StartCountUpCoins, DoubleCoinsSet, Menu, watchADtoGetDailyGem, OpenBattlePass, OpenCrazy,
          OpenTeam)
  Ref<GameOverNewUI> panel;
  Ref<Object> resultGroup;  // all numbers
  Ref<ClipPlayer> show;     // brings them, and ends with StartCountUpCoins
  Ref<ClipPlayer> runner;   // where he stands, and how he comes up
  Ref<Label> titleLbl, scoreLbl, scoreTitleLbl, coinLbl, keyLbl;
  Ref<NumberSprite> multiplier;
  Ref<WidgetTween> scoreSwell;             // when all is counted
  Ref<Object> newBest;                     // the title of a new high score
  OptionalRef<Label> scoreBond, coinBond;  // what bonds between characters have added
  Ref<ClipPlayer> bonus;                   // a label: how the coins become more than were collected
  Ref<ClipPlayer> coinEffect;              // when more arrive
  Ref<GameoverHornorRank> hornorRank;
  Ref<SpelledWord> dailyWordTip;    // in its place until today's word is complete
  Ref<CheckRewardVideo> gemsVideo;  // keys, once a day
  Ref<Object> homeTile;             // on the way to the menu, as on its dock: something can be collected there
  Ref<Badge> homeNews;              // and how much waits there
  Ref<Object> upgradeHint;          // there is an upgrade
  Ref<Badge> upgradeNews;           // and it can be paid
  OptionalRef<Object> bonusEffect;  // while nothing covers the screen

  glm::vec4 yellow{1, 0.8745098f, 0.04705882f, 1};  // of the coins, when a video has brought more

  bool clickUpgrade = false;  // the upgrades were opened from here

  VideoRequest DoubleCoinsVideo();  // for whichever button offers it

  // ---- from the popups that follow a run
  virtual void SetupAfterChest();  // its chests are opened: counts up what the run has earned

  // ---- for layouts
  void StartCountUpCoins();
  void DoubleCoinsSet();  // only shows twice the run's coins
  void Menu();
  void watchADtoGetDailyGem();
  void OpenBattlePass();
  void OpenCrazy();
  void OpenTeam();

  void RefreshWaysOut();  // what waits behind the buttons at its foot
  bool IsCountingUpCoins() const { return countingUpCoins_; }

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void OnLooseFocus() override;
  void PrepareHide() override;
  void MakeRoom() override;
  bool showsBackgroundAtOnce() const override { return true; }
  void Hide() override;
  void Enabled() override;
  void Disabled() override;

 private:
  // game_over_screen.cpp
  void Prepare();
  void OpenWhatTheRunBrought();
  void upgradeHomeTip();
  void CheckUpgraderRedPointTip();
  void ShowDailyGems();
  void ShowRankOrWord();
  void ShowBackgroundWithStripes();  // the player's character comes up behind the ticket
  Routine delayShowRank();
  void PayDoubleCoins();
  void PayDailyGems();

  // coin_count_up.cpp
  Routine CountUpCoins();
  Routine CountUpBonusCoins();
  Routine WatchAdToCountUpMoreCoins();
  Routine CountTo(float seconds, bool withScore);
  void ShowResult();  // all counted
  void ShowPassLevelAD();

  Ref<ScoreCounterSoundPlayer> sounds_;
  glm::vec4 coinColor_{1};
  bool isShow_ = false;
  bool hasBeenSetupAfterAGame_ = false;  // on show, but not counted up yet
  bool countingUpCoins_ = false;
  int coinsFrom_ = 0, coinsTo_ = 0;
  int coinAfterBonus_ = 0;
};

}  // namespace play
