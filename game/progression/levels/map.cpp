/*
 * Fills the strip of cities from the track controller and keeps it in step with the player's
 * level. While the map is enabled, each change of level refreshes the items and the text of the
 * centred city. A refresh shows a city of exactly the player's level as open, so a popup that
 * wants to unlock it visibly calls KeepNewCityLocked first and UnlockNewCity later.
 */
#include "game/progression/levels/map.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/widgets/order_ani_controller.h"

namespace play {

DEFINE(MapItem)
DEFINE(CenterOnMap)
DEFINE(Map)

namespace {

int Level() { return PlayerInfo::Instance().amountOfLevel(); }

}  // namespace

// ---- a city

const City* MapItem::city() const {
  const TrackController* track = TrackController::Instance();
  return track ? track->GetCacheCity(order) : nullptr;
}

void MapItem::Refresh() {
  const City* shown = city();
  if (!shown) return;
  title->SetKey(ToString(shown->CityName()));
  // A city with a lockedTaskSet of 0 is shown as LV.1.
  unlockLevel->SetText("LV." + ToString(std::max(shown->lockedTaskSet, 1)));
  if (shown->cityImage) texture->SetTexture(shown->cityImage);
  ShowLocked(Level() < shown->lockedTaskSet);
}

void MapItem::ShowLocked(bool locked) {
  lockedGo->object().SetActive(locked);
  if (locked) OrderAniController::PlayFromStart(*lockedGo, "LevelUpMapLockState");
}

// The padlock itself is the state. A city whose level has been reached therefore still counts as
// locked while KeepNewCityLocked holds the padlock on.
bool MapItem::isLocked() const { return lockedGo->object().active(); }

Routine MapItem::Unlock() {
  AudioPlayer::Instance().PlaySound("vesko_Hr_unlock", true);
  // The clip must end before the padlock is hidden, as it plays on that same object.
  co_await OrderAniController::PlayToEnd(lockedGo, "Map_unlock");
  ShowLocked(false);
}

void CenterOnMap::ShowCity() {
  const MapItem* item = centeredObject() ? centeredObject()->Get<MapItem>() : nullptr;
  const City* city = item ? item->city() : nullptr;
  if (!city) return;
  std::string text = Strings::Get(city->CityName());
  if (item->isLocked())
    text += " · " + Format(Strings::Get(LanguageKey::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), city->lockedTaskSet);
  title->SetText(text);
  sign->SetSprite(item->isLocked() ? "lock" : "check");
}

// ---- the strip

void Map::Enabled() {
  PlayerInfo::Instance().onLevelChanged.Add(this, &Map::OnLevelChanged);
  OnLevelChanged();
  Start(CenterOnNextCity());
}

void Map::Disabled() { PlayerInfo::Instance().onLevelChanged.Remove(this); }

void Map::OnLevelChanged() {
  for (const Ref<MapItem>& each : item) each->Refresh();
  centerOnChild->ShowCity();
}

Routine Map::CenterOnNextCity() {
  co_await NextFrame();  // the scroll view below is switched on after the map
  const TrackController* track = TrackController::Instance();
  const City* next = track ? track->NextTaskSetWithUnlockCity(Level()) : nullptr;
  // If the search finds nothing, the strip goes to its last item, so item must not be empty.
  const auto found = std::ranges::find(item, next, [](const Ref<MapItem>& each) { return each->city(); });
  centerOnChild->CenterOnTransform((found == item.end() ? item.back() : *found)->object(), true);
  centerOnChild->Recenter();
}

void Map::LateStep() {
  // Items and dots are matched by index, so point needs the same order as item and at least as
  // many entries.
  for (std::size_t i = 0; i < item.size(); ++i)
    if (&item[i]->object() == centerOnChild->centeredObject()) selectPoint->SetLocalPosition(point[i]->localPosition());
}

// Passes over cities that aren't loaded. On null, both callers leave the padlocks alone and just
// update the text.
MapItem* Map::NewCity() const {
  for (const Ref<MapItem>& each : item)
    if (const City* city = each->city(); city && city->lockedTaskSet == Level()) return each.get();
  return nullptr;
}

void Map::KeepNewCityLocked() {
  if (MapItem* opened = NewCity()) opened->ShowLocked(true);
  centerOnChild->ShowCity();
}

Routine Map::UnlockNewCity() {
  if (MapItem* opened = NewCity()) co_await opened->Unlock();
  // Runs after the padlock is gone, so the level disappears from the text and the sign becomes a
  // check mark.
  centerOnChild->ShowCity();
}

}  // namespace play
