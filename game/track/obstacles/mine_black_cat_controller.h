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

/// A scene in the mine: something blows up, and the runner climbs into another mine car. It may end with a black cat
/// that runs away.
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
  bool hide = false;          // the scene begins `interval` seconds earlier
  bool hasTurnZ_180 = false;  // this object faces the runner, so its z axis points back
  float interval = 1.5f;
  OptionalRef<BoxCollider> boxCollider;  // starts the scene; null: the collider on this object
  AudioClipInfo clipInfo;
  bool IsBalckCat = false;
  OptionalRef<Object> blackCatTrans;
  float hideBlackCatTime = 4;    // seconds until the cat is out of sight
  OptionalRef<Object> boomCopy;  // what is left after the blast
  OptionalRef<Particles> boomCopyEffect;
  std::vector<Ref<Object>> mineCarObj;  // one for each lane

  static MineBlackCatController* Instance();  // the first one in the city
  void HideMineCar() const;                   // hides all mine cars except the one in the runner's lane

  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void ContactBegan(Collider& other) override;

 private:
  Object* Cat() const { return IsBalckCat ? blackCatTrans.get() : nullptr; }
  static void Rewind(const AnimationAndClips& scene);
  void ResetCat() const;
  Routine PlayCharacter();
  Routine PlayBlast();
  Routine PlayAll(const AnimationAndClips* scene) const;  // `scene` has to outlast the routine
  Routine MoveCatAway();
  glm::vec3 initialCatPosition_{0};
};

}  // namespace play
