/*
 * Puts a runner's model on its stand and keeps its outfit, size and marks in step with the team's
 * shared selection. A tap changes the selection in TeamWorkData and then fires OnPointClick;
 * AfterPointClick compares the item's own type with that selection, so one method serves both the
 * runner that gains the highlight and the one that loses it.
 */
#include "game/modes/teamwork/team_character_item.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/presentation/models/character_model_sample_factory.h"
#include "game/profile/player_info.h"
#include "game/shop/purchases/character_screen_manager.h"

namespace play {

DEFINE(TeamCharacterItem)

namespace {

constexpr float normalScale = 12, highlightedScale = 15;

}  // namespace

void TeamCharacterItem::Build(CharacterType type) {
  type_ = type;
  outfit_ = CharacterScreenManager::GetLastSelectedThemeForCharacterType(type);
  CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance();
  // Without a factory the item has no model, and AfterPointClick updates just the marks.
  if (!factory) return;
  characterObj_ = factory->GetCharacterModelSampleInTeam(ToString(type), outfit_);
  characterObj_->SetParent(figure.get());
  characterObj_->SetLayerBelow(figure->layer);
  characterObj_->SetLocalPosition({0, 0, 0});
  characterObj_->SetLocalAngles({0, 180, 0});
  characterObj_->SetLocalScale(normalScale);
}

void TeamCharacterItem::Clicked() {
  // The selection has to change before the event, because the listeners read it.
  TeamWorkData::Highlight(type_);
  (*TeamWorkData::OnPointClick)();
}

void TeamCharacterItem::Step() {
  if (minute_.HasBegun()) RefreshMarks();
}

void TeamCharacterItem::AfterPointClick() {
  const bool highlighted = type_ == *TeamWorkData::selectCharacterType;
  chosen->SetActive(highlighted);
  RefreshMarks();
  if (!characterObj_ || !Running()) return;
  Dress();
  // A scaling that is still under way must end first, or two routines would set the size in the
  // same frame.
  StopRoutines();
  Start(AnimateScale(highlighted ? highlightedScale : normalScale));
}

void TeamCharacterItem::Dress() {
  // The outfit may have been changed elsewhere since Build. The model gets a new skin only if it
  // differs from the one it wears.
  const int outfit = CharacterScreenManager::GetLastSelectedThemeForCharacterType(type_);
  if (std::exchange(outfit_, outfit) != outfit)
    CharacterModelSampleFactory::Instance()->ChangeCharacterModelSkin(*characterObj_, ToString(type_), outfit);
}

void TeamCharacterItem::RefreshMarks() {
  const Characters::Model& character = Characters::characterData().at(type_);
  const bool owned = PlayerInfo::Instance().IsUnlockCharacterType(type_), rested = TeamWorkData::IsRested(type_);
  HasCharacterSkinObjNotCd->SetActive(owned && rested);
  HasCharacterSkinObjInCd->SetActive(owned && !rested);
  BpTimeObj->SetActive(!owned && character.hasOnlineSettings);
  const int bonus = character.ScoreMultiple(type_);
  scoreSkillGo->SetActive(bonus > 0);
  skill2ContentLbl->SetText(Format("+{0}", bonus));
}

Routine TeamCharacterItem::AnimateScale(float target) {
  constexpr float seconds = 0.1f;
  // Starts from the present size, so an interrupted animation goes on without a jump. From 12 to
  // 15, the size is 13.5 after 0.05 seconds.
  const float from = characterObj_->localScale().y;
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    characterObj_->SetLocalScale(Lerp(from, target, elapsed / seconds));
    co_await NextFrame();
  }
  // The loop ends without drawing the last step, so the exact target is set here.
  characterObj_->SetLocalScale(target);
}

}  // namespace play
