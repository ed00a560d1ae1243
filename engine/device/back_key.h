#pragma once

namespace play {

// The phone's back key; Escape and Home on a desktop.

bool BackPressed();  // in this frame, and no ConsumeBack() has taken it yet
/// Returns true to the first caller in the frame of the press, so that one press closes only one thing.
bool ConsumeBack();

/// The key counts as pressed in the next frame.
void PressBack();
void UpdateBackKey();  // called by Application before each frame

}  // namespace play
