#pragma once

namespace play {

// What was tuned frame by frame, 60 of them a second, for frames of any length.

/// Which share of the rest of its way something goes in a frame, if it goes `atSixty` of it in a sixtieth of a second.
float ShareOfRest(float atSixty, float frameTime);

/// Work that is spread over frames, so that none of them takes long: `atSixty` pieces of it in a sixtieth of a second.
/// A slow device gets as far in the same time.
///   for (…) {
///     …
///     if (work.FillsFrame()) co_await NextFrame();
///   }
class SpreadWork {
 public:
  explicit SpreadWork(int atSixty) : atSixty_(atSixty) {}
  bool FillsFrame();  // asked after each piece

 private:
  int atSixty_;
  int done_ = 0;  // in this frame
};

}  // namespace play
