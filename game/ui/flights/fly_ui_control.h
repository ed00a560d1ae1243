#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class Sprite;

/// Flies a series of reward icons over all screens and popups, even while the game is paused. It only displays the
/// reward, so pay before you call it.
class FlyUIControl : public Component {
 public:
  COMPONENT(FlyUIControl, icon)
  std::vector<Ref<Sprite>> icon;  // used for all kinds of rewards; an icon is active while it is in use

  static FlyUIControl* Instance();  // null if no scene has one

  static constexpr int maxPerKind = 10;  // how many icons of one kind can fly at the same time
  /// Sends `num` icons (at least one), one after another. Each flies for two thirds of `time` and turns by `rotate`
  /// degrees; the last of several arrives after `time` seconds. `action` is always called after `time` seconds, even if
  /// no icon was free. Positions are in world space.
  void Fly_Normal(RewardType type, const glm::vec3& beginpos, const glm::vec3& targetpos, int num, float time = 1.5f,
                  float rotate = 100, std::function<void()> action = {});
  void Clear();  // stops and hides all icons, without calling their actions

  void Created() override;

 private:
  struct FlightPath {
    glm::vec3 begin, target;
    float seconds, degrees;
  };
  Routine FlyOne(Ref<Sprite> sprite, float delay, FlightPath path);
  Routine CallAfter(float seconds, std::function<void()> action);
};

}  // namespace play
