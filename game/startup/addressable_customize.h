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

/// Shows one outfit of a character, as a child of this object: the model, the object that plays its animations, and up
/// to two extra objects. ChangeSkin loads them. They stay until they are replaced or this component is destroyed.
class AddressableCustomize : public Component {
 public:
  COMPONENT(AddressableCustomize, assetKeyArray, assetAnimationKey, animClipKey, animOtherKey, animOther1Key, frame,
            totalFrame)
  std::vector<std::string> assetKeyArray;   // the outfits' models
  std::string assetAnimationKey;            // the character's animations; with "_obj" added, the object that plays them
  std::string animClipKey;                  // the clip with the character's pose
  std::string animOtherKey, animOther1Key;  // the extra objects; outfit 1 has the second one
  int frame = 0, totalFrame = 0;            // the frame of that pose, and the clip's number of frames

  using Callback = std::function<void(Object&)>;
  /// `callback1` gets the model, `callback2` the object that plays the animations. If this is called again during a
  /// load, only the latest call counts. `queue`: the load takes its turn in the AddressableActionDispatcher, after
  /// those of other characters.
  void ChangeSkin(int CustomIndex, Callback callback1, bool needAnim, bool needOther, Callback callback2, bool queue);
  void UnLoadPrefab(bool setFlase);       // removes everything; `setFlase`: and deactivates the object
  void ReleaseGo(bool releaseAnimation);  // destroys the model, and hides or destroys its animations
  void ShowOthers(bool shown);            // shows or hides the extra objects

  int selectAssetIndex() const { return selectAssetIndex_; }  // the shown outfit; -1: none
  Object* model() const { return model_.get(); }
  bool isLoading() const { return isLoading_ || isLoadingAnim_; }

  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Destroyed() override;

 private:
  struct SkinRequest {
    int index = -1;
    Callback onModel;
    bool needAnim = false, needOther = false;
    Callback onAnimation;
    bool queue = false;
  };
  /// An extra object that is shown with the outfit.
  struct Other {
    AssetRequest<Template> request;
    Ref<Object> object;
    Ref<ClipPlayer> player;
    bool isLoading = false;
  };
  // `atOnce`: everything is loaded within the first step, however long that takes.
  Routine LoadModel(SkinRequest skinRequest, bool atOnce);
  Routine LoadAnimation(Callback callback, bool atOnce);
  Routine LoadOthers(bool atOnce);
  Routine LoadOther(Other* other, std::string key, bool atOnce);
  void Begin(const SkinRequest& skinRequest);
  void Queue(const SkinRequest& skinRequest);
  void Pose(const Asset<Clip>& clip);
  void CancelLoading();

  Ref<ClipPlayer> posePlayer_;  // on this object or above it
  int selectAssetIndex_ = -1;
  bool needOther_ = true;
  Ref<Object> model_, animation_;
  std::array<Other, 2> others_;
  Asset<Clip> poseClip_;

  AssetRequest<Template> modelRequest_, animationRequest_;
  AssetRequest<Clip> poseRequest_;
  bool isLoading_ = false, isLoadingAnim_ = false;
  Callback animationCallback_;       // from the latest caller
  SkinRequest loading_;              // the latest request that was begun
  std::optional<SkinRequest> next_;  // the latest request that came during the load
  unsigned requestCount_ = 0;        // the number of requests so far: in the queue, only the latest counts
};

}  // namespace play
