#include "engine/physics/cells.h"

#include "engine/physics/contact_world.h"

namespace play {

template <class Do> void Cells::ForEach(const Place& place, Do act) {
  if (place.apart) return act(apart_, 0);
  int number = 0;
  for (int up = place.first.x; up <= place.last.x; ++up)
    for (int ahead = place.first.y; ahead <= place.last.y; ++ahead) act(cells_[Index(up, ahead)], number++);
}

void Cells::Put(Body& body, const glm::dvec3& low, const glm::dvec3& high) {
  Entry entry{glm::vec3(low) - 0.01f, glm::vec3(high) + 0.01f, &body, 0};  // single precision is coarse far ahead
  lowest_ = glm::min(lowest_, entry.low);
  highest_ = glm::max(highest_, entry.high);

  Place& place = body.place;
  const glm::ivec2 first = CellOf(entry.low), last = CellOf(entry.high), cells = last - first + 1;
  const bool apart = cells.x > most || cells.y > most || cells.x * cells.y > most;
  if (apart ? place.apart : !place.apart && place.first == first && place.last == last)
    return ForEach(place, [&](std::vector<Entry>& entries, int number) {
      entry.number = number;
      entries[place.entries[number]] = entry;
    });

  Remove(body);
  place.apart = apart;
  if (!apart) {
    place.first = first;
    place.last = last;
  }
  ForEach(place, [&](std::vector<Entry>& entries, int number) {
    entry.number = number;
    place.entries[number] = static_cast<std::uint32_t>(entries.size());
    entries.push_back(entry);
  });
}

void Cells::Remove(Body& body) {
  ForEach(body.place, [&](std::vector<Entry>& entries, int number) {
    const std::uint32_t index = body.place.entries[number];
    entries[index] = entries.back();
    entries[index].body->place.entries[entries[index].number] = index;
    entries.pop_back();
  });
  body.place = {};
}

}  // namespace play
