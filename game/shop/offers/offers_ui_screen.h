#pragma once

#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/reward_type.h"
#include "game/season/season_item.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Countdown;
class Label;
class Page;
class PriceTag;
class ScoringReward;
class Sprite;

/// One of today's three offers.
class OffersPropCell : public Component {
 public:
  COMPONENT(OffersPropCell, curid, reward, rewardName, priceObj, ADObj, soldoutObj)
  ACTIONS(OffersPropCell, OnClickGoToPop)
  int curid = 1;  // its slot
  Ref<ScoringReward> reward;
  Ref<Label> rewardName;
  Ref<PriceTag> priceObj;
  Ref<Object> ADObj, soldoutObj;

  void fresh();
  void OnClickGoToPop();
};

/// A runner or a board of the season.
class RoleOfferCells : public Component {
 public:
  COMPONENT(RoleOfferCells, characterType, helmType, reward, picture, itemName, PricePay, View, soldout,
            skill2ContentLbl)
  ACTIONS(RoleOfferCells, OnClickGoToPop)
  CharacterType characterType = CharacterType::none;  // none: the item is a board
  HelmType helmType = HelmType::notset;
  SeasonReward reward = SeasonReward::none;  // if set, it replaces the two above
  Ref<Sprite> picture;
  Ref<Label> itemName;
  Ref<PriceTag> PricePay;
  Ref<Object> View, soldout;
  Ref<Label> skill2ContentLbl;  // what the runner adds to the multiplier

  SeasonItem item() const;
  void fresh();
  void OnClickGoToPop();
};

/// The shop's tab of offers: "OffersUI_shop".
class OffersUI_Screen : public UIBaseScreen {
 public:
  COMPONENT(OffersUI_Screen, page, seasonItems, doubleDay, offersRewardTime, BPX2price, BPX2time, daibiNum)
  ACTIONS(OffersUI_Screen, Fresh, OnShowBPX2Pop)
  Ref<Page> page;
  Ref<Object> seasonItems, doubleDay;  // sections that are shown only during the season
  Ref<Countdown> offersRewardTime;
  Ref<PriceTag> BPX2price;
  Ref<Countdown> BPX2time;  // replaces the price during the double day
  Ref<Object> daibiNum;

  void Fresh();
  void OnShowBPX2Pop();
  const Object& TargetOf(RewardType type) const;  // where an offer's goods fly to

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void OnLastPopupClosing() override;
  void Enabled() override;
  void Disabled() override;

 private:
  Routine FreshAfterPurchase();

  Ref<CoinBoxSizer> purse_;
};

}  // namespace play
