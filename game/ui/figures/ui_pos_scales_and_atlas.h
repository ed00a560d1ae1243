#pragma once

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/core/component.h"

namespace play {

/// Where a model stands on a screen, in the units of that screen.
struct ModelPose {
  RECORD(ModelPose, position, scale, rotation)
  glm::vec3 position{0}, scale{22}, rotation{0, 180, 0};
};

/// Where the pointing finger is: its distance from the middle of the thing that it points at, in units, and its angle
/// in degrees.
struct FingerPose {
  RECORD(FingerPose, offset, angle)
  glm::vec3 offset{0};
  float angle = 0;
  glm::vec3 OffsetOn(const Object& screen) const;  // the offset in world space
};

/// Positions, sprite names and amounts for many screens, kept together so that they are easy to adjust.
class UIPosScalesAndAtlas : public Component {
 public:
  COMPONENT(UIPosScalesAndAtlas, characterScreenCharacterModelLocal, teamworkCharacterModelLocal,
            helmetScreenCharacterModelLocal, celebrationCharacterUnlockCharacterModelLocal,
            gameoverCharacterUnlockCharacterModelLocal, celebrationHelmUnlockCharacterModelLocal,
            celebrationHighScoreCharacterModelLocal, tryCharacterModelLocal, dayCharacterModelLocal,
            dailyCharacterModelLocal, levelupCharacterModelLocal, characterScreenSelectedButtonPos,
            mainScreenPlayFinger, mainScreenCharFinger, mainScreenChestFinger, characterBondSystemFinger,
            mainScreenRankFinger, mainScreenTaskFinger, mainScreenOnlineFinger, characterScreenShifterFinger,
            characterScreenSelectFinger, shopScreenFreeFinger, chestPopupButtoneFinger, taskPopupButtoneFinger,
            ingameUIHeadStartFinger, ingameUIScoreboostFinger, gameOverUpgradeFinger, coin, key, fillSpriteNameFormat,
            achievementCellFillSpriteName, slotFormat, dayLblActive, dayLblInactive, rewardLblActive, rewardLblInactive,
            freeViewCoinReward, freeViewGemReward)

  /// The one in the loaded scenes. If there is none, returns one with the default values below.
  static const UIPosScalesAndAtlas& Instance();

  // ---- models
  ModelPose characterScreenCharacterModelLocal{{0, -40, 0}};
  ModelPose teamworkCharacterModelLocal{{0, -40, 0}, glm::vec3(15)};
  ModelPose helmetScreenCharacterModelLocal{{0, 0, 0}, glm::vec3(22), {20, 154.5f, 358}};
  ModelPose celebrationCharacterUnlockCharacterModelLocal;
  ModelPose gameoverCharacterUnlockCharacterModelLocal{{-110, 100, 0}, glm::vec3(20)};
  ModelPose celebrationHelmUnlockCharacterModelLocal{{0, -90, 0}, glm::vec3(22), {0, 60, 0}};
  ModelPose celebrationHighScoreCharacterModelLocal{{0, -90, 0}, glm::vec3(22), {0, 60, 0}};
  ModelPose tryCharacterModelLocal{{0, -100, 0}, glm::vec3(18)};
  ModelPose dayCharacterModelLocal{{0, -100, 0}, glm::vec3(18)};
  ModelPose dailyCharacterModelLocal{{0, -100, 0}, glm::vec3(18)};
  ModelPose levelupCharacterModelLocal{{0, -100, 0}, glm::vec3(18)};
  glm::vec3 characterScreenSelectedButtonPos{0, -145, 0};

  // ---- the pointing finger
  FingerPose mainScreenPlayFinger{{0, 212, 0}, 100};
  FingerPose mainScreenCharFinger{{-66, 194, 0}, 120};
  FingerPose mainScreenChestFinger{{22, 185, 0}, 80};
  FingerPose characterBondSystemFinger{{22, 185, 0}, 80};
  FingerPose mainScreenRankFinger{{230, 450, 0}, 0};
  FingerPose mainScreenTaskFinger{{22, 185, 0}, 80};
  FingerPose mainScreenOnlineFinger{{22, 5, 0}, 80};
  FingerPose characterScreenShifterFinger{{-105, 69, 0}, 175};
  FingerPose characterScreenSelectFinger{{145, -40, 0}, 0};
  FingerPose shopScreenFreeFinger{{101, -49, 0}, 0};
  FingerPose chestPopupButtoneFinger{{119, -37, 0}, 0};
  FingerPose taskPopupButtoneFinger{{119, -37, 0}, 0};
  FingerPose ingameUIHeadStartFinger{{30, 0, 0}, 20};
  FingerPose ingameUIScoreboostFinger{{30, 0, 0}, 20};
  FingerPose gameOverUpgradeFinger{{100, -40, 0}, 0};

  // ---- sprites
  std::string coin = "coin", key = "key";
  std::string fillSpriteNameFormat = "button_{0}";  // the button that chooses a character
  std::string achievementCellFillSpriteName = "button_{0}";
  std::string slotFormat = "pip_{0}";  // a power-up's tiers: 1 not reached yet, 2 reached, 3 the highest reached one

  // ---- the calendar of daily rewards
  glm::vec4 dayLblActive{0}, dayLblInactive{0}, rewardLblActive{0}, rewardLblInactive{0};

  // ---- what a free video brings
  int freeViewCoinReward = 400;
  int freeViewGemReward = 2;  // keys
};

}  // namespace play
