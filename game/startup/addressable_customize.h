#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/object.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// Shows one outfit of a character below its object, loaded by key when it is asked for: the model, what it is animated
/// with, and up to two things that go with it. What it has loaded stays until it is replaced or this is destroyed.
class AddressableCustomize : public Component {
 public:
  COMPONENT(AddressableCustomize, assetKeyArray, assetAnimationKey, animClipKey, animOtherKey, animOther1Key, frame,
            totalFrame)
  std::vector<std::string> assetKeyArray;   // the model of each outfit
  std::string assetAnimationKey;            // of the character; with "_obj" that of the animation object
  std::string animClipKey;                  // of the clip in whose pose it stands
  std::string animOtherKey, animOther1Key;  // what goes with it; the second one with outfit 1
  int frame = 0, totalFrame = 0;            // the moment of the pose, as a part of the clip

  using Callback = std::function<void(Object&)>;
  /// `callback1` gets the model, `callback2` the animation object. Of several calls during a load the latest counts.
  /// `queue`: one after the other with those of all other characters, each within one frame.
  void ChangeSkin(int CustomIndex, Callback callback1, bool needAnim, bool needOther, Callback callback2, bool queue);
  void UnLoadPrefab(bool setFlase);       // back to nothing; setFlase: and switches the object off
  void ReleaseGo(bool releaseAnimation);  // the model, and the animation object or only its sight
  void ShowOthers(bool wanted);           // what goes with the outfit

  int selectAssetIndex() const { return selectAssetIndex_; }  // the outfit on show; -1: none
  Object* model() const { return model_.get(); }
  bool isLoading() const { return isLoading_ || isLoadingAnim_; }

  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Destroyed() override;

 private:
  struct Wish {
    int index = -1;
    Callback callback1;
    bool needAnim = false, needOther = false;
    Callback callback2;
    bool queue = false;
  };
  /// A thing that goes with the outfit.
  struct Other {
    Request<Template> request;
    Ref<Object> object;
    Ref<ClipPlayer> player;
    bool isLoading = false;
  };
  // At once: all of it inside the first step, however long that takes.
  Routine LoadModel(Wish wish, bool atOnce);
  Routine LoadAnimation(Callback callback, bool atOnce);
  Routine LoadOthers(bool atOnce);
  Routine LoadOther(Other* other, std::string key, bool atOnce);
  void Begin(const Wish& wish);
  void Queue(const Wish& wish);
  void Pose(const Asset<Clip>& clip);
  void Forget();

  Ref<ClipPlayer> anim_;  // on it or above
  int selectAssetIndex_ = -1;
  bool needOther_ = true;
  Ref<Object> model_, animation_;
  std::array<Other, 2> others_;
  Asset<Clip> animClip_;

  Request<Template> modelRequest_, animationRequest_;
  Request<Clip> clipRequest_;
  bool isLoading_ = false, isLoadingAnim_ = false;
  Callback animationCallback_;  // of the latest who wants it
  Wish loading_;                // the last one begun
  std::optional<Wish> next_;    // asked for meanwhile
  unsigned wishes_ = 0;         // so far: in the queue only the latest counts
};

}  // namespace play
