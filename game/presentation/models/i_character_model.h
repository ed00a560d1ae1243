#pragma once

namespace play {

class Object;

/// The attachment points of a figure. Each is null if the figure doesn't have it.
class ICharacterModel {
 public:
  virtual ~ICharacterModel() = default;
  virtual Object* BoneHead() const = 0;
  virtual Object* BoneHelmet() const = 0;  // the parent of the figure's board
  virtual Object* BoneRightHand() const = 0;
};

}  // namespace play
