#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/ui/widgets/lists/center_on_child.h"

namespace play {

class ClipPlayer;
class Label;
class Picture;
class Sprite;
struct City;

/// One city on the map, under a padlock until the player has its level.
class MapItem : public Component {
 public:
  COMPONENT(MapItem, order, texture, title, unlockLevel, lockedGo)
  int order = 0;  // of its city
  Ref<Picture> texture;
  Ref<Label> title, unlockLevel;
  Ref<ClipPlayer> lockedGo;

  const City* city() const;  // null until it has been loaded
  void Refresh();
  void ShowLocked(bool locked);
  bool isLocked() const;  // as it is shown
  Routine Unlock();
};

/// Names the city in the middle, and tells from which level it is open.
class CenterOnMap : public CenterOnChild {
 public:
  COMPONENT(CenterOnMap, title, sign)
  Ref<Label> title;
  Ref<Sprite> sign;  // a padlock, or a tick
  void ShowCity();

 protected:
  void OnCenter(Object& /*item*/) override { ShowCity(); }
};

/// The cities in a strip, in the order of their levels: Prefabs/missions/Map. It opens on the next one to unlock.
class Map : public Component {
 public:
  COMPONENT(Map, centerOnChild, item, point, selectPoint)
  Ref<CenterOnMap> centerOnChild;
  std::vector<Ref<MapItem>> item;
  std::vector<Ref<Object>> point;  // a dot for each item
  Ref<Object> selectPoint;         // lies on the dot of the item in the middle

  void OnLevelChanged();
  // For the city that opens at exactly the player's level, if there is one
  void KeepNewCityLocked();
  Routine UnlockNewCity();

  void Enabled() override;
  void Disabled() override;
  void LateStep() override;

 private:
  MapItem* NewCity() const;
  Routine CenterOnNextCity();
};

}  // namespace play
