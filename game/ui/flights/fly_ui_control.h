#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class Sprite;

/// Flies a string of reward icons over all screens and popups, also in a pause. It only shows: pay before.
class FlyUIControl : public Component {
 public:
  COMPONENT(FlyUIControl, icon)
  std::vector<Ref<Sprite>> icon;  // shared by all kinds; one is switched on while it is taken

  static FlyUIControl* Instance();  // null where no scene has one

  static constexpr int mostOfAKind = 10;  // in the air at once
  /// `num` icons, at least one, leave one after the other, each turning by `rotate` degrees. The last one arrives
  /// after `time` seconds; then `action` is called, also if no icon was free. Positions are in the world.
  void Fly_Normal(RewardType type, const glm::vec3& beginpos, const glm::vec3& targetpos, int num, float time = 1.5f,
                  float rotate = 100, std::function<void()> action = {});
  void Clear();  // takes all icons out of the air; their actions aren't called

  void Created() override;

 private:
  struct Way {
    glm::vec3 begin, target;
    float seconds, degrees;
  };
  Routine FlyOne(Ref<Sprite> one, float delay, Way way);
  Routine CallAfter(float seconds, std::function<void()> action);
};

}  // namespace play
