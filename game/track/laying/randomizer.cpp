/*
 * Decides which objects appear on a piece of track. The randomizers pick an index and pass it to
 * Choose, which switches off the other candidates and appends the chosen one to the caller's list;
 * switching that one on is left to the caller. SelectorOffset instead shifts its own object
 * sideways.
 */
#include "game/track/laying/randomizer.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/core/random.h"

namespace play {

DEFINE(Randomizer)
DEFINE(RandomizerOne)
DEFINE(RandomizerTarget)
DEFINE(RandomizerHold)
DEFINE(SelectorOffset)

namespace {

Global<int> startIndex;  // shifts RandomizerHold::randomIndices, differently in each run and city

Object* PointerTo(Object* const& child) { return child; }
Object* PointerTo(const Ref<Object>& child) { return child.get(); }

// An empty entry still counts as an index, so if it is the chosen one, or `chosen` is past the
// end, nothing is appended and the rest is switched off.
template <class Children>
void Choose(std::size_t chosen, const Children& children, std::vector<Object*>& objectsToVisit) {
  for (std::size_t i = 0; i < children.size(); ++i) {
    Object* child = PointerTo(children[i]);
    if (!child) continue;
    if (i == chosen) objectsToVisit.push_back(child);
    else child->SetActive(false);
  }
}
template <class Children> void ChooseAny(const Children& children, std::vector<Object*>& objectsToVisit) {
  if (!children.empty())
    Choose(static_cast<std::size_t>(random.Below(static_cast<int>(children.size()))), children, objectsToVisit);
}

}  // namespace

void Randomizer::InitializeRandomizer() {
  for (Object* child : object().children()) child->SetActive(false);
}

void RandomizerOne::PerformRandomizer(std::vector<Object*>& objectsToVisit) {
  ChooseAny(object().children(), objectsToVisit);
}
void RandomizerTarget::PerformRandomizer(std::vector<Object*>& objectsToVisit) { ChooseAny(Targets, objectsToVisit); }

void RandomizerHold::Initialize() { *startIndex = random.Below(static_cast<int>(randomIndices.size())); }

void RandomizerHold::PerformRandomizer(std::vector<Object*>& objectsToVisit) {
  // Depends just on z and the shared `startIndex`, so all holds in a stretch agree. At z = 7000
  // the stretch is 2; with a start index of 3, the entry is (2 + 6) % 21 = 8, which chooses child
  // 0.
  const int stretch = static_cast<int>(std::floor(object().position().z / distance));
  const auto index = static_cast<std::size_t>(stretch + 2 * *startIndex) % randomIndices.size();
  Choose(static_cast<std::size_t>(randomIndices[index]), children, objectsToVisit);
}

void SelectorOffset::ChooseRandomOffset() {
  std::array<float, 3> allowed{};
  int count = 0;
  for (const auto& [isAllowed, x] :
       {std::pair{randomOffsets.left, -20.0f}, {randomOffsets.mid, 0.0f}, {randomOffsets.right, 20.0f}})
    if (isAllowed) allowed[static_cast<std::size_t>(count++)] = x;
  // With no lane allowed, the object stays where it is.
  if (count == 0) return;
  const glm::vec3 position = object().localPosition();
  object().SetLocalPosition({allowed[static_cast<std::size_t>(random.Below(count))], position.y, position.z});
}

}  // namespace play
