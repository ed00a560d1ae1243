/*
 * Watches a run from outside and reports what a player would notice as wrong: cuts of the camera,
 * an odd height, obstacles that pop up or vanish, and crashes without warning. CheckFrame runs at
 * the end of each frame, decides whether the run is in a state that can be judged, and then calls
 * the other checks. They share calm_, the number of frames since the last disturbance, and seen_,
 * the obstacles sighted lately. CheckObstacles fills seen_, CheckVanishedObstacles prunes it, and
 * CheckCrash reads it when the runner dies.
 */
#include "tests/rules/run_rule_checker.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/run/camera/camera_shake_controller.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/flypack.h"
#include "game/run/states/running.h"
#include "game/run/states/speed_up.h"
#include "game/run/states/traversing_city.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/helmet.h"
#include "tests/support/environment.h"

namespace play {

namespace {

// Obstacles are looked for between `minAhead` and `maxAhead` ahead of the runner. Up to `surelyInView` they must be in
// view.
constexpr float minAhead = 25, maxAhead = 220, surelyInView = 190;

// Needs a game that exists. Code that may run outside a run has to test Game::Instance() first, as
// IsRunMoving does.
Game& game() { return *Game::Instance(); }
Character& runner() { return *Character::Instance(); }
bool IsOnFoot() { return game().characterState() == Running::Instance(); }
bool IsOnStairs() {
  const CameraFollowMode mode = CharacterCamera::Instance()->mode();
  return runner().isStairing() || mode == CameraFollowMode::StairDown || mode == CameraFollowMode::StairUp;
}

// Keeps the last two parts of the path: "a/b/c" becomes "b/c". A shorter path stays whole.
std::string NameOf(const Collider& obstacle) {
  const std::string path = obstacle.object().Path();
  return path.substr(path.rfind('/', path.rfind('/') - 1) + 1);
}

// Tests a point against the edges of the picture only. Something nearer may still hide it.
bool IsOnScreen(const glm::vec3& position) {
  const glm::vec3 seen = Camera::Main()->ToScreen(position);
  const glm::vec2 screen(window->size());
  return seen.z > 0 && seen.x > 0 && seen.x < screen.x && seen.y > 0 && seen.y < screen.y;
}

/// How much of the picture's lower part has more or less the same colour, from 0 to 1.
float Blankness(const Image& picture) {
  constexpr int step = 16, alike = 20;
  std::vector<std::array<int, 3>> points;
  for (int y = picture.height * 38 / 100; y < picture.height * 95 / 100; y += step)
    for (int x = picture.width / 10; x < picture.width * 9 / 10; x += step)
      points.push_back({picture.At(x, y)[0], picture.At(x, y)[1], picture.At(x, y)[2]});
  // The usual colour is the median of each channel by itself, so a few bright spots don't shift it
  // as they would shift a mean. nth_element reorders the points, which does no harm, because only
  // their number matters afterwards.
  std::array<int, 3> usual{};
  for (std::size_t i = 0; i < usual.size(); ++i) {
    const auto median = points.begin() + std::ssize(points) / 2;
    std::ranges::nth_element(points, median, {}, [&](const auto& point) { return point[i]; });
    usual[i] = (*median)[i];
  }
  const auto isUsual = [&](const std::array<int, 3>& point) {
    return std::ranges::equal(point, usual, [](int one, int other) { return std::abs(one - other) < alike; });
  };
  return static_cast<float>(std::ranges::count_if(points, isUsual)) / static_cast<float>(points.size());
}

}  // namespace

bool IsRunMoving() {
  const Game* game = Game::Instance();
  return game && game->IsInGame() && game->characterState() && game->IsIntroEnd() && !game->isPaused() &&
         !game->isDead && clock.timeScale > 0;
}

std::string DescribePosition() {
  std::string text = Format("{0}, camera {1}", game().characterState()->GetComponentType().name,
                            ToString(CharacterCamera::Instance()->mode()));
  // The runner's place is given relative to the piece below. At z 130, on a piece that begins at
  // 100 and is 60 long, the text says 30.
  for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
    if (const float along = runner().z - piece->object().position().z; along >= 0 && along < piece->zSize)
      text += Format(", {0} along {1}", std::lround(along), piece->object().name);
  return text;
}

RunRuleChecker::RunRuleChecker(Report report) : report_(std::move(report)) {
  frame->end.Add(this, &RunRuleChecker::CheckFrame);
}

void RunRuleChecker::CheckFrame() {
  ++frame_;
  // True only in the frame in which isDead turns true: exchange hands back the old value, and the
  // second operand reads the new one.
  const bool dies = !std::exchange(wasDead_, Game::Instance() && game().isDead) && wasDead_;
  // This has to come before the return below, because a dead runner's run no longer counts as
  // moving and seen_ is cleared there.
  if (dies && IsCalm(60)) CheckCrash();
  if (!IsRunMoving() || !Camera::Main() || clock.frameTime <= 0) {
    calm_ = 0;
    seen_.clear();
    obstacles_.clear();  // the next run may be in another world, with other pieces
    return;
  }
  const bool isNewCity = std::exchange(city_, TrackController::Instance()->GetCurrentCity()->cityName) != city_;
  const bool clearsStreet = Helmet::Instance().AbsorbsCrashes() && !Helmet::Instance().IsActive;
  // A frame is a hitch if it takes over 0.05 s and over 1.2 times as long as the one before. After
  // a frame of 0.016 s the limit is 0.05 s, after one of 0.067 s it is 0.08 s, so a steadily slow
  // machine is still judged.
  const bool hitches = clock.frameTime > std::max(0.05f, 1.2f * std::exchange(frameTime_, clock.frameTime));
  calm_ = isNewCity || clearsStreet || hitches ? 0 : calm_ + 1;
  CheckCamera();
  CheckHeight();
  CheckObstacles();
  // Must follow CheckObstacles, which stamps each obstacle in sight with this frame. In the other
  // order all of them would look missing.
  CheckVanishedObstacles();
  static const bool closely = EnvironmentNumber("CLOSELY", 0) != 0;
  if (closely && frame_ % 15 == 0) CheckStreet();
}

// ---- the camera

/// Reports cuts. A cut is a move in one frame whose speed fits neither the frame before nor the frame after. Along the
/// street, the camera is measured from the runner, whose speed may change suddenly.
void RunRuleChecker::CheckCamera() {
  constexpr float maxJump = 2, maxTurn = 0.04f;
  const Object& camera = Camera::Main()->object();
  const Pose now{camera.position() - glm::vec3(0, 0, runner().object().position().z), camera.forward()};
  const float elapsed = clock.frameTime;
  const Move move{
      {(now.position - camera_.position) / elapsed, (now.forward - camera_.forward) / elapsed}, elapsed, IsOnStairs()};
  // Judges the move of the frame before, since the one after it must be known, too. With frames of
  // 0.02 s, speeds of 50, 400 and 50 in one direction give 0.02 * 350 = 7, a cut. Speeds of 50,
  // 400 and 400 give 0, as the camera merely got faster.
  const auto cut = [&](glm::vec3 Pose::* part) {
    const glm::vec3 speed = move_.speed.*part;
    return move_.seconds *
           std::min(glm::length(speed - moveBefore_.speed.*part), glm::length(speed - move.speed.*part));
  };
  const float jump = cut(&Pose::position), turn = cut(&Pose::forward);
  // The stairs turn the view by 20 degrees and back. At 15 frames a second that takes only ten frames, at 30 twenty.
  const bool isOnStairs = moveBefore_.onStairs || move_.onStairs;
  // At 15 frames a second this is 4, so a turn of 0.16 passes on stairs instead of 0.04. From 60
  // frames on it stays 1.
  const float coarseness = isOnStairs ? std::max(60 * move_.seconds, 1.0f) : 1;
  cameraRuns_ = MovesCameraAtOnce() ? 0 : cameraRuns_ + 1;
  // The first move of a run is measured from a pose of an earlier one, and an intended jump
  // touches three moves in a row: before, judged and after. Both have to be over. The limit for
  // jumps grows with the way that the runner covers in a frame.
  if (IsCalm(3) && cameraRuns_ > 3 &&
      (jump > maxJump + move_.seconds * game().currentSpeed() || turn > coarseness * maxTurn))
    report_(Rules::cameraIsSmooth, Format("the camera jumps by {0:F1} and turns by {1:F1} degrees, {2}",
                                          {jump, glm::degrees(turn), DescribePosition()}));
  moveBefore_ = std::exchange(move_, move);
  camera_ = now;
}

/// Whether the camera is meant to jump: a stumble shakes it, and a portal or the step down onto a speed strip moves it
/// at once.
bool RunRuleChecker::MovesCameraAtOnce() {
  const CharacterState* state = game().characterState();
  // Compares with the state at the last call, so this has to be called once in each checked frame,
  // even if the answer isn't needed.
  const bool isNew = std::exchange(state_, state) != state;
  return CharacterCamera::Instance()->shake->isShaking() || state == TraversingCity::Instance() ||
         (isNew && state == SpeedUp::Instance());
}

void RunRuleChecker::CheckHeight() {
  constexpr float usual = 36;  // above the runner, whatever the runner stands on
  // Adds up the time for which something holds, and is true only in the frame that passes the
  // limit: 0.29 to 0.31 s passes 0.3, the next frame doesn't. So each spell is reported once. It
  // must be called with false as well, which sets the time back to 0.
  const auto lasts = [](float& seconds, bool holds, float limit) {
    const float before = std::exchange(seconds, holds ? seconds + clock.frameTime : 0);
    return seconds > limit && before <= limit;
  };
  const float height = Camera::Main()->object().position().y, above = height - runner().object().position().y;
  const bool breaksThrough = game().characterState() == Flypack::Instance();
  if (lasts(aboveRoof_, runner().isInsideLomtra() && !breaksThrough && height > runner().lomtraMaxY() + 3, 0.3f))
    report_(Rules::cameraBelowCeiling, Format("it is at {0:F0}, {1}", height, DescribePosition()));
  const bool stands = IsOnFoot() && runner().characterController()->Grounded() && !runner().isStairing() &&
                      CharacterCamera::Instance()->mode() == CameraFollowMode::Normal;
  // Heights from 30 to 42 above the runner are accepted, and others for up to a second.
  if (lasts(atOddHeight_, stands && std::abs(above - usual) > 6, 1))
    report_(Rules::cameraHeight, Format("{0:F0} in place of {1}, {2}", above, usual, DescribePosition()));
}

void RunRuleChecker::CheckStreet() {
  const float blankness = Blankness(window->Capture());
  // One blank picture may be chance, so two in a row are needed. The test for exactly 2 keeps a
  // longer row from being reported again.
  blankPictures_ = IsCalm(60) && blankness > 0.8f ? blankPictures_ + 1 : 0;
  if (blankPictures_ == 2)
    report_(Rules::streetIsSeen, Format("{0:F0} % have one colour, {1}", 100 * blankness, DescribePosition()));
}

// ---- what stands in the runner's way

void RunRuleChecker::CheckObstacles() {
  const float z = runner().z;
  for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces) {
    if (piece->object().position().z > z + maxAhead || piece->End() < z) continue;
    // The colliders of a piece are collected once, when it first comes into range. Whether each of
    // them is running is asked anew in every frame, as that may change.
    const auto [obstacles, isNew] = obstacles_.try_emplace(piece.get());
    if (isNew)
      for (Collider* each : piece->object().GetAllBelow<Collider>(true))
        if (!each->trigger) obstacles->second.emplace_back(each);
    for (const Ref<Collider>& each : obstacles->second) {
      if (!each || !each->Running()) continue;
      const Bounds box = each->Bounds();
      const float ahead = box.low().z - z;
      if (ahead < minAhead || ahead > maxAhead || box.center.y < -150) continue;
      // For a known obstacle try_emplace changes nothing, so `since` stays the time of the first
      // sighting, from which CheckCrash reckons. Only place and frame are renewed.
      const auto [known, isNewInSight] =
          seen_.try_emplace(each.get(), Sighting{.obstacle = each, .since = clock.gameTime});
      known->second.z = box.low().z;
      known->second.frame = frame_;
      // An obstacle first met between 190 and 220 ahead comes into range in the normal way. One
      // first met at 120, near the middle and within the picture, has popped up.
      if (isNewInSight && IsCalm(30) && IsOnFoot() && ahead < surelyInView && std::abs(box.center.x) < 40 &&
          IsOnScreen({box.center.x, box.high().y, box.low().z}))
        report_(Rules::sightIsSteady,
                Format("{0} appears {1:F0} ahead of the runner, {2}", NameOf(*each), ahead, DescribePosition()));
    }
  }
}

