/*
 * Keeps the table that turns an action of the runner into the name of a clip. The constructor
 * fills in the usual names, the Set methods, Clear and Add change them as the way of moving
 * changes, and Pick chooses one at random. The table holds names only, so the clips themselves
 * have to be added to a clip player separately.
 */
#include "game/presentation/runner/runner_animations.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"

namespace play {

// StumbleDeath, SpeedUpEndless, MineFalling, IntoMineCar and LeaveMineCar get no names here. Until
// they are set, Pick returns an empty name for them.
RunnerAnimations::RunnerAnimations() {
  using enum RunnerAction;
  struct Row {
    RunnerAction action;
    std::vector<std::string> names;
  };
  for (const Row& row : std::initializer_list<Row>{{Run, {"run"}},
                                                   {SuperRun, {"run"}},
                                                   {StartWallRunLeft, {"startWallRun"}},
                                                   {WallRunLeft, {"wallRun"}},
                                                   {EndWallRunLeft, {"endWallRun"}},
                                                   {StartWallRunRight, {"startWallRun"}},
                                                   {WallRunRight, {"wallRun"}},
                                                   {EndWallRunRight, {"endWallRun"}},
                                                   {Land, {"landing"}},
                                                   {Jump, {"jump", "jump2", "jump_salto"}},
                                                   {Hangtime, {"hangtime"}},
                                                   {Roll, {"roll"}},
                                                   {DodgeLeft, {"dodgeLeft"}},
                                                   {DodgeRight, {"dodgeRight"}},
                                                   {HitMid, {"hitMid"}},
                                                   {HitUpper, {"hitUpper"}},
                                                   {HitLower, {"hitLower"}},
                                                   {HitMoving, {"hitMoving"}},
                                                   {FallWater, {"intoWater"}},
                                                   {PickChest, {"pickChest"}},
                                                   {Stumble, {"stumble"}},
                                                   {StumbleMix, {"stumble"}},
                                                   {StumbleLeftSide, {"stumbleLeftSide"}},
                                                   {StumbleRightSide, {"stumbleRightSide"}},
                                                   {StumbleLeftCorner, {"stumbleLeftCorner"}},
                                                   {StumbleRightCorner, {"stumbleRightCorner"}},
                                                   {Grind, {"run"}},
                                                   {GetOn, {"run"}}})
    Set(row.action, row.names);
  // Comes after the loop because Set moves in a whole vector with its own capacity, which would
  // undo an earlier reserve. The loop also reaches the actions that have no names yet.
  for (std::vector<std::string>& names : names_) names.reserve(4);  // so that changes during a run allocate nothing
}

// Swaps the whole vector, including its reserved memory, unlike the version below.
void RunnerAnimations::Set(RunnerAction action, std::vector<std::string> names) { names_[action] = std::move(names); }

void RunnerAnimations::Set(RunnerAction action, const Clips& clips) {
  std::vector<std::string>& names = names_[action];
  // Counts only the clips that aren't null, by the same test as the loop below, so the iterator
  // ends exactly at the end of the names. For a, null, b the size is 2 and the names are a and b.
  names.resize(static_cast<std::size_t>(std::ranges::count_if(clips, &Asset<Clip>::get)));
  auto name = names.begin();  // replaces the old names in place, which allocates nothing
  for (const Asset<Clip>& clip : clips)
    if (clip) *name++ = clip->name;
}

const std::string& RunnerAnimations::Pick(RunnerAction action) const {
  // Static, because the method returns a reference that has to outlive the call.
  static const std::string none;  // plays nothing
  const std::vector<std::string>& names = Names(action);
  // Refers to a string inside the table, so a caller that needs the name after the next change of
  // this action has to copy it.
  return names.empty() ? none : random.OneOf(names);
}

std::array<std::string, 2> RunnerAnimations::GetRandomHoverJumps(const std::vector<std::string>& helmetJump,
                                                                 const std::vector<std::string>& helmetHangtime) {
  const auto jumps = static_cast<int>(helmetJump.size()), hangtimes = static_cast<int>(helmetHangtime.size());
  if (jumps != hangtimes)
    LogWarning(Format("helmetJump.Length ({0}) != ({1}) helmetHangtime.Length", {jumps, hangtimes}));
  // Gives two empty names, and keeps the random choice below from getting an empty range.
  if (jumps == 0 || hangtimes == 0) return {};
  // One index serves both lists, so the hangtime belongs to the jump. The shorter list sets the
  // limit: with 3 jumps and 2 hangtimes the index is 0 or 1, and the third jump is never chosen.
  const auto chosen = static_cast<std::size_t>(random.Below(std::min(jumps, hangtimes)));
  return {helmetJump[chosen], helmetHangtime[chosen]};
}

}  // namespace play
