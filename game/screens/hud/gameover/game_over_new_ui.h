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
/// player has chosen, the buttons that leave the result appear at its foot.
class GameOverNewUI : public Component {
 public:
  COMPONENT(GameOverNewUI, card, downGo, claimGo, claim2Go, claimLbl2, doubleViewGo, doubleLbl, foot_anim, anim,
            GameoverShrink, closeSpr, closeGo, battlePassbtn, crazyRunnerbtn, teamBtn)
  ACTIONS(GameOverNewUI, OnClaimClick, OnDoubleClick, OnTryClick, OnLotteryClick)
  Ref<Sprite> card;               // the ticket, as long as its content
  Ref<Object> downGo;             // the offer
  Ref<Object> claimGo, claim2Go;  // both decline the offer; a remote setting chooses which one is shown
  Ref<Label> claimLbl2;
  Ref<CheckRewardVideo> doubleViewGo;  // accepts the offer
  Ref<Label> doubleLbl;                // the coins that the offer brings
  Ref<ClipPlayer> foot_anim;           // the row of buttons that leave the result
  Ref<ClipPlayer> anim;                // animates the offer
  Ref<ClipPlayer> GameoverShrink;      // moves the ticket out of the way of the season's bar
  Ref<Sprite> closeSpr;                // the button to the menu
  Ref<Object> closeGo;
  OptionalRef<EventButton> battlePassbtn, crazyRunnerbtn, teamBtn;

  void Init(GameOverScreen& screen);  // once
  void Show(bool counted);            // `counted`: the coins have already been counted and paid
  void Hide();

  void ShowDownGo(int coins);  // makes the offer for a run that has brought this many coins
  void OnClaimClick();
  void OnDoubleClick();
  void AfterDoubleCoins();  // the player has accepted the offer and watched the video
  bool canAcceptOffer() const { return canAcceptOffer_; }

  void OnTryClick();                         // shows a video for a trial, which pays nothing
  void OnLotteryClick();                     // opens the prize wheel
  void ShowEventOfRun();                     // shows what the run has brought for the event, then the row at the foot
  void FreshEventOfRun();                    // shows the event's current state, unless its bar is still filling
  void ShowShrikAni();                       // moves the ticket aside, and shows the event's button
  void showFoot(bool show, bool forceshow);  // `forceshow`: plays the entrance again if the row is already shown

 private:
  void OnOfferAnswered();  // only an accepted offer disappears, because the player may still accept it after declining
  EventButton* EventOfRun() const;
  void ShowOnly(const EventButton* shown);
  Routine PlayFootAnim();
  void MoveOfferTo(float y);
  void FitCard(float seconds);
  void PointAtExitButton();
  void OnFocusChanged(bool focus);

  Ref<GameOverScreen> gameOverScreen_;
  RoutineHandle fitting_;
  bool canAcceptOffer_ = false;
  bool declined_ = false;        // the player has declined the offer …
  bool accepted_ = false;        // … or accepted it, which is possible even after declining
  bool ticketHasMoved_ = false;  // because the offer was declined
  bool footShown_ = false;
};

}  // namespace play
