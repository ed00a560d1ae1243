#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "game/presentation/audio/audio_clip_info.h"
#include "game/track/laying/track_object.h"

namespace play {

class BoxCollider;
class Camera;
class ClipPlayer;
class Particles;

/// The scene in the mine in which something blows up and the runner climbs into another car; often a black cat runs
/// off.
class MineBlackCatController : public BaseO {
 public:
  struct AnimationAndClips {
    RECORD(AnimationAndClips, curAnimation, clips)
    OptionalRef<ClipPlayer> curAnimation;
    std::vector<std::string> clips;  // one after the other
  };

  COMPONENT(MineBlackCatController, cameraBC, charAni, boomAni, particleSystems, hide, hasTurnZ_180, interval,
            boxCollider, clipInfo, IsBalckCat, blackCatTrans, hideBlackCatTime, boomCopy, boomCopyEffect, mineCarObj)
  OptionalRef<Camera> cameraBC;  // shows the scene
  AnimationAndClips charAni, boomAni;
  std::vector<Ref<Particles>> particleSystems;
  bool hide = false;          // it begins as many seconds ahead as `interval` says
  bool hasTurnZ_180 = false;  // it is turned round, so that ahead is behind it
  float interval = 1.5f;
  OptionalRef<BoxCollider> boxCollider;  // begins the scene; else the one on this object
  AudioClipInfo clipInfo;
  bool IsBalckCat = false;
  OptionalRef<Object> blackCatTrans;
  float hideBlackCatTime = 4;    // seconds until it is out of sight
  OptionalRef<Object> boomCopy;  // what is left after the blast
  OptionalRef<Particles> boomCopyEffect;
  std::vector<Ref<Object>> mineCarObj;  // by lane

  static MineBlackCatController* Instance();  // the first one of the city
  void HideMineCar() const;                   // all but the one in the runner's lane

  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void ContactBegan(Collider& other) override;

 private:
  Object* Cat() const { return IsBalckCat ? blackCatTrans.get() : nullptr; }
  static void Rewind(const AnimationAndClips& scene);
  void CatWaits() const;
  Routine PlayCharacter();
  Routine PlayBlast();
  Routine PlayAll(const AnimationAndClips* scene) const;  // one of its own fields
  Routine CatRunsOff();
  glm::vec3 blackOriPos_{0};
};

}  // namespace play
