#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;
class TextField;
class WeeklyList;
class Widget;

/// The tabs of "RankScreen", in their order.
enum class RankPopupType { HighScore, VIP, Friends, None };

/// The player's own row below the week's lists, with the panel in which he changes his name.
class MyRankCell : public Component {
 public:
  COMPONENT(MyRankCell, rankLbl, scoreLbl, playerNameLbl, playerLevelLbl, vipSpr, coutrySpr, changeNameBtn, inputGo,
            inputField, list)
  ACTIONS(MyRankCell, OnChangeNameClick, SubmitNameClick, OnChangeNameCloseClick)
  Ref<Label> rankLbl, scoreLbl, playerNameLbl, playerLevelLbl;
  Ref<Object> vipSpr;
  Ref<Sprite> coutrySpr;
  Ref<Object> changeNameBtn;
  Ref<Object> inputGo;  // the rename panel
  Ref<TextField> inputField;
  Ref<Widget> list;  // it is as wide as this, on any screen

  void Show();                       // opens the rename panel, the first time that a name can be chosen
  void UpdateUI(WeeklyList* shown);  // his place and score are those of this list; none: unknown

  void OnChangeNameClick();
  void SubmitNameClick();
  void OnChangeNameCloseClick();

  void Enabled() override;
  void Step() override;
  void Disabled() override;

 private:
  void Refresh();

  OptionalRef<WeeklyList> shown_;
};

}  // namespace play
