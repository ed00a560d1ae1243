#pragma once

#include "engine/core/component.h"
#include "game/data/character_type.h"
#include "game/ui/kit/new_minute.h"

namespace play {

class Label;

/// One runner in the row of the team: his live figure, and whether he is ready.
class TeamCharacterItem : public Component {
 public:
  COMPONENT(TeamCharacterItem, figure, chosen, HasCharacterSkinObjNotCd, HasCharacterSkinObjInCd, BpTimeObj,
            scoreSkillGo, skill2ContentLbl)
  Ref<Object> figure;                                             // holds him
  Ref<Object> chosen;                                             // behind the highlighted one
  Ref<Object> HasCharacterSkinObjNotCd, HasCharacterSkinObjInCd;  // owned: ready, resting
  Ref<Object> BpTimeObj;                                          // a season's character who isn't owned
  Ref<Object> scoreSkillGo;
  Ref<Label> skill2ContentLbl;

  void Build(CharacterType type);
  void AfterPointClick();  // as he is now: his outfit, his size and his marks

  void Clicked() override;
  void Step() override;  // the runner's rest may end

 private:
  void Dress();
  void fresh();
  Routine changeModelLocalScale(float target);

  CharacterType type_ = CharacterType::courier;
  int outfit_ = 0;
  NewMinute minute_;
  Ref<Object> characterObj_;
};

}  // namespace play
