#pragma once

namespace play {

/// Sends scores to the rankings. Offline nothing is sent.
struct ScoreRankRequest {
  static void UploadScoringChallengeScore(int /*score*/) {}
  static void UploadHornorScore(int /*score*/) {}
};

}  // namespace play
