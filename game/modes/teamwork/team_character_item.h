#pragma once

#include "engine/core/component.h"
#include "game/data/character_type.h"
#include "game/ui/kit/new_minute.h"

namespace play {

class Label;

/// One runner in the team's row: its animated model, and whether it is ready to run.
class TeamCharacterItem : public Component {
 public:
  COMPONENT(TeamCharacterItem, figure, chosen, HasCharacterSkinObjNotCd, HasCharacterSkinObjInCd, BpTimeObj,
            scoreSkillGo, skill2ContentLbl)
  Ref<Object> figure;                                             // holds the model
  Ref<Object> chosen;                                             // marks the highlighted runner
  Ref<Object> HasCharacterSkinObjNotCd, HasCharacterSkinObjInCd;  // an owned runner: ready, resting
  Ref<Object> BpTimeObj;                                          // a runner of a season that the player doesn't own
  Ref<Object> scoreSkillGo;
  Ref<Label> skill2ContentLbl;  // the runner's bonus to the score multiplier

  void Build(CharacterType type);
  void AfterPointClick();  // updates the runner's outfit, size and marks

  void Clicked() override;
  void Step() override;  // updates the marks every minute, because the runner may have finished resting

 private:
  void Dress();
  void RefreshMarks();
  Routine AnimateScale(float target);

  CharacterType type_ = CharacterType::courier;
  int outfit_ = 0;
  NewMinute minute_;
  Ref<Object> characterObj_;
};

}  // namespace play
