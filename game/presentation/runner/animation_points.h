#pragma once

#include <string>
#include <vector>

#include "game/track/points/points.h"

namespace play {

class CharacterModel;

/// Steps of a sequence in which figures do something. As with the plain steps, content names them without the
/// namespace.
namespace points {

/// A character appears whom nobody sees yet: neither as the player's own nor in another sequence.
class CreateCharacter : public Point {
 public:
  COMPONENT(CreateCharacter, characterName, characterThemeId)
  std::vector<std::string> characterName;  // one of them, at random …
  std::vector<int> characterThemeId;       // … in his outfit here

  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override { InitializeModel(manager); }

 private:
  void InitializeModel(PointsManager& manager) const;
  int frame_ = 0;  // left for his looks to load
};

/// He stands as in one frame of a clip.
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

/// The player's character does what he does in menus, until the loop is broken.
class PlayerAvatarAnimation : public Point {
 public:
  COMPONENT(PlayerAvatarAnimation, characterModel)
  OptionalRef<CharacterModel> characterModel;  // else the runner's
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager&) override { return false; }
  void OnEnd(PointsManager& manager) override;

 private:
  CharacterModel* Model();
};

/// Plays clips, each to its end and never one twice, until the loop is broken.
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
  float time_ = 0;
};

/// Plays one of several clips that move the figure themselves.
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
  glm::vec3 initPos_{0};
  float time_ = 0;
};

/// Plays a clip once and covers the way to the place during a part of it.
class MoveAnimation : public ClipPoint {
 public:
  COMPONENT(MoveAnimation, clip, speed, animationDrive, front, frame)
  Asset<Clip> clip;
  float speed = 1;              // of the clip
  bool animationDrive = false;  // the clip moves him
  bool front = false;           // he stands for the first `frame` frames, else he walks in the first ones
  float frame = 0;

  MoveAnimation() { move = true; }
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnEnd(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override { OnEnd(manager); }

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {clip}; }

 private:
  float moveSpeed_ = 0, moveTime_ = 0, time_ = 0;
};

}  // namespace points
}  // namespace play
