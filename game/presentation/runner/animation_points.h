#pragma once

#include <string>
#include <vector>

#include "game/track/waypoints/points.h"

namespace play {

class CharacterModel;

/// Steps of a sequence (see PointsManager) that play animations. Content names them without this namespace.
namespace points {

/// Makes a character appear. It is never the player's own character, nor one that another sequence already shows.
class CreateCharacter : public Point {
 public:
  COMPONENT(CreateCharacter, characterName, characterThemeId)
  std::vector<std::string> characterName;  // one of these appears, at random …
  std::vector<int> characterThemeId;       // … in the outfit with the same index

  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override { InitializeModel(manager); }

 private:
  void InitializeModel(PointsManager& manager) const;
  int remainingFrames_ = 0;  // for loading the character's model
};

/// The actor takes the pose that a clip has in one frame.
class Sample : public ClipPoint {
 public:
  COMPONENT(Sample, idelClip, frame)
  Asset<Clip> idelClip;
  int frame = 0;

  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {idelClip}; }
};

/// The player's character plays its menu animations until PointsManager::BreakLoop is called.
class PlayerAvatarAnimation : public Point {
 public:
  COMPONENT(PlayerAvatarAnimation, characterModel)
  OptionalRef<CharacterModel> characterModel;  // null: the runner's
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager&) override { return false; }
  void OnEnd(PointsManager& manager) override;

 private:
  CharacterModel* Model();
};

/// Plays random clips, never the same one twice in a row, until PointsManager::BreakLoop is called.
class IdelLoopRandomAnimation : public ClipPoint {
 public:
  COMPONENT(IdelLoopRandomAnimation, randomClip)
  std::vector<Asset<Clip>> randomClip;

  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return randomClip; }

 private:
  Asset<Clip> clip_;
  float remainingTime_ = 0;
};

/// Plays a random one of several clips that move the figure.
class MoveRandomAnimation : public ClipPoint {
 public:
  COMPONENT(MoveRandomAnimation, clipNames)
  std::vector<Asset<Clip>> clipNames;

  MoveRandomAnimation() { move = true; }
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnEnd(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override { OnEnd(manager); }

 protected:
  std::vector<Asset<Clip>> Clips() const override { return clipNames; }

 private:
  glm::vec3 startPosition_{0};
  float remainingTime_ = 0;
};

/// Plays a clip once. During a part of the clip, the actor moves to the place.
class MoveAnimation : public ClipPoint {
 public:
  COMPONENT(MoveAnimation, clip, speed, animationDrive, front, frame)
  Asset<Clip> clip;
  float speed = 1;              // the clip's speed
  bool animationDrive = false;  // the clip itself moves the actor
  bool front = false;           // the actor stands for the first `frame` frames; false: for the last ones
  float frame = 0;

  MoveAnimation() { move = true; }
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnEnd(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override { OnEnd(manager); }

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {clip}; }

 private:
  float moveSpeed_ = 0, moveTime_ = 0, remainingTime_ = 0;
};

}  // namespace points
}  // namespace play
