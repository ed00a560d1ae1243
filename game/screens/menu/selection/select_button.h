#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/countdown.h"

namespace play {

enum class LanguageKey : int;

/// The faces of a select button. `select`: it is the chosen one; `unselect`: it is owned and can be chosen.
ENUMERATION(ButtonStates,
  buy = 0, select, lockedTheme, lockedSymbol, unselect, level = 6, firstCharge, collect, pay, sign, battlepass, superRunner)

/// The large button of the selection screens (Prefabs/SelectButton). It shows one face and leads to where that says;
/// derived classes decide on the face, and choose and buy.
class SelectButton : public Component {
 public:
  COMPONENT(SelectButton, fill, boxCollider, buy, select, lockedTheme, lockedSymbol, Level, daily, collect, pay, sign,
            battlepass, selectedLabel, buyPrice, levelLbl, levelPrice, collectPrice, collectNoLbl, payLbl, payNoLbl,
            clockGo)
  Ref<Sprite> fill;
  Ref<TouchArea> boxCollider;
  Ref<Object> buy, select, lockedTheme, lockedSymbol, Level, daily, collect, pay, sign, battlepass;  // one is shown
  Ref<Label> selectedLabel;
  Ref<PriceTag> buyPrice;
  Ref<Label> levelLbl;
  Ref<PriceTag> levelPrice, collectPrice;
  Ref<Object> collectNoLbl;
  Ref<Object> payLbl, payNoLbl;
  Ref<Countdown> clockGo;  // of what is on offer for a season

  ButtonStates activeState() const { return offer_.state; }
  void Clicked() override;

 protected:
  struct Offer {
    ButtonStates state = ButtonStates::select;
    Price price = {};
    int level = 0;          // that the player needs
    bool inBundle = false;  // of `pay`: a bundle brings it
    int passTier = 0;       // of `battlepass`: where the pass has it
    bool timeLimited = false;
  };
  void Show(const Offer& offer);

  virtual LanguageKey ChoiceText(bool chosen) const;  // of a runner; a board has another gender in some languages
  virtual void Choose() {}
  virtual void Buy() {}
  virtual void Explain() {}  // a tap on `select`, `lockedTheme` or `lockedSymbol`

 private:
  void Fill();

  Offer offer_;
};

}  // namespace play
