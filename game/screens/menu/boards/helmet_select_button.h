#pragma once

#include "game/data/helm_type.h"
#include "game/screens/menu/selection/select_button.h"
#include "game/shop/purchases/purchase_handler.h"

namespace play {

/// Chooses or buys the board that is shown, or says how to get it. On Wednesdays, it also lets the player try out a
/// board that the player doesn't own.
class HelmetSelectButton : public SelectButton, public IPurchaseHandler {
 public:
  COMPONENT(HelmetSelectButton, trying, canTry)
  ACTIONS(HelmetSelectButton, OnTryClick)
  Ref<Object> trying;  // shown while the board is on trial
  Ref<Object> canTry;  // the button that resumes the trial

  void UpdateSelectState(HelmType type);  // shows this board
  void OnSelected(HelmType type);         // makes it the player's current board, which ends a trial
  void OnTryClick();

  void PurchaseSuccessful() override;

 protected:
  LanguageKey ChoiceText(bool chosen) const override;
  void Choose() override { OnSelected(type_); }
  void Buy() override;
  void Explain() override;

 private:
  void UpdateTryButton();

  HelmType type_ = HelmType::normal;
  bool declinesTrial_ = false;  // the player chose another board; reset on a day without a trial, and by a restart
};

}  // namespace play
