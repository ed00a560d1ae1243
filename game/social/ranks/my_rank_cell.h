#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sheet;
class Sprite;
class TextField;
class WeeklyList;
class Widget;

/// The tabs of "RankScreen", in their order.
enum class RankPopupType { HighScore, VIP, Friends, None };

/// The player's own row below the week's lists, with the panel for changing the player's name.
class MyRankCell : public Component {
 public:
  COMPONENT(MyRankCell, rankLbl, scoreLbl, playerNameLbl, playerLevelLbl, vipSpr, coutrySpr, changeNameBtn, inputGo,
            inputField, list)
  ACTIONS(MyRankCell, OnChangeNameClick, SubmitNameClick)
  Ref<Label> rankLbl, scoreLbl, playerNameLbl, playerLevelLbl;
  Ref<Object> vipSpr;
  Ref<Sprite> coutrySpr;
  Ref<Object> changeNameBtn;
  Ref<Sheet> inputGo;  // the rename panel
  Ref<TextField> inputField;
  Ref<Widget> list;  // this row is always as wide as the list

  void Show();  // opens the rename panel, but only the first time that the player can choose a name
  void UpdateUI(WeeklyList* shown);  // takes the player's rank and score from this list; null: unknown

  void OnChangeNameClick();
  void SubmitNameClick();

  void Enabled() override;
  void Step() override;
  void Disabled() override;

 private:
  void Refresh();

  OptionalRef<WeeklyList> shown_;
};

}  // namespace play
