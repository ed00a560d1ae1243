/*
 * Reads a city from JSON, finds the text key for its name, and keeps the track pieces of each part
 * in sorted lists that Restart can park.
 */
#include "game/track/laying/city.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/records.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/draw/texture.h"
#include "game/data/language_key.h"
#include "game/track/laying/track_piece.h"

namespace play {

DEFINE_ASSET(City, ".json")

std::shared_ptr<City> City::Read(const AssetSource& source) {
  auto city = std::make_shared<City>();
  ReadJsonText(std::string_view(reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()), *city);
  return city;
}

// A `cityName` of "Mine" looks up the key SCENE_MINE.
LanguageKey City::CityName() const {
  const std::string name = "SCENE_" + ToUpper(cityName);
  if (const auto key = FromName<LanguageKey>(name)) return *key;
  throw std::runtime_error("There is no text " + name + " for the name of the city.");
}

// Inserts before the first piece whose `zMinimum` is at least as large, which keeps the list
// sorted: 300 goes between 0 and 600, and ahead of another 300.
void SubScene::AddToDict(TrackPiece& piece) {
  std::vector<Ref<TrackPiece>>& list = trackPieces[piece.trackPieceType];
  list.insert(
      std::ranges::find_if(list, [&](const Ref<TrackPiece>& other) { return other->zMinimum >= piece.zMinimum; }),
      piece);
}

void SubScene::Restart(bool isChangeCity) {
  if (isChangeCity) return;
  for (auto& [type, pieces] : trackPieces)
    for (const Ref<TrackPiece>& piece : pieces) piece->Park();
}

}  // namespace play
