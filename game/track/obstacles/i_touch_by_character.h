#pragma once

namespace play {

/// Something that reacts when the runner touches it.
class ITouchByCharacter {
 public:
  virtual ~ITouchByCharacter() = default;
  virtual bool BeTouched() = 0;
  virtual bool Leave() = 0;
};

}  // namespace play
