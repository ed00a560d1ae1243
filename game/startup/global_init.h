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
#include "game/profile/remembered.h"

namespace play {

class Material;

/// What the SDK hears of at most once for each player, when it has been counted often enough.
ENUMERATION(customattribute,
  checkdaily_showinter2 = 0, checkdaily_showinter3, checkdaily_clickvideo2, checkdailyclickvideo3, checkdailystart3,
  checkdailystart4, interstitial_shown_5_in_3_days, interstitial_shown_8_in_3_days, level_up_6_in_3_days,
  level_up_10_in_5_days)

/// Starts the game: the first object of the first scene. It reads the texts and tables, brings the profile up to date
/// and then holds the settings of the whole game, for as long as the program runs.
class GlobalInit : public Component {
 public:
  COMPONENT(GlobalInit, citiesScenename, debug, cityScenename, documentFormat, noNetWork, CloseDebug_Statistics3,
            teststring)
  std::vector<std::string> citiesScenename;  // in the order of loading
  bool debug = false;                        // for developers: of all cities only this is loaded:
  std::string cityScenename;
  Strings::DocumentFormat documentFormat = Strings::DocumentFormat::TXT;
  bool noNetWork = false;  // as if there were none
  bool CloseDebug_Statistics3 = false;
  std::string teststring;  // part of the server's address

  static GlobalInit* Instance();  // null before the first scene

  /// The steps run in order. After a failed step, which is reported, the next one runs, unless it was to read a table:
  /// then nothing else starts, so that the profile is neither opened nor saved, and FailedStartNotice says so.
  struct StartUpStep {
    const char* name;
    void (*run)(GlobalInit& self);
    const char* table = nullptr;  // its place in content/
  };
  static std::span<const StartUpStep> startUpSteps();
  std::string_view damagedTable() const { return damagedTable_; }  // at which the start has ended; empty: none

  // ---- the network
  static bool CheckNetwork();  // asked before anything that needs a server or an advertisement
  static constexpr bool IsNetGood = true;
  static constexpr bool ShowNoNetWorkGetPopup() { return false; }
  bool internetReachability = false;  // the last request to a server was answered

  // ---- the language
  std::string SelectLanguage();  // the one that the player has chosen, else the device's

  // ---- the season, and what it rewards in the end
  static constexpr std::string_view BattlePassSeasonName = "Season19";
  static std::string LastBattlePassSeasonName();
  static void SetLastBattlePassSeasonName(std::string_view name);
  static constexpr HelmType BattlePassHelmReward = HelmType::pennant;
  static constexpr CharacterType BattlePassCharReward = CharacterType::conductor;
  static constexpr HelmType SuperRunHelmReward = HelmType::drumhead;
  static constexpr CharacterType SuperRunCharReward = CharacterType::acrobat;
  static constexpr std::array CharBtuGotype{CharacterType::owl, CharacterType::alchemist};  // whom shortcuts lead to

  /// The look of characters that can't be had yet. None in the first frames.
  Asset<Material> shaderGray;

  // ---- custom_attributes.cpp
  void Checkinter();  // a full-screen advertisement was shown
  void Checkvideo();  // a video was
  void CheckcustomAttribute(customattribute attribute, bool resetvalue);
  void Settrackevent(const std::string& key, int completenum, bool resetvalue);

  void Created() override;
  void Started() override;

  static constexpr Remembered InitLanguage{"InitLanguage", ""};  // empty: the device decides
  static constexpr Remembered preCharacter{"preCharacter", -1};  // whom the next start selects; -1: nobody else
  static constexpr Remembered preCharacterSkin{"preCharacterSkin", -1};
  static constexpr Remembered NewPlayer{"NewPlayer"};
  static constexpr Remembered PlayerHasLevel{
      "PlayerHasLevel"};  // 1: from the start, 2: just given to an old profile, 3: told
  static constexpr Remembered LastPayedoutRewardLevel{"LastPayedoutRewardLevel"};

 private:
  bool RunSteps();  // false at a damaged table

  // The steps that are more than one call
  void LoadTexts();
  void SelectCharacter();
  void ReceiveProfile();
  void RepairTutorial();
  Routine SH();  // loads `shaderGray`

  // custom_attributes.cpp
  void resetcutomattributedata();

  // player_segments.cpp
  void ChangeDay();
  void CheckPlayerLevel();
  void CheckGameOverDoubleVideo();

  void CreditPlayTime(bool paused);

  std::string_view damagedTable_;
  double lastTime = 0;  // game time up to which the play time is credited
  double delta = 0;     // milliseconds that make no whole one yet
};

}  // namespace play
