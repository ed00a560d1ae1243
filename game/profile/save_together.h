#pragma once

#include <functional>
#include <string_view>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// What a player has lies in two files, the profile and the preferences: a claim in one, its goods in the other. While
/// both have changes neither is written without the other, whoever changed them, so a kill at any moment leaves both
/// changes or none. That happens at most once a second, not in the first three, and never in a moving run.
///
/// This call is for payouts and purchases: all that has changed is on disk at the end of this frame. Make all changes
/// that belong together in one frame, before or after the call. What is asked for in a moving run waits until it halts
/// (pause, crash, the game sent to the background). What is asked for in a halted run is written at the end of that
/// frame, even if the run goes on in it.
///
/// `onceWritten` is called when all is on disk. After a kill it is never called; a full disk delays it.
void SaveTogether(std::function<void()> onceWritten = {});

/// The same for what follows at once on a tap, such as a page of the store: it hears whether all is on disk, within
/// three seconds. So nothing opens by itself later, when the disk has room again or the next run halts. Something is
/// written in any case, so the answer also tells whether the disk has room for what the tap will bring.
void SaveTogetherOrNot(std::function<void(bool written)> then);

/// The same at the end of this frame also in a moving run, whose next frame may then come late. For what nobody else
/// remembers any more, such as goods that a server has given away.
void SaveTogetherAtOnce();

/// The disk takes no more. Told outside of runs and again each minute while it lasts, and whenever it is the answer to
/// a tap.
inline Global<Event<>> cannotSave;

/// Throws DiskError when there is a save that can't be read. Nothing may be written then.
void RequireReadableSaves();

// ---- for PlayerInfo
void ProfileIsDue();  // it may be written at the end of this frame
bool SaveAll();       // now, so not in the middle of a frame; false when the disk doesn't take it
/// Brings the preferences up to the profile just loaded, if the program ended between the two files.
void FinishInterruptedSave(std::string_view loadedPayload);

}  // namespace play
