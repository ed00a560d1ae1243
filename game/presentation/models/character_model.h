#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/presentation/models/i_character_model.h"

namespace play {

class AvatarAnimations;
class ClipPlayer;
class DroppableModel;
class Particles;
class Renderer;
class SkinRenderer;

/// A complete figure, in a run or on a screen. It has the joints of its skeleton, the things that it can carry, and the
/// character that it looks like.
class CharacterModel : public Component, public ICharacterModel {
 public:
  COMPONENT(CharacterModel, characterAnimation, meshSuperShoes, meshHelmet, meshCoinMagnet, meshMineCoinMagnet,
            animFlypack, meshFlypack, meshPogoStick, meshBlobShadow, spineTransform, shoulderTransform,
            flypackCloudPosition, leftFoot, rightFoot, headJoint, footJoint, rightHand, raftRoot, mineCar,
            mineCarLandingParticle, order, flash_eyePsGo, flash_lightPsGo, levelup, crazyPs1Go, crazyPs2Go, crazyPs21Go,
            crazyPs22Go, crazyPs31Go, crazyPs32Go, factor, upDuration)
  ACTIONS(CharacterModel, StartIdleAnimations, StartHighScoreAnimations, StopIdleAnimations, PlayLevelup,
          ShowBlobShadow, HideBlobShadow)

  OptionalRef<ClipPlayer> characterAnimation;
  // Power-ups, hidden until they are used
  std::vector<Ref<Renderer>> meshSuperShoes;  // one on each foot
  OptionalRef<Object> meshHelmet;             // the parent of the board
  OptionalRef<Renderer> meshCoinMagnet, meshMineCoinMagnet;
  OptionalRef<ClipPlayer> animFlypack;
  std::vector<Ref<Renderer>> meshFlypack;
  OptionalRef<Renderer> meshPogoStick, meshBlobShadow;
  OptionalRef<Object> spineTransform, shoulderTransform, flypackCloudPosition, leftFoot, rightFoot, headJoint,
      footJoint, rightHand;
  OptionalRef<Object> raftRoot, mineCar;
  OptionalRef<Particles> mineCarLandingParticle;
  // Only some characters show these: a badge, flashes, and effects
  OptionalRef<Object> order, flash_eyePsGo, flash_lightPsGo;
  OptionalRef<Object> crazyPs1Go, crazyPs2Go, crazyPs21Go, crazyPs22Go, crazyPs31Go, crazyPs32Go;
  OptionalRef<Particles> levelup;
  float factor = 1.6f;      // how bright the skin shines at a level-up …
  float upDuration = 0.6f;  // … and for how many seconds

  // ---- the character that it looks like (see CharacterCustomization)
  /// `action` gets the object with the character's menu animations once it is loaded, unless the figure is on a board.
  void ChangeCharacterModel(const std::string& name, int themeIndex, bool superShoes,
                            std::function<void(Object&)> action = {});
  void ChangeCharacterOfPlayByPlayerInfo();                             // to the player's character
  SkinRenderer* currentRender() const { return currentRender_.get(); }  // null until it is loaded
  AvatarAnimations* currentAvatarAnimations() const { return currentAvatarAnimations_.get(); }
  int themeIndex() const { return themeIndex_; }
  void Other(bool active);  // shows the extra objects that the character has only in menus

  // ---- what it does in menus
  void StartIdleAnimations();            // begins once the character is loaded
  void StartUnscaleIdle(bool IsUnlock);  // see AvatarAnimations::StartIdleAnimationsUnscale
  void StartHighScoreAnimations();
  void StopIdleAnimations();

  // ---- what it rides
  void AddHelmetModel(std::function<void(Object*)> callback);  // gets the player's board for a run, or null
  Object* SetNewHelmet(Object* root, Object* newHelm, const std::string& helmName, bool superShoes);  // in menus
  OptionalRef<Object> currentHelmet, currentRaft;
  void SetRaft(Object* raft);
  void RemoveRaft();
  Object* GetHelmetRoot() const { return meshHelmet.get(); }
  DroppableModel& DroppableBoard() const;  // the runner's board or raft, which falls behind after use
  /// For boards that consist of several parts.
  void AddModuleHelmetModel(const Object* part, bool isMenu, Object* parent);
  void AddModuleHelmetMenuFX(const Object* effect, Object* parent);
  void DeleteHelmModels();

  // ---- effects
  void PlayLevelup();
  void ResetFactor();          // gives the skin its usual brightness
  void SetLight(float light);  // 1 shows the character in full colour, 0.5 as a silhouette
  // The effects of some characters during a run
  void ShowCrazy1PS(bool isActive);
  void ShowCrazy2PS(bool isActive);
  void ShowCrazy3PS(bool isActive);
  void HideAllPowerups();
  void ShowSuperShoes(bool visible);
  void ShowFlypack(bool visible);
  void ShowCoinMagnet(bool visible);
  void ShowPogoStick(bool visible);
  void ShowBlobShadow();
  void HideBlobShadow();

  ClipPlayer* GetAnimation();
  Object* BoneHead() const override { return headJoint.get(); }
  Object* BoneHelmet() const override { return meshHelmet.get(); }
  Object* BoneRightHand() const override { return rightHand.get(); }
  Object* BoneFoot() const { return footJoint.get(); }

 private:
  void SetSkin(Object& skin);
  using StartCallback = std::function<void(AvatarAnimations&, int themeIndex)>;
  void StartWhenLoaded(StartCallback start);
  Routine WaitUntilLoaded(StartCallback start);
  Routine Brighten();
  void SetFactor(float value);

  Ref<SkinRenderer> currentRender_;
  Ref<AvatarAnimations> currentAvatarAnimations_;
  int themeIndex_ = 0;
  float light_ = 1;
  std::vector<Ref<Object>> currentModuleHelmModels_;
  RoutineHandle waiting_, brightening_;
};

/// Lets content show and hide the shadow of a model in a menu.
class CharacterShadow : public Component {
 public:
  COMPONENT(CharacterShadow, characterModel)
  ACTIONS(CharacterShadow, ShowBlobShadow, HideBlobShadow)
  Ref<CharacterModel> characterModel;
  void ShowBlobShadow();
  void HideBlobShadow();
};

}  // namespace play
