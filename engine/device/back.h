#pragma once

namespace play {

// The phone's back key; Escape and Home on a desktop.

bool BackPressed();  // in this frame, and nobody has taken it yet
/// True for the first who asks in the frame of the press, so that one press closes one thing.
bool TakeBack();

/// Counts as pressed in the next frame.
void PressBack();
void AdvanceBack();  // for Application: the next frame begins

}  // namespace play
