#pragma once

namespace play {

/// Something that answers to the runner's touch.
class ITouchByCharacter {
 public:
  virtual ~ITouchByCharacter() = default;
  virtual bool BeTouched() = 0;
  virtual bool Leave() = 0;
};

}  // namespace play
