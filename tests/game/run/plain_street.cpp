/*
 * Builds a street that has only a ground and drives the runner along it, so that tests can place
 * obstacles exactly and read what was hit. The constructor loads the run, fixes the speed and
 * subscribes to the runner's stumbles and crashes before it starts the first run. Each such event
 * is appended to `hits`, which StartRun empties. RunTo and RunFor repeat Frame until a position or
 * a moment on the game's clock is reached.
 */
#include "tests/game/run/plain_street.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/content/assets.h"
#include "engine/content/json.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/physics/box_collider.h"
#include "game/run/states/character_state.h"
#include "game/startup/init_assets.h"

namespace play {

namespace {

Object& PutBox(Object& parent, const glm::vec3& center, const glm::vec3& size, std::string tag, std::string_view layer,
               bool trigger = false) {
  Object& box = MakeObject("box", &parent);
  box.SetLocalPosition(center);
  box.tag = std::move(tag);
  box.layer = LayerNumber(layer);
  box.Add<BoxCollider>([&](BoxCollider& collider) {
    collider.SetSize(size);
    collider.trigger = trigger;
  });
  return box;
}

glm::vec3 Vector(const Json& numbers) {
  return {numbers[0].get<float>(), numbers[1].get<float>(), numbers[2].get<float>()};
}

}  // namespace

PlainStreet::PlainStreet(float speed, double framesPerSecond) : framesPerSecond(framesPerSecond) {
  MakeObject("air").Add<InitAssets>();
  // A height of 20 around -10 puts the surface at y 0, and a length of 130000 around 60000 reaches
  // from z -5000 to 125000. The width of 60 holds three lanes of 20.
  PutBox(MakeObject("ground"), {0, -10, 60000}, {60, 20, 130000}, "Ground", "Default");
  Copy(*Load<Template>("run/Run")->root);
  // Equal limits keep the speed constant, so tests can turn seconds into distances.
  game().speed.min = game().speed.max = speed;
  runner().OnStumble.Add(this, &PlainStreet::OnStumble);
  runner().OnCriticalHit.Add(this, &PlainStreet::OnCriticalHit);
  Frame();
  StartRun();
}

void PlainStreet::StartRun() {
  game().StartNewRun(false, false);
  Frame();
  for (const double latest = clock.gameTime + 5; runner().z <= 0; Frame())
    if (clock.gameTime > latest) throw std::runtime_error("the run doesn't begin");
  // Cleared only after the runner has passed z 0, so nothing from the last run or from the start
  // is left in the list.
  hits.clear();
}

Object& PlainStreet::Put(std::string_view thing, int lane, float z, float y) {
  static const Json colliders = *Load<Json>("models/colliders");
  // A plain name such as "car" is looked up as "things/car"; a name with a slash is used as it is.
  // An unknown one makes `at` throw.
  const bool isThing = thing.find('/') == std::string_view::npos;
  const Json& boxes = colliders.at((isThing ? "things/" : "") + std::string(thing));
  // The first box in the list decides where the front is. With a centre at 4 and a length of 20 it
  // is -6, so the object goes to z + 6 and the box begins exactly at z.
  const float front = Vector(boxes[0]["center"]).z - Vector(boxes[0]["size"]).z / 2;
  Object& made = MakeObject(std::string(thing));
  made.SetPosition({static_cast<float>(lane) * 20, y, z - front});
  for (const Json& each : boxes) {
    Object& box = PutBox(made, Vector(each["center"]), Vector(each["size"]), each["tag"],
                         each.value("layer", "KeptOnTrack"), each.value("trigger", false));
    box.name = each["name"];
    if (each.contains("rotation")) box.SetLocalAngles(Vector(each["rotation"]));
  }
  return made;
}

void PlainStreet::RunTo(float z) {
  for (const double latest = clock.gameTime + 60; runner().z < z && !game().isDead; Frame())
    if (clock.gameTime > latest)
      throw std::runtime_error(Format("the runner doesn't get farther than {0}", runner().z));
}
void PlainStreet::RunFor(double seconds) {
  // The small allowance absorbs rounding in the summed clock: half a second at 60 frames a second
  // is to take 30 frames, not 31.
  for (const double end = clock.gameTime + seconds - 1e-6; clock.gameTime < end;) Frame();
}
void PlainStreet::Swipe(SwipeDir direction) const {
  if (CharacterState* state = game().characterState()) state->HandleSwipe(direction);
}

void PlainStreet::OnStumble(StumbleType, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                            const std::string&) {
  AddHit(ToString(horizontal) + " " + ToString(vertical));
}
void PlainStreet::OnCriticalHit(CriticalHitType type) { AddHit(ToString(type) + "!"); }
void PlainStreet::AddHit(std::string_view what) {
  if (!hits.empty()) hits += ", ";
  hits += what;
}

}  // namespace play
