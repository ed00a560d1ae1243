#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class IPickup;

/// A spot in the air for a pickup. It isn't part of the track. It shows one of the pickups below it, or none.
class AirPickups : public Component {
 public:
  COMPONENT(AirPickups)
  const std::vector<Ref<IPickup>>& pickups() const { return pickups_; }
  void Show(IPickup& pickup, const glm::vec3& position);
  void Hide();

  void Created() override;

 private:
  std::vector<Ref<IPickup>> pickups_;
  Ref<IPickup> shown_;
};

}  // namespace play
