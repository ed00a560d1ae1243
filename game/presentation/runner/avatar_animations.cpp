/*
 * Plays a character's menu animations as coroutines. Each Start method hands a routine to Begin,
 * which replaces the running one, and Step resumes it once a frame. The routines are chains of
 * PlayToEnd, which adds a clip to `Target` if needed, shows the things held in it, and waits until
 * its time is over. StopIdleAnimations ends the cycle and takes the added clips away again.
 */
#include "game/presentation/runner/avatar_animations.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/motion/clip_player.h"

namespace play {

DEFINE(AvatarAnimations)

namespace {

constexpr float blend = 0.2f;    // seconds from one clip to the next
constexpr float turnSpeed = 50;  // degrees a second, when a character is unlocked

// Empty entries are left out. If nothing remains, the result is null, which ends the loops in the
// routines. PlayToEnd returns at once for a null clip, so they would otherwise spin without ever
// waiting for a frame.
Asset<Clip> PickClip(const std::vector<Asset<Clip>>& clips) {
  std::vector<Asset<Clip>> available;
  std::ranges::copy_if(clips, std::back_inserter(available),
                       [](const Asset<Clip>& clip) { return static_cast<bool>(clip); });
  return available.empty() ? Asset<Clip>() : random.OneOf(available);
}

}  // namespace

void AvatarAnimations::Init() {
  // The flag is set before the work, so a failed search for a clip player isn't repeated. After
  // that, cycles start only if `Target` is set from outside.
  if (std::exchange(hasInited_, true)) return;
  celebrate_ = Load<Clip>(celebratePath);
  for (const std::string& path : highscorePopupPath) highscores_.push_back(Load<Clip>(path));
  if (!Target) Target = GetAbove<ClipPlayer>(true);
  if (!Target) LogError("AvatarAnimations: No animation component for avatar animations", this);
}

// ---- the cycles

void AvatarAnimations::StartIdleAnimations(int themeId) { Begin(Cycle::Idle, themeId, IdleRoutine()); }

void AvatarAnimations::StartHighscoreAnimations(int themeId) {
  // Begin calls Init as well, but too late for this: `highscores_` and `celebrate_` are copied
  // into the routine before Begin runs.
  Init();
  Begin(Cycle::Highscore, themeId, RandomClipsRoutine(highscores_, startClip ? celebrate_ : Asset<Clip>()));
}

void AvatarAnimations::StartUnlockAnimations(int themeId) {
  Begin(Cycle::Unlock, themeId, RandomClipsRoutine(UnlockPopup, {}));
}

void AvatarAnimations::StartIdleAnimationsUnscale(int themeId, bool IsUnlock) {
  Begin(Cycle::Unscaled, themeId, UnscaledRoutine(IsUnlock));
}

void AvatarAnimations::Begin(Cycle cycle, int themeId, Routine routine) {
  Init();
  if (!Target) return;
  Paused = false;
  cycle_ = cycle;
  themeId_ = themeId;
  // It is set for every cycle, so that one that follows an unscaled cycle returns to game time.
  Target->realTime = cycle == Cycle::Unscaled;
  // An interrupted routine never reaches the SetFalse at the end of its PlayToEnd, so its things
  // are hidden here.
  SetFalse();
  routine_ = std::move(routine);
  // Starts the first clip now instead of in the next frame. The cycle and the outfit must be set
  // by then, because FrameTime and ForPairs read them.
  routine_.Step();
}

void AvatarAnimations::Step() {
  if (cycle_ == Cycle::None || !routine_ || Paused) return;
  // Only the routine is cleared. `cycle_` stays, so PlayIdleAnimations remains true until
  // StopIdleAnimations is called.
  if (!routine_.Step()) routine_ = {};
  if (cycle_ == Cycle::Unlock && Target) {
    Object& figure = Target->object();
    // At 50 degrees a second, a full turn takes 7.2 seconds. Multiplying on the right turns the
    // figure around its own upright axis, even if it is tilted.
    figure.SetLocalRotation(figure.localRotation() *
                            glm::angleAxis(glm::radians(turnSpeed * clock.frameTime), glm::vec3(0, 1, 0)));
  }
}

Routine AvatarAnimations::IdleRoutine() {
  if (startClip) co_await PlayToEnd(startClip);
  co_await PlayToEnd(Breath);
  while (const Asset<Clip> idle = PickClip(Idles)) {
    co_await PlayToEnd(idle);
    for (int breaths = random.From(2).UpTo(4); breaths > 0; --breaths) co_await PlayToEnd(Breath);
  }
}

Routine AvatarAnimations::RandomClipsRoutine(std::vector<Asset<Clip>> clips, Asset<Clip> opening) {
  if (opening) co_await PlayToEnd(opening);
  while (const Asset<Clip> clip = PickClip(clips)) co_await PlayToEnd(clip);
}

Routine AvatarAnimations::UnscaledRoutine(bool unlock) {
  // The two seconds replace the clip's own length, so a longer breath is cut off by the
  // cross-fade.
  if (unlock) co_await PlayToEnd(Breath, 2);
  if (unlock && startClip) co_await PlayToEnd(startClip);
  while (Breath) co_await PlayToEnd(Breath);
}

Routine AvatarAnimations::PlayToEnd(Asset<Clip> clip, float seconds) {
  if (!clip) co_return;
  Register(clip);
  Contact(clip->name);
  // The same clip often plays several times in a row, so it has to be rewound. Register has made
  // sure that the state exists.
  Target->State(clip->name)->SetTime(0);
  Target->CrossFade(clip->name, blend);
  // For a clip of 1 second and frames of 0.4 seconds, the rest goes 0.6, 0.2, -0.2, so it ends
  // after three frames.
  for (float remaining = seconds > 0 ? seconds : clip->length; remaining > 0; remaining -= FrameTime())
    co_await NextFrame();
  SetFalse();
}

// This must be the same clock that Begin chose for `Target`, or the waits and the clips would
// drift apart.
float AvatarAnimations::FrameTime() const { return cycle_ == Cycle::Unscaled ? clock.realFrameTime : clock.frameTime; }

void AvatarAnimations::Register(const Asset<Clip>& clip) {
  // Clips that the figure already had aren't noted in `added_`, so StopIdleAnimations leaves them
  // in place.
  if (Target->Has(clip->name)) return;
  Target->Add(clip);
  added_.push_back(clip->name);
}

void AvatarAnimations::StopIdleAnimations() {
  cycle_ = Cycle::None;
  routine_ = {};
  SetFalse();
  if (Target) {
    Target->realTime = false;
    for (const std::string& name : added_) Target->Remove(name);
  }
  added_.clear();
}

// ---- what the character holds

template <class Act> void AvatarAnimations::ForPairs(std::string_view clipName, Act act) {
  for (const Pair& pair : animationPair) {
    // Outfit 1 falls back to the first player if the pair has no second one.
    ClipPlayer* player = themeId_ == 1 && pair.anim2 ? pair.anim2.get() : pair.anim.get();
    if (pair.clip == clipName && player) act(*player, std::string(clipName) + "_other");
  }
}

void AvatarAnimations::Contact(std::string_view clipName) {
  ForPairs(clipName, [](ClipPlayer& player, const std::string& clip) {
    player.object().SetActive(true);
    if (ClipState* state = player.State(clip)) state->SetTime(0);
    player.Play(clip);
  });
}

void AvatarAnimations::SetTime0(std::string_view clipName) {
  ForPairs(clipName, [](ClipPlayer& player, const std::string& clip) {
    if (ClipState* state = player.State(clip)) state->SetTime(0);
  });
}

// Both players of a pair are hidden, whatever the outfit: Begin has already stored the new one
// when it calls this, and the old one's things may still be visible.
void AvatarAnimations::SetFalse() {
  for (const Pair& pair : animationPair)
    for (const OptionalRef<ClipPlayer>& player : {pair.anim, pair.anim2})
      if (player) player->object().SetActive(false);
}

}  // namespace play
