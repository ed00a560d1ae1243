/*
 * Runs an endless street by moving things instead of making new ones. Whatever is laid is
 * remembered with its home position, and once it falls far enough behind the runner it is put a
 * whole number of street lengths further on. Swipes sideways change the city, swipes along the
 * other axis change the speed of time, and the back key shows or hides the drawing costs.
 */
#include "dev/street/street.h"

#include <cmath>

#include "dev/street/street_city.h"
#include "dev/street/street_runner.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/device/back.h"
#include "engine/device/overlay.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/sound/sound_source.h"

namespace play {

DEFINE(Street)

namespace {

constexpr float behind = 130;  // the runner, where nothing is seen any more
constexpr float timeScales[] = {0, 1, 4};

/// Coins along an arc climb by these half tones, so that each row is a little tune.
constexpr float climb[] = {0, 2, 4, 7, 9, 12, 14, 16, 12, 9, 7, 9, 12, 14, 16, 14, 12};

}  // namespace

void Street::Created() {
  for (const StreetThing& each : things) LayThings(each);
}

void Street::LayThings(const StreetThing& row) {
  for (int i = 0; i < row.count; ++i) {
    // Runs from -1 to 1 along the row, so five things rise by 0, 0.75, 1, 0.75 and 0 times the
    // arc. A single thing counts as the middle, which also avoids dividing by 0.
    const float fromMiddle = row.count > 1 ? 2 * static_cast<float>(i) / static_cast<float>(row.count - 1) - 1 : 0;
    const glm::vec3 place(static_cast<float>(row.lane) * laneWidth, row.up + row.arc * (1 - fromMiddle * fromMiddle),
                          row.at + static_cast<float>(i) * row.gap);
    Object& thing = Lay(*row.thing->root, place, 0, object());
    // Refers to the entry that Lay has just added, so nothing may be added in between.
    standing_.back().renewed = true;
    if (SoundSource* sound = thing.Get<SoundSource>(); sound && row.arc > 0)
      sound->SetPitch(std::exp2(climb[static_cast<std::size_t>(i) % std::size(climb)] / 12));
  }
}

Object& Street::Lay(const Object& thing, const glm::vec3& place, float turn, Object& parent) {
  Object& laid = CopyAt(thing, place, Euler({0, turn, 0}), &parent);
  standing_.push_back({&laid, place});
  return laid;
}

void Street::Step() {
  Return();
  HearKeys();
  if (showsCost_) ShowCost();
}

/// What lies behind the runner is put where it stands in the next round, whole again.
void Street::Return() {
  const float end = runner->object().position().z - behind;
  for (const Standing& each : standing_) {
    if (each.object->localPosition().z >= end) continue;
    // Counting from home, not from the present place, keeps rounding errors from piling up and
    // copes with any leap. With a length of 500, home at 40 and end at 570, 530 / 500 rounds up to
    // 2, which gives 1040.
    const float rounds = std::ceil((end - each.home.z) / length);
    each.object->SetLocalPosition(each.home + glm::vec3(0, 0, rounds * length));
    if (!each.renewed) continue;
    // Switching off and on makes the thing start afresh, such as a coin that was taken.
    each.object->SetActive(false);
    each.object->SetActive(true);
  }
}

void Street::HearKeys() {
  if (TakeBack()) showsCost_ = !showsCost_;
  for (const Touch& touch : touches->all()) {
    if (touch.phase == TouchPhase::Began) touched_ = touch.position;
    if (touch.phase != TouchPhase::Ended) continue;
    const glm::vec2 way = touch.position - touched_;
    // Shorter movements than an eighth of the window's width are ignored, in both directions: 135
    // on a window 1080 wide.
    if (glm::length(way) < static_cast<float>(window->size().x) / 8) continue;
    if (std::abs(way.x) > std::abs(way.y)) ChangeCity(way.x > 0 ? 1 : -1);
    else ChangeTime(way.y > 0 ? 1 : -1);
  }
}

void Street::ChangeCity(int by) {
  cities[city_]->object().SetActive(false);
  // Adding the size first lets -1 wrap round: from city 0 of 3, (0 + 3 - 1) % 3 = 2.
  city_ = (city_ + cities.size() + static_cast<std::size_t>(by)) % cities.size();
  cities[city_]->object().SetActive(true);
}

void Street::ChangeTime(int by) {
  const auto now = std::find(std::begin(timeScales), std::end(timeScales), clock.timeScale) - std::begin(timeScales);
  // Stops at either end instead of wrapping. A time scale that isn't in the table counts as past
  // the end, so a step either way gives 4.
  clock.timeScale = timeScales[std::clamp<std::ptrdiff_t>(now + by, 0, std::size(timeScales) - 1)];
}

void Street::ShowCost() {
  const Graphics::Cost& cost = graphics->cost;
  const std::string text = Format("{0} calls\n{1} triangles\n{2} shaders\n{3} KB", cost.calls, cost.triangles,
                                  cost.shaderChanges, cost.bytes / 1024);
  const glm::vec2 size = Overlay::TextSize(text), corner(12, static_cast<float>(window->size().y) - size.y - 20);
  // The box is 16 wider and 8 taller than the text, which leaves margins of 8 and 4 on each side.
  overlay->Box(corner, size + glm::vec2(16, 8), {0, 0, 0, 0.5f});
  overlay->Text(corner + glm::vec2(8, 4), text);
}

}  // namespace play
