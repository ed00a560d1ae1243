#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/progression/levels/level_runner.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class ClipPlayer;
class Label;
class LevelHead;
class LevelUpAwardUI;
class Map;

/// The popup "LevelUpPopup". It celebrates the player's level with a 3D figure of the runner that belongs to the level,
/// and shows everything else that the level brings.
class LevelUpPopUp : public UIBaseScreen {
 public:
  COMPONENT(LevelUpPopUp, MainAni, head, lockRoleAni, unlockBg, levelunlock, characterNameLbl, skillContentLbl,
            skill2ContentLbl, award, Mapobj, colorUnlocked, colorLocked)
  Ref<ClipPlayer> MainAni;
  Ref<LevelHead> head;
  Ref<ClipPlayer> lockRoleAni;  // the padlock in front of the runner
  Ref<Object> unlockBg;         // the background for an unlocked runner
  Ref<Label> levelunlock, characterNameLbl;
  Ref<Label> skillContentLbl, skill2ContentLbl;  // the runner's free revives and bonus to the multiplier
  std::vector<Ref<LevelUpAwardUI>> award;
  Ref<Map> Mapobj;
  glm::vec4 colorUnlocked{1}, colorLocked{1};  // for the runner's name and skills

  static inline Global<Event<>> LevelupPopShow;  // raised when the popup has opened

  void Show() override;
  void Hide() override;

 private:
  void Describe(LevelRunner runner);
  void ShowAwards(LevelRunner runner);
  Routine Reveal(LevelRunner runner);
};

}  // namespace play
