#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/modes/tiers/score_tiers.h"
#include "game/profile/preference.h"

namespace play {

struct ModeProgress;

struct OneTeamCharacter {
  RECORD(OneTeamCharacter, type)
  CharacterType type = CharacterType::courier;
};

/// Teamwork, one of the two special modes. The player's own runners take turns, because each of them has to rest after
/// a run. The scores of all runs add up towards nine tiers. A new cycle usually begins every three days. The team and
/// the tiers are in content/modes/TeamWork.json.
class TeamWorkData : public Component {
 public:
  COMPONENT(TeamWorkData, TeamCharacters, dailyChallengeRewards1)
  std::vector<OneTeamCharacter> TeamCharacters;
  DailyChallengeRewards dailyChallengeRewards1;

  static const TeamWorkData& Instance();
  static constexpr int scoreTierCount = 9;
  std::string ValidationError() const;  // what is wrong with the tables; empty if they are fine
  void Created() override;              // logs what is wrong with the tables

  // ---- the cycle
  static DateTime NextFreeDTime();  // the end of the cycle, in UTC
  static bool CycleIsOver();        // its time is up; it stays until its rewards are collected
  static void SetTeamWork();        // begins the next cycle
  static void RenewCycle();         // begins the next cycle if it is due and the season is running
  static bool RunCounts();          // false while rewards of an ended cycle wait to be collected
  static void AddRun(int score);    // adds to the score, up to the last tier; the runner begins to rest

  // ---- the tiers; there are none before the first cycle
  static const ScoreTiers tiers;
  static int GetLastHighestLevel();  // the first unclaimed tier except the video tier, or else the number of tiers
  /// Whether a tier can be claimed. `insideVideoReward`: the video tier counts, too.
  static bool Has_chan_RewardToGet_InTask(bool insideVideoReward);
  static bool AllRewardWasGot();  // all tiers are claimed, except perhaps the video tier
  static bool AredayDidHightestScore() { return tiers.isGetHighestScore(); }
  static ModeProgress Progress();

  // ---- the team
  static std::vector<CharacterType> team();
  static CharacterType runner();  // the runner that was last chosen, or else the first
  static DateTime EndOfRest(CharacterType type);
  static bool IsRested(CharacterType type);
  static void EndRest(CharacterType type);

  // The runner that "TeamWorkPreparePopup" highlights, and the outfit that the player has chosen there
  static void Highlight(CharacterType type);  // in the outfit that this runner wore last
  static inline Global<CharacterType> selectCharacterType;
  static inline Global<int> selectCharacterSkin;
  static inline Global<Event<>> OnPointClick;  // another runner is highlighted, or its rest is over

  static constexpr Preference InTeamWorkGame{"InTeamWorkGame"};  // 1 already while Teamwork loads; ask CurrentWorld()
  static constexpr Preference LastSelectCharacter{"LastSelectTeamCharacter"};
  static constexpr Preference clickteam{"TeamClick"};                            // how often the popup has been shown
  static constexpr Preference firstShowHowToPlay{"teamFirstShowHowToPlay"};      // 1: the rules haven't been shown yet
  static constexpr Preference AutoShowStartPopup{"AutoShowTeamworkStartPopup"};  // 1: the popup was shown in this cycle
};

}  // namespace play
