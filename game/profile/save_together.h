#pragma once

#include <functional>
#include <string_view>

namespace play {

/// The one call for payouts and purchases, whose claim lies in the preferences and whose goods lie in the profile: both
/// are written at the end of this frame, and after a kill at any moment the next start finds both changes or neither.
/// Make all changes that belong together in one frame, before or after the call.
///
/// A moving run touches no disk: what is asked for in one is written when it halts (pause, crash, the game sent to the
/// background). What is asked for in a halted run is written at the end of that frame, even if the run goes on in it.
///
/// `onceWritten` is called when both are on disk. After a kill it is never called; a full disk delays it.
void SaveTogether(std::function<void()> onceWritten = {});

/// The same at the end of this frame also in a moving run, whose next frame may then come late. For what nobody else
/// remembers any more, such as goods that a server has given away.
void SaveTogetherAtOnce();

// ---- for PlayerInfo
bool SaveTogetherIsDue();  // the profile is not to be written alone meanwhile
/// Brings the preferences up to the profile just loaded, if the program ended between the two files.
void FinishInterruptedSave(std::string_view loadedPayload);

}  // namespace play