void RunRuleChecker::CheckVanishedObstacles() {
  const float z = runner().z;
  std::erase_if(seen_, [&](const auto& each) {
    const Sighting& sighting = each.second;
    if (sighting.frame == frame_) return false;
    const float ahead = sighting.z - z;
    // Obstacles nearer than 25 are no longer looked for, so one that drops out there hasn't
    // vanished. The margin of 10 allows for the runner's way since the last sighting.
    const bool vanishes = ahead > minAhead + 10 && ahead < surelyInView;
    if (vanishes && IsCalm(30) && IsOnFoot() && sighting.obstacle)
      report_(Rules::sightIsSteady, Format("{0} vanishes {1:F0} ahead of the runner, {2}", NameOf(*sighting.obstacle),
                                           ahead, DescribePosition()));
    // Those passed normally are kept until they are 60 behind or 120 frames old, because
    // CheckCrash needs the ones right at the runner.
    return vanishes || ahead < -60 || frame_ - sighting.frame > 120;
  });
}

void RunRuleChecker::CheckCrash() {
  constexpr double needed = 0.5;
  const Bounds body = runner().characterCollider->Bounds();
  double longest = -1;
  std::string name;
  for (const auto& [address, sighting] : seen_) {
    if (!sighting.obstacle) continue;
    const Bounds box = sighting.obstacle->Bounds();
    // The free space between the two boxes on each axis, negative where they overlap. Centres 12
    // apart with extents of 5 and 3 leave 4, which is near enough along the street.
    const glm::vec3 gap = glm::abs(box.center - body.center) - box.extent - body.extent;
    const double inView = clock.gameTime - sighting.since;
    // Of all obstacles at the runner, the one known longest counts, so the crash is blamed on a
    // late sighting only if none of them was seen in time. If none is near, longest stays -1 and
    // nothing is reported.
    if (gap.x < 3 && gap.y < 3 && gap.z < 6 && inView > longest) longest = inView, name = NameOf(*sighting.obstacle);
  }
  if (longest >= 0 && longest < needed)
    report_(Rules::crashIsSeen, Format("{0} was in view for {1:F2} s, {2}", name, longest, DescribePosition()));
}

}  // namespace play
