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

/// A city on the map. It has a padlock until the player reaches the city's level.
class MapItem : public Component {
 public:
  COMPONENT(MapItem, order, texture, title, unlockLevel, lockedGo)
  int order = 0;  // the number of the city (City::order)
  Ref<Picture> texture;
  Ref<Label> title, unlockLevel;
  Ref<ClipPlayer> lockedGo;

  const City* city() const;  // null until it has been loaded
  void Refresh();
  void ShowLocked(bool locked);
  bool isLocked() const;  // whether the padlock is shown
  Routine Unlock();
};

/// Shows the name of the city in the middle and, if it is locked, the level that opens it.
class CenterOnMap : public CenterOnChild {
 public:
  COMPONENT(CenterOnMap, title, sign)
  Ref<Label> title;
  Ref<Sprite> sign;  // a padlock, or a check mark
  void ShowCity();

 protected:
  void OnCenter(Object& /*item*/) override { ShowCity(); }
};

/// A strip of all cities, in the order of their levels (Prefabs/missions/Map). It opens at the next city to unlock.
class Map : public Component {
 public:
  COMPONENT(Map, centerOnChild, item, point, selectPoint)
  Ref<CenterOnMap> centerOnChild;
  std::vector<Ref<MapItem>> item;
  std::vector<Ref<Object>> point;  // a dot for each item
  Ref<Object> selectPoint;         // marks the dot of the item in the middle

  void OnLevelChanged();
  // These two are for the city that opens at exactly the player's level, if there is one.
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
