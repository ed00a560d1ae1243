#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The phases of a frame, in their order. Engine parts attach to them; `Started`, `Step`, routines and `LateStep`
/// run between them as shown.
struct Frame {
  Event<> begin;      // pause, focus, SDK messages and finished requests are delivered
  Event<> input;      // touches and keys; pointer steps
                      // Started of all that is new
  Event<> physics;    // contacts
                      // Started of what the contacts made, Step, routines
  Event<> animation;  // clips and their events
                      // LateStep
  Event<> particles;  // what moves after everything else, drawn or not
  Event<> draw;       // cameras, widgets, overlay
                      // routines that wait for the end of the frame; then destruction
  Event<> over;       // all is done and the state is whole: preferences may be written

  /// One frame that takes this many seconds of real time.
  void Run(double realSeconds);
};

inline Global<Frame> frame;

/// Disabled of everything, then Destroyed of everything.
void EndProgram();

}  // namespace play
