#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/strings.h"
#include "game/profile/preference.h"

namespace play {

class Material;

/// Events that are reported to the SDK when they have happened often enough, and only once for each player.
ENUMERATION(customattribute,
  checkdaily_showinter2 = 0, checkdaily_showinter3, checkdaily_clickvideo2, checkdailyclickvideo3, checkdailystart3,
  checkdailystart4, interstitial_shown_5_in_3_days, interstitial_shown_8_in_3_days, level_up_6_in_3_days,
  level_up_10_in_5_days)

/// Starts the game. As the first object of the first scene, it reads the texts and tables and brings the profile up to
/// date. It then stays for as long as the program runs, because it has the settings of the whole game.
class GlobalInit : public Component {
 public:
  COMPONENT(GlobalInit, citiesScenename, debug, cityScenename, documentFormat, noNetWork, CloseDebug_Statistics3,
            teststring)
  std::vector<std::string> citiesScenename;  // in the order of loading
  bool debug = false;                        // for developers: loads only one city, `cityScenename`
  std::string cityScenename;
  Strings::DocumentFormat documentFormat = Strings::DocumentFormat::TXT;
  bool noNetWork = false;  // behaves as if there were no network
  bool CloseDebug_Statistics3 = false;
  std::string teststring;  // added to some of the server's paths, to reach a test server

  static GlobalInit* Instance();  // null before the first scene

  /// The steps run in order. A failed step is logged, and the next one runs. But if the failed step had to read a
  /// table, the game doesn't start: no further step runs, the profile is neither opened nor saved, and
  /// FailedStartNotice informs the player.
  struct StartUpStep {
    const char* name;
    void (*run)(GlobalInit& self);
    const char* table = nullptr;  // the path of the table in content/
  };
  static std::span<const StartUpStep> startUpSteps();
  std::string_view damagedTable() const { return damagedTable_; }  // it has stopped the start; empty: none

  // ---- the network
  static bool CheckNetwork();  // call it before anything that needs a server or an advertisement
  static constexpr bool IsNetGood = true;
  static constexpr bool ShowNoNetWorkGetPopup() { return false; }
  bool internetReachability = false;  // the last request to a server was answered

  // ---- the language
  std::string SelectLanguage();  // the player's choice, or else the device's language

  // ---- the season and its main rewards
  static constexpr std::string_view BattlePassSeasonName = "Season19";
  static std::string LastBattlePassSeasonName();
  static void SetLastBattlePassSeasonName(std::string_view name);
  static constexpr HelmType BattlePassHelmReward = HelmType::pennant;
  static constexpr CharacterType BattlePassCharReward = CharacterType::conductor;
  static constexpr HelmType SuperRunHelmReward = HelmType::drumhead;
  static constexpr CharacterType SuperRunCharReward = CharacterType::acrobat;
  static constexpr std::array CharBtuGotype{CharacterType::owl, CharacterType::alchemist};  // the menu promotes them

  /// A grey material for characters that aren't available yet. Always null: content/ has no such material, and nothing
  /// uses it.
  Asset<Material> shaderGray;

  // ---- custom_attributes.cpp
  void Checkinter();  // a full-screen advertisement was shown
  void Checkvideo();  // a video advertisement was shown
  // These count an event, and report it once it has happened `completenum` times. `resetvalue`: the count starts again.
  void CheckcustomAttribute(customattribute attribute, bool resetvalue);
  void Settrackevent(const std::string& key, int completenum, bool resetvalue);

  void Created() override;
  void Started() override;

  static constexpr Preference InitLanguage{"InitLanguage", ""};  // empty: the device's language
  static constexpr Preference preCharacter{"preCharacter", -1};  // the next start selects this character; -1: no change
  static constexpr Preference preCharacterSkin{"preCharacterSkin", -1};
  static constexpr Preference NewPlayer{"NewPlayer"};  // 1 after the first start; nothing reads it
  /// 1: the profile has always had levels; 2: an old profile has just been given them; 3: the menu has reacted to that.
  static constexpr Preference PlayerHasLevel{"PlayerHasLevel"};
  static constexpr Preference LastPayedoutRewardLevel{"LastPayedoutRewardLevel"};

 private:
  bool RunSteps();  // false if a table is damaged

  // Steps that take more than one call
  void LoadTexts();
  void SelectCharacter();
  void UpdateProfile();
  void RepairTutorial();
  Routine LoadGreyMaterial();

  // custom_attributes.cpp
  void CheckAttributes();

  // player_segments.cpp
  void UpdateSegments();
  void RaisePlaySegment();
  void RaiseVideoSegment();

  void CountPlayTime(bool paused);

  std::string_view damagedTable_;
  double lastCountTime_ = 0;          // game time
  double uncountedMilliseconds_ = 0;  // haven't been added to the play time yet
};

}  // namespace play
