#pragma once

namespace play {

/// Something that reacts when the runner touches it, and when the runner leaves it. Nothing uses the results.
class ITouchByCharacter {
 public:
  virtual ~ITouchByCharacter() = default;
  virtual bool BeTouched() = 0;
  virtual bool Leave() = 0;
};

}  // namespace play
