#pragma once

#include <functional>
#include <string_view>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// A player's progress is in two files, the profile and the preferences. One action often changes both: the preferences
/// remember that a reward was claimed, and the profile has its coins. So if both files have changes, they are only
/// written together. If the game is killed, either all of these changes are on disk or none. Such a save happens at
/// most once a second, never in the first three seconds after the start, and never during a moving run.
///
/// Call SaveTogether() after payouts and purchases: at the end of this frame, everything that has changed is on disk.
/// Make all changes that belong together in one frame, before or after the call. During a moving run, the save waits
/// until the run halts (pause, crash, the game sent to the background). If the run is halted during the call, the save
/// happens at the end of that frame, even if the run continues in the same frame.
///
/// `onceWritten` is called when everything is on disk. A full disk delays it. If the game is killed before, it is never
/// called.
void SaveTogether(std::function<void()> onceWritten = {});

/// Like SaveTogether, but for an action that directly follows a tap, such as opening the store's page. Calls
/// `then` within three seconds, and tells it whether everything is on disk. So nothing opens unasked later, when the
/// disk has room again or the run halts. Something is written even if nothing has changed, because the answer also has
/// to say whether the disk has room for what the player is about to get.
void TrySaveTogether(std::function<void(bool written)> then);

/// Like SaveTogether, but saves at the end of this frame even during a moving run, whose next frame may then be late.
/// For goods that are recorded nowhere else any more, such as those that a server has given away.
void SaveTogetherAtOnce();

/// Raised when the disk refuses a save: always if TrySaveTogether asked for the save, otherwise only outside of runs
/// and at most once a minute.
inline Global<Event<>> cannotSave;

/// Throws DiskError if a save exists but can't be read. In that case, nothing may be written.
void RequireReadableSaves();

// ---- for PlayerInfo
void MarkProfileDue();  // the profile should be written at the end of this frame
bool SaveAll();         // at once, so never call it in the middle of a frame; false if the disk refuses
/// If the program ended after writing the profile and before writing the preferences, this brings the preferences up to
/// date. Call it when the profile has just been loaded.
void FinishInterruptedSave(std::string_view loadedPayload);

}  // namespace play
