#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The phases of a frame, in order. Parts of the engine add their handlers to them. `Started`, `Step`, routines and
/// `LateStep` run between the phases, as shown.
struct Frame {
  Event<> begin;       // delivers pause and focus, messages of the SDK, and finished requests
  Event<> input;       // touches and keys; calls Pressed, Dragged, Clicked and the like
                       // Started of new components
  Event<> physics;     // contacts
                       // Started of components that the contacts have made, Step, routines
  Event<> animation;   // clips and their events
                       // LateStep
  Event<> beforeDraw;  // particles, sounds and the layout of widgets, after everything else has moved
  Event<> draw;        // cameras, widgets, overlay
                       // routines that wait for the end of the frame; then destroyed objects are released
  Event<> end;         // everything is done and consistent: files may be written

  /// Runs one frame, which begins this many seconds of real time after the last one.
  void Run(double realSeconds);
};

inline Global<Frame> frame;

/// Unloads all scenes: runs Disabled of all components, then Destroyed of all.
void UnloadAllScenes();

}  // namespace play
