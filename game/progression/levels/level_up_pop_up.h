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

/// Celebrates the player's level with its runner, who stands there as a figure, and all else that it brings:
/// "LevelUpPopup".
class LevelUpPopUp : public UIBaseScreen {
 public:
  COMPONENT(LevelUpPopUp, MainAni, head, lockRoleAni, unlockBg, levelunlock, characterNameLbl, skillContentLbl,
            skill2ContentLbl, award, Mapobj, colorUnlocked, colorLocked)
  Ref<ClipPlayer> MainAni;
  Ref<LevelHead> head;
  Ref<ClipPlayer> lockRoleAni;  // the padlock before the runner
  Ref<Object> unlockBg;         // behind one who can be had
  Ref<Label> levelunlock, characterNameLbl;
  Ref<Label> skillContentLbl, skill2ContentLbl;  // his free revives, and what he adds to the multiplier
  std::vector<Ref<LevelUpAwardUI>> award;
  Ref<Map> Mapobj;
  glm::vec4 colorUnlocked{1}, colorLocked{1};  // of his name and skills

  static inline Global<Event<>> LevelupPopShow;

  void Show() override;
  void Hide() override;

 private:
  void Describe(LevelRunner runner);
  void ShowAwards(LevelRunner runner);
  Routine Reveal(LevelRunner runner);
};

}  // namespace play
