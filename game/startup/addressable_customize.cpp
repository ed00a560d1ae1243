/*
 * Loads and swaps the parts of an outfit with routines. ChangeSkin hands a request to Begin, which
 * answers from what is already shown, queues the load or starts it right away; LoadModel then
 * replaces the model and goes on to the animations. While a model loads, one later request waits
 * in next_. The loading flags keep an animation or extra object from being loaded twice, and such
 * a load drops its result if its flag was cleared during the wait.
 */
#include "game/startup/addressable_customize.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/weak_callback.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/models/freeze.h"
#include "game/startup/addressable_action_dispatcher.h"

namespace play {

DEFINE(AddressableCustomize)

namespace {

/// Runs a routine to its end. It must never have to wait.
void RunAtOnce(Routine routine) {
  while (routine.Step()) {
  }
}

}  // namespace

void AddressableCustomize::Created() { posePlayer_ = object().GetAbove<ClipPlayer>(true); }

void AddressableCustomize::ChangeSkin(int CustomIndex, Callback callback1, bool needAnim, bool needOther,
                                      Callback callback2, bool queue) {
  const SkinRequest skinRequest{CustomIndex, std::move(callback1), needAnim, needOther, std::move(callback2), queue};
  ++requestCount_;
  // A request that is already waiting is overwritten here, so its callbacks are never called.
  if (isLoading_) next_ = skinRequest;
  else Begin(skinRequest);
}

void AddressableCustomize::Begin(const SkinRequest& skinRequest) {
  // The outfit is already there, so the callbacks get the existing objects and no model is loaded.
  if (skinRequest.index == selectAssetIndex_) {
    if (skinRequest.onModel && model_) skinRequest.onModel(*model_);
    if (skinRequest.onAnimation && animation_) skinRequest.onAnimation(*animation_);
    else if (skinRequest.needAnim && !animation_) Start(LoadAnimation(skinRequest.onAnimation, false));
  } else if (skinRequest.queue) {
    Queue(skinRequest);
  } else {
    Start(LoadOthers(false));
    Start(LoadModel(skinRequest, false));
  }
}

/// Loads in two frames: first the extra objects, then the model.
void AddressableCustomize::Queue(const SkinRequest& skinRequest) {
  AddressableActionDispatcher& dispatcher = AddressableActionDispatcher::I();
  dispatcher.AddToQueue(WeakCallback(this, [this] { RunAtOnce(LoadOthers(true)); }));
  dispatcher.AddToQueue(WeakCallback(this, [this, skinRequest, number = requestCount_] {
    // The number was copied when the load was queued. If request 4 is queued and request 5 follows
    // before its turn, 4 no longer equals requestCount_ and is skipped. CancelLoading raises the
    // count for the same purpose.
    if (requestCount_ == number) RunAtOnce(LoadModel(skinRequest, true));
  }));
}

// ---- the model

Routine AddressableCustomize::LoadModel(SkinRequest skinRequest, bool atOnce) {
  // An index without a key ends the request quietly: the old model stays and no callback is
  // called.
  if (skinRequest.index < 0 || skinRequest.index >= static_cast<int>(assetKeyArray.size())) co_return;
  isLoading_ = true;
  loading_ = skinRequest;
  AssetRequest<Template> request(assetKeyArray[static_cast<std::size_t>(skinRequest.index)]);
  // After this wait the co_await below has nothing left to wait for, which RunAtOnce relies on.
  if (atOnce) request.Wait();
  co_await request;

  // Cleared before the callback, so that a ChangeSkin from inside it begins at once instead of
  // waiting in next_.
  isLoading_ = false;
  if (request.succeeded()) {
    ReleaseGo(false);  // the old model is shown until the new one is there
    modelRequest_ = request;
    selectAssetIndex_ = skinRequest.index;
    model_ = &Copy(*modelRequest_.result()->root, &object());
    ShowOthers(skinRequest.needOther);
    if (skinRequest.onModel) skinRequest.onModel(*model_);
  } else {
    LogWarning(request.error(), this);
  }
  // This is reached after a failed load too, so a waiting request still gets its turn. The
  // animations of the replaced request are then skipped.
  if (next_) Begin(*std::exchange(next_, std::nullopt));
  else if (skinRequest.needAnim) co_await LoadAnimation(skinRequest.onAnimation, atOnce);
}

Routine AddressableCustomize::LoadAnimation(Callback callback, bool atOnce) {
  // Stored even if a load is already running, so that load calls the latest callback when it ends.
  animationCallback_ = std::move(callback);
  // ReleaseGo(false) only hides this object between two models, so here it is shown again rather
  // than loaded.
  if (animation_) animation_->SetActive(true);
  if (animation_ || isLoadingAnim_) co_return;
  isLoadingAnim_ = true;
  animationRequest_ = AssetRequest<Template>(assetAnimationKey + "_obj");
  if (atOnce) animationRequest_.Wait();
  co_await animationRequest_;
  if (!std::exchange(isLoadingAnim_, false)) co_return;
  if (!animationRequest_.succeeded()) {
    LogWarning(animationRequest_.error(), this);
    co_return;
  }
  animation_ = &Copy(*animationRequest_.result()->root, &object());
  if (const Callback last = std::exchange(animationCallback_, {})) last(*animation_);
}

// ---- the extra objects, and the pose

Routine AddressableCustomize::LoadOthers(bool atOnce) {
  co_await LoadOther(&others_[0], animOtherKey, atOnce);
  co_await LoadOther(&others_[1], animOther1Key, atOnce);
  // The pose is loaded once and kept for later outfits.
  if (animClipKey.empty() || poseClip_) co_return;
  poseRequest_ = AssetRequest<Clip>({animClipKey, assetAnimationKey});
  if (atOnce) poseRequest_.Wait();
  co_await poseRequest_;
  poseRequest_.LogFailure();
  for (const Asset<Clip>& clip : poseRequest_.results()) Pose(clip);
}

Routine AddressableCustomize::LoadOther(Other* other, std::string key, bool atOnce) {
  // LoadOthers runs for each new outfit, so what is there or on its way is left alone.
  if (key.empty() || other->object || other->isLoading) co_return;
  other->isLoading = true;
  other->request = AssetRequest<Template>(key);
  if (atOnce) other->request.Wait();
  co_await other->request;
  if (!std::exchange(other->isLoading, false)) co_return;
  if (!other->request.succeeded()) {
    LogWarning(other->request.error(), this);
    co_return;
  }
  Object& copy = Copy(*other->request.result()->root, &object());
  copy.SetLocalPosition({0, 0, 0});
  copy.SetLocalRotation({1, 0, 0, 0});
  copy.SetLocalScale(1);
  copy.SetLayerBelow(object().layer);
  other->object = &copy;
  other->player = copy.GetBelow<ClipPlayer>(true);
  // ShowOthers may have been called before this object existed, so the stored wish is applied now.
  ShowOthers(needOther_);
}

void AddressableCustomize::ShowOthers(bool shown) {
  // The wish is kept apart from the result: without a model both objects stay hidden, but a later
  // load can still read what was asked for.
  needOther_ = shown;
  shown = shown && model_;
  // Outfit 1 shows the second object only if that has a key; otherwise it falls back to the first,
  // like the other outfits.
  const bool second = selectAssetIndex_ == 1 && !animOther1Key.empty();
  if (others_[0].object) others_[0].object->SetActive(shown && !second);
  if (others_[1].object) others_[1].object->SetActive(shown && second);
}

void AddressableCustomize::Pose(const Asset<Clip>& clip) {
  poseClip_ = clip;
  if (!posePlayer_ || !clip) return;
  posePlayer_->Add(clip);
  posePlayer_->clip = clip;
  // A fraction of the clip: frame 30 of 120 gives 0.25. The casts prevent an integer division,
  // which would give 0.
  const float normalizedTime = totalFrame > 0 ? static_cast<float>(frame) / static_cast<float>(totalFrame) : 0;
  Freeze(posePlayer_.get(), clip->name, normalizedTime);
  for (const Other& other : others_) Freeze(other.player.get(), clip->name + "_other", normalizedTime);
}

// ---- deactivation and removal

/// Starts a load again if it was interrupted by a deactivation.
void AddressableCustomize::Enabled() {
  // A deactivation leaves these flags set although the routines no longer run, and they would
  // block every new load.
  isLoadingAnim_ = false;
  for (Other& other : others_) other.isLoading = false;
  if (std::exchange(isLoading_, false)) Begin(next_ ? *std::exchange(next_, std::nullopt) : loading_);
}

void AddressableCustomize::Disabled() {
  if (posePlayer_ && poseClip_) posePlayer_->Remove(poseClip_->name);
}

void AddressableCustomize::Destroyed() { CancelLoading(); }

void AddressableCustomize::CancelLoading() {
  isLoading_ = isLoadingAnim_ = false;
  for (Other& other : others_) other.isLoading = false;
  next_.reset();
  // Actions in the dispatcher aren't stopped by StopRoutines. The new number makes a queued model
  // load skip itself.
  ++requestCount_;
  StopRoutines();
  // With the index at -1, a request for the same outfit loads it again instead of taking the
  // shortcut in Begin.
  selectAssetIndex_ = -1;
}

void AddressableCustomize::ReleaseGo(bool releaseAnimation) {
  Destroy(model_);
  if (releaseAnimation) Destroy(animation_);
  else if (animation_) animation_->SetActive(false);
}

void AddressableCustomize::UnLoadPrefab(bool setFlase) {
  CancelLoading();
  ReleaseGo(true);
  if (!setFlase) return;
  SetEnabled(false);
  object().SetActive(false);
}

}  // namespace play
