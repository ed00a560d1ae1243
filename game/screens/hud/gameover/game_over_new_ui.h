#pragma once

#include "engine/core/component.h"
#include "game/data/helm_type.h"

namespace play {

class CheckRewardVideo;
class ClipPlayer;
class EventButton;
class GameOverScreen;
class Label;
class Sprite;

/// The panel with the result of a run. When the coins have been counted, it offers more of them for a video. Once the
/// player has chosen, the ways out appear at its foot.
class GameOverNewUI : public Component {
 public:
  COMPONENT(GameOverNewUI, card, downGo, claimGo, claim2Go, claimLbl2, doubleViewGo, doubleLbl, foot_anim, anim,
            GameoverShrink, closeSpr, closeGo, battlePassbtn, crazyRunnerbtn, teamBtn)
  ACTIONS(GameOverNewUI, OnClaimClick, OnDoubleClick, OnTryClick, OnLotteryClick)
  Ref<Sprite> card;               // the ticket, as long as what stands on it
  Ref<Object> downGo;             // the offer
  Ref<Object> claimGo, claim2Go;  // decline it: the maker chooses which of them is there
  Ref<Label> claimLbl2;
  Ref<CheckRewardVideo> doubleViewGo;  // accepts it
  Ref<Label> doubleLbl;                // what it brings
  Ref<ClipPlayer> foot_anim;           // the row with the ways out
  Ref<ClipPlayer> anim;                // of the offer
  Ref<ClipPlayer> GameoverShrink;      // moves the ticket out of the way of the season's bar
  Ref<Sprite> closeSpr;                // the way to the menu
  Ref<Object> closeGo;
  OptionalRef<EventButton> battlePassbtn, crazyRunnerbtn, teamBtn;

  void Init(GameOverScreen& screen);  // once
  void Show(bool counted);            // counted: as it is when the player has taken his coins
  void Hide();

  void ShowDownGo(int coins);  // the offer to a run that has brought so many coins
  void OnClaimClick();
  void OnDoubleClick();
  void AfterDoubleCoins();                 // it has been accepted, and the video is over
  bool offers() const { return offers_; }  // it can still be accepted

  void OnTryClick();       // a video for a trial, which pays nothing
  void OnLotteryClick();   // the prize wheel
  void ShowEventOfRun();   // what the run has brought for it, and then the foot
  void FreshEventOfRun();  // as it is now, at once
  void ShowShrikAni();
  void showFoot(bool show, bool forceshow);

 private:
  void HideDown();
  EventButton* EventOfRun() const;
  void ShowOnly(const EventButton* shown);
  Routine PlayFootAnim();
  void PlaceOffer(float y);
  void FitCard(float seconds);
  void PointAtTheWayOut();
  void FinishEvent(bool focus);

  Ref<GameOverScreen> gameOverScreen_;
  RoutineHandle fitting_;
  bool offers_ = false;
  bool isNoThankAlready_ = false;    // the offer was declined …
  bool isAfterDoubleClick_ = false;  // … and accepted: later, or instead
  bool isdowngo_ = false;            // the ticket moved when the offer was declined
  bool footShown_ = false;
};

}  // namespace play
