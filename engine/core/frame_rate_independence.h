#pragma once

namespace play {

// Converts values that were tuned for 60 frames a second to frames of any length.

/// The factor for a value that approaches its target with `value = Lerp(value, target, factor)` in each frame.
/// `atSixty` is the factor at 60 frames a second. Returns the factor for a frame that takes `frameTime`.
float LerpFactor(float atSixty, float frameTime);

/// Spreads work over several frames, so that no frame takes long. `atSixty` is the number of pieces for each frame at
/// 60 frames a second. Longer frames do more pieces, so a slow device finishes in the same time.
///   for (…) {
///     …
///     if (work.FillsFrame()) co_await NextFrame();
///   }
class SpreadWork {
 public:
  explicit SpreadWork(int atSixty) : atSixty_(atSixty) {}
  bool FillsFrame();  // call it after each piece: returns true when this frame has done enough

 private:
  int atSixty_;
  int done_ = 0;  // in this frame
};

}  // namespace play
