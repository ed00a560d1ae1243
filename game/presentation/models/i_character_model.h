#pragma once

namespace play {

class Object;

/// A figure's places to which things are fastened. Each is null where the figure has none.
class ICharacterModel {
 public:
  virtual ~ICharacterModel() = default;
  virtual Object* BoneHead() const = 0;
  virtual Object* BoneHelmet() const = 0;  // under which its board stands
  virtual Object* BoneRightHand() const = 0;
};

}  // namespace play
