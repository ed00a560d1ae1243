#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"

namespace play {

class StreetCity;
class StreetRunner;

/// Things of one kind that stand in a lane, one behind the other.
struct StreetThing {
  RECORD(StreetThing, thing, lane, at, up, count, gap, arc)
  Asset<Template> thing;
  int lane = 0;  // -1 to 1
  float at = 0;  // how far along the street
  float up = 0;  // above the ground
  int count = 1;
  float gap = 10.5f;
  float arc = 0;  // by how much the middle one is higher than the ends
};

/// The scene that shows the whole engine at work: a runner races by itself down a street without end. What he has
/// passed returns far ahead. Arrow keys or swipes change the city and the speed of time, back shows what a frame costs.
class Street : public Component {
 public:
  COMPONENT(Street, runner, length, cities, things)
  Ref<StreetRunner> runner;
  float length = 1600;  // after which everything repeats
  std::vector<Ref<StreetCity>> cities;
  std::vector<StreetThing> things;

  static constexpr float laneWidth = 20;

  Object& Lay(const Object& thing, const glm::vec3& place, float turn, Object& parent);

 private:
  void Created() override;
  void Step() override;
  void LayThings(const StreetThing& things);
  void Return();
  void HearKeys();
  void ChangeCity(int by);
  void ChangeTime(int by);
  void ShowCost();

  struct Standing {
    Object* object;
    glm::vec3 home;        // in the first round
    bool renewed = false;  // may have been taken or moved
  };
  std::vector<Standing> standing_;
  glm::vec2 touched_{0};
  std::size_t city_ = 0;
  bool showsCost_ = false;
};

}  // namespace play
