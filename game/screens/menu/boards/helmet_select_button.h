#pragma once

#include "game/data/helm_type.h"
#include "game/screens/menu/selection/select_button.h"
#include "game/shop/purchases/purchase_handler.h"

namespace play {

/// Chooses or buys the board on show, or says how to get it. On Wednesdays it also runs the try-out of a board that the
/// player doesn't own.
class HelmetSelectButton : public SelectButton, public IPurchaseHandler {
 public:
  COMPONENT(HelmetSelectButton, trying, canTry)
  ACTIONS(HelmetSelectButton, OnTryClick)
  Ref<Object> trying;  // the board on show is being tried out
  Ref<Object> canTry;  // the button that takes the try-out up again

  static HelmType TryOutBoard();  // of this week

  void UpdateSelectState(HelmType type);  // shows this board
  void OnSelected(HelmType type);         // makes it the player's, which ends a try-out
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
  bool declinesTryOut_ = false;  // he has chosen another board today
};

}  // namespace play
