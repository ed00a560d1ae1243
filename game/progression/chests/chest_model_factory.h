#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"
#include "game/progression/chests/chests_data.h"

namespace play {

class ClipPlayer;

/// The models of the kinds of chests on screens. They stand on their origin, 9 wide, and look at the player.
class ChestModelFactory : public Component {
 public:
  struct Selection {
    ChestType chestType = ChestType::Normal;
    Asset<Template> inCell, forOpen;  // in the shop, and in "Box_Open"
    RECORD(Selection, chestType, inCell, forOpen)
  };
  COMPONENT(ChestModelFactory, chestSelections)
  std::vector<Selection> chestSelections;  // each kind once

  static ChestModelFactory* Instance();  // null where no scene has one
  // None for a kind without a model, and without a factory.
  static Asset<Template> GetChestInCell(ChestType type);
  static Asset<Template> GetChestForOpen(ChestType type);

  void Created() override;
};

/// The place of a chest's model in a layout, below a ModelView: rewards/ChestView.
class ChestView : public Component {
 public:
  COMPONENT(ChestView, clips)
  std::vector<Asset<Clip>> clips;  // that each model gets: those of content/motion/chest.json

  void Show(const Asset<Template>& model);  // in place of the last one, closed
  void Clear();
  Object* model() const { return model_.get(); }
  void Play(std::string_view clip);              // from its beginning
  Routine Reach(std::string clip, float share);  // waits until the clip has come so far, if it plays

 private:
  Ref<Object> model_;
  Ref<ClipPlayer> player_;
};

}  // namespace play
