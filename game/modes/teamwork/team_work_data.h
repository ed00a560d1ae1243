#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/modes/tiers/score_tiers.h"
#include "game/profile/remembered.h"

namespace play {

struct ModeProgress;

struct OneTeamCharacter {
  RECORD(OneTeamCharacter, type)
  CharacterType type = CharacterType::courier;
};

/// The special mode in which the player's own runners take turns for a cycle of three days. Each rests after a run, and
/// their scores fill nine tiers together. Team and tiers are content/modes/TeamWork.json.
class TeamWorkData : public Component {
 public:
  COMPONENT(TeamWorkData, TeamCharacters, dailyChallengeRewards1)
  std::vector<OneTeamCharacter> TeamCharacters;
  DailyChallengeRewards dailyChallengeRewards1;

  static const TeamWorkData& Instance();
  static constexpr int scoreTiers = 9;
  std::string Fault() const;  // what is wrong with the tables; empty: nothing
  void Created() override;    // logs it

  // ---- the cycle
  static DateTime NextFreeDTime();  // its end, in UTC
  static bool CycleIsOver();        // it stays until what the player has reached in it is collected
  static void SetTeamWork();        // begins the next one
  static void RenewCycle();         // begins it if that is due, and the season runs
  static bool RunCounts();          // not while rewards of a cycle that is over wait
  static void AddRun(int score);    // up to the last tier; who ran begins to rest

  // ---- the tiers; there are none before the first cycle
  static const ScoreTiers tiers;
  static int GetLastHighestLevel();  // the first tier to claim, but for the video's; else the number of tiers
  static bool Has_chan_RewardToGet_InTask(bool insideVideoReward);
  static bool AllRewardWasGot();  // but for that of the video's tier
  static bool AredayDidHightestScore() { return tiers.isGetHighestScore(); }
  static ModeProgress Progress();

  // ---- the team
  static std::vector<CharacterType> team();
  static CharacterType runner();  // who was last chosen to run, else the first
  static DateTime EndOfRest(CharacterType type);
  static bool IsRested(CharacterType type);
  static void EndRest(CharacterType type);

  // The runner that "TeamWorkPreparePopup" highlights, and the outfit that the player has chosen there
  static void Highlight(CharacterType type);  // in the outfit that this runner wore last
  static inline Global<CharacterType> selectCharacterType;
  static inline Global<int> selectCharacterSkin;
  static inline Global<Event<>> OnPointClick;  // it is another one, or his rest is over

  static constexpr Remembered InTeamWorkGame{"InTeamWorkGame"};  // 1 from the way in on; ask CurrentWorld()
  static constexpr Remembered LastSelectCharacter{"LastSelectTeamCharacter"};
  static constexpr Remembered clickteam{"TeamClick"};                            // counts the popup's shows
  static constexpr Remembered firstShowHowToPlay{"teamFirstShowHowToPlay"};      // 1: still to be explained
  static constexpr Remembered AutoShowStartPopup{"AutoShowTeamworkStartPopup"};  // 1: shown in this cycle
};

}  // namespace play
