/*
 * Finds the model for a kind of chest and puts a copy of it on a screen. The factory registers
 * itself when it is created, and the static getters look a kind up in its list. ChestView holds
 * one copy at a time and gives it a clip player, so Show has to come before Play has any effect.
 */
#include "game/progression/chests/chest_model_factory.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"

namespace play {

DEFINE(ChestModelFactory)
DEFINE(ChestView)

namespace {

using Selection = ChestModelFactory::Selection;

Global<Ref<ChestModelFactory>> instance;

// A default Selection stands for both a missing factory and a missing kind; this is how both
// getters come to return null.
Selection SelectionOf(ChestType type) {
  if (!*instance) return {};
  const std::vector<Selection>& all = (*instance)->chestSelections;
  const auto found = std::ranges::find(all, type, &Selection::chestType);
  return found == all.end() ? Selection() : *found;
}

}  // namespace

ChestModelFactory* ChestModelFactory::Instance() { return instance->get(); }

void ChestModelFactory::Created() {
  // While one factory is registered, another doesn't replace it, but its own list is still checked
  // for duplicates.
  if (!*instance) *instance = this;
  for (const Selection& each : chestSelections)
    if (std::ranges::count(chestSelections, each.chestType, &Selection::chestType) > 1)
      throw std::invalid_argument("chestSelections has " + ToString(each.chestType) + " twice: keep only one");
}

Asset<Template> ChestModelFactory::GetChestInCell(ChestType type) { return SelectionOf(type).inCell; }
Asset<Template> ChestModelFactory::GetChestForOpen(ChestType type) { return SelectionOf(type).forOpen; }

// ---- on a screen

void ChestView::Show(const Asset<Template>& model) {
  // Comes before the check, so that showing a null model leaves the view empty.
  Clear();
  if (!model) return;
  model_ = Copy(*model->root, &object());
  model_->SetLayerBelow(object().layer);
  hasPlayed_ = false;
  player_ = model_->Add<ClipPlayer>([this](ClipPlayer& player) {
    player.clips = clips;
    player.realTime = true;
  });
}

void ChestView::Clear() { Destroy(model_); }

void ChestView::Play(std::string_view clip) {
  if (!player_) return;
  constexpr float fade = 0.1f;  // from the pose in which the last clip has left the chest
  player_->Stop();
  // The first clip on a model starts without a fade, as there is no earlier pose to blend from.
  // Later clips get 0.1.
  player_->CrossFade(clip, std::exchange(hasPlayed_, true) ? fade : 0);
  player_->Sample();
}

// `clip` is taken by value because the condition still reads it in later frames, when the caller's
// text may be gone.
Routine ChestView::WaitForProgress(std::string clip, float progress) {
  co_await Until([&] {
    const ClipState* state = player_ ? player_->State(clip) : nullptr;
    return !state || !state->enabled() || state->normalizedTime() >= progress;
  });
}

}  // namespace play
