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

/// What a select button shows. `select`: the item is the player's current choice; `unselect`: the player owns it and
/// can choose it.
ENUMERATION(ButtonStates,
  buy = 0, select, lockedTheme, lockedSymbol, unselect, level = 6, firstCharge, collect, pay, sign, battlepass, superRunner)

/// The large button of the selection screens (Prefabs/SelectButton). Derived classes decide what it shows, and they
/// choose and buy the item. If the item can't be bought here, a tap leads to where the player can get it.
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
  Ref<Countdown> clockGo;  // the time left for an item that only this season offers

  ButtonStates activeState() const { return offer_.state; }
  void Clicked() override;

 protected:
  struct Offer {
    ButtonStates state = ButtonStates::select;
    Price price = {};
    int level = 0;          // the level that the player needs
    bool inBundle = false;  // for `pay`: the item comes with a bundle
    int passTier = 0;       // for `battlepass`: the tier of the pass that brings the item
    bool timeLimited = false;
  };
  void Show(const Offer& offer);

  virtual LanguageKey ChoiceText(bool chosen) const;  // for a runner; in some languages, a board has another gender
  virtual void Choose() {}
  virtual void Buy() {}
  virtual void Explain() {}  // a tap on `lockedTheme` or `lockedSymbol`

 private:
  void ShowTexts();

  Offer offer_;
};

}  // namespace play
