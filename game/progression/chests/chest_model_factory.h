#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"
#include "game/progression/chests/chests_data.h"

namespace play {

class ClipPlayer;

/// The models with which screens show each kind of chest. A model is 9 wide, stands on its origin and faces the player.
class ChestModelFactory : public Component {
 public:
  struct Selection {
    ChestType chestType = ChestType::Normal;
    Asset<Template> inCell, forOpen;  // for the shop, and for "Box_Open"
    RECORD(Selection, chestType, inCell, forOpen)
  };
  COMPONENT(ChestModelFactory, chestSelections)
  std::vector<Selection> chestSelections;  // at most one for each kind

  static ChestModelFactory* Instance();  // null if no loaded scene has one
  // These return null if the kind has no model, or if there is no factory.
  static Asset<Template> GetChestInCell(ChestType type);
  static Asset<Template> GetChestForOpen(ChestType type);

  void Created() override;
};

/// Shows a chest's model in a layout, below a ModelView (rewards/ChestView).
class ChestView : public Component {
 public:
  COMPONENT(ChestView, clips)
  std::vector<Asset<Clip>> clips;  // given to each model; from content/motion/chest.json

  void Show(const Asset<Template>& model);  // replaces the last model; the chest is closed at first
  void Clear();
  Object* model() const { return model_.get(); }
  void Play(std::string_view clip);                           // from its beginning
  Routine WaitForProgress(std::string clip, float progress);  // 0..1; ends at once if the clip isn't playing

 private:
  Ref<Object> model_;
  Ref<ClipPlayer> player_;
  bool hasPlayed_ = false;  // whether a clip has moved this model
};

}  // namespace play
