#include "game/track/obstacles/moving_train.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/box_collider.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/game.h"

namespace play {

DEFINE(MovingTrain)

void MovingTrain::Created() {
  MovingO::Created();
  // The collider stays in place while the train moves towards the runner. So it is only as long as the distance that
  // the runner covers while passing the train.
  if (BoxCollider* box = collider(); box && type == TrainType::Along) {
    const glm::vec3 size = box->size(), center = box->center();
    box->SetSize({size.x, size.y, size.z / (speed + 1)});
    box->SetCenter({0, center.y, center.z / (speed + 1) + 1});
  }
  for (ClipPlayer* each : GetAllBelow<ClipPlayer>(true)) {
    each->SetEnabled(false);
    anims_.emplace_back(each);
  }
  if (!trianPassClip) return;
  trainPassSource_ = object().Add<SoundSource>([&](SoundSource& source) {
    source.clip = trianPassClip;
    source.minDistance = 0;
    source.maxDistance = 200;
    source.rolloff = Rolloff::Linear;
    source.SetSpatialBlend(1);
  });
}

void MovingTrain::OnActivate() {
  isAnimating_ = hasStopped_ = isSoundPaused_ = isSoundWaiting_ = false;
  needsSound_ = true;
  MovingO::OnActivate();
  Game::Instance()->OnPauseChange.Remove(this);
  Game::Instance()->OnPauseChange.Add(this, &MovingTrain::HandlePause);
}

void MovingTrain::OnDeactivate() {
  MovingO::OnDeactivate();
  if (Game* game = Game::Instance()) game->OnPauseChange.Remove(this);
  if (trainPassSource_) trainPassSource_->Stop();
  for (const Ref<ClipPlayer>& each : anims_) {
    each->Stop();
    each->SetEnabled(false);
  }
  Follow();
}

// ---- movement

float MovingTrain::Distance() const { return DistanceToRunner() - static_cast<float>(distanceWhenStop); }

float MovingTrain::Speed() const {
  constexpr float brakingDistance = 500;
  return willStop ? speed * std::clamp(Distance() / brakingDistance, 0.0f, 1.0f) : speed;
}

void MovingTrain::Step() {
  if (std::exchange(needsSound_, false)) RandomizeSound();
  if (isSoundWaiting_ && DistanceToRunner() <= trainPassSource_->maxDistance) PlaySound();
  if (hasStopped_) return;
  MovingO::Step();
  if (autoPilot()) return;
  const float distance = DistanceToRunner();
  if (willStop && distance <= static_cast<float>(distanceWhenStop)) hasStopped_ = true;
  if (isAnimating_ || distance > static_cast<float>(distanceWhenAnimation)) return;
  isAnimating_ = true;
  for (const Ref<ClipPlayer>& each : anims_) {
    if (!each->object().ActiveInScene()) continue;
    each->SetEnabled(true);
    each->Play();
  }
}

void MovingTrain::LateStep() {
  if (!hasStopped_) Follow();
}
void MovingTrain::Follow() const {
  if (childFollow && child()) childFollow->SetLocalPosition(child()->localPosition());
}

// ---- sound

void MovingTrain::RandomizeSound() {
  if (!trainPassSource_) return;
  trainPassSource_->SetPitch(random.From(0.8f).UpTo(1.1f));
  volume_ = random.From(0.1f).UpTo(0.6f);
  trainPassSource_->SetSample(random.Below(trainPassSource_->sample()));
  isSoundWaiting_ = true;
}

/// Called when the train is within earshot. It is laid so far ahead that the sound would otherwise be over before the
/// runner gets there.
void MovingTrain::PlaySound() {
  isSoundWaiting_ = false;
  trainPassSource_->SetVolume(volume_ * AudioPlayer::EffectVolume());
  trainPassSource_->Play();
}

/// A train whose sound was already over before the pause stays silent after it.
void MovingTrain::HandlePause(bool pause) {
  if (pause && trainPassSource_ && trainPassSource_->IsPlaying()) {
    trainPassSource_->Pause();
    isSoundPaused_ = true;
  } else if (!pause && std::exchange(isSoundPaused_, false)) {
    PlaySound();  // continues, at the volume that the settings have now
  }
  if (isAnimating_)
    for (const Ref<ClipPlayer>& each : anims_) {
      if (pause) each->Stop();
      else if (each->object().ActiveInScene()) each->Play();
    }
}

}  // namespace play
