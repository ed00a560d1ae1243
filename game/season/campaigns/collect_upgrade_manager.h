#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/preference.h"

namespace play {

class CollectUpgrade;
enum class LanguageKey;

/// The campaigns that the server announces: packs for sale, and three collections whose tokens appear on the track. The
/// server says when each campaign takes place. What it contains is fixed in the game, by the campaign's code (its
/// title). The last reply is kept for the next start.
class CollectUpgradeManager {
 public:
  static constexpr std::string_view packageTitle = "001", blackTitle = "002", comboGiftTitle = "003",
                                    sambaComboGiftTitle = "004", diamondGiftTitle = "005", HallpweentPackTitle = "006",
                                    role1Title = "007", role2Title = "008", role3Title = "009",
                                    arabianLimitedTitle = "012", globeLimitedTitle = "013", giftTitle = "014";
  static constexpr Preference AutoShowCollect{"AutoShowCollect"};  // 1 until the menu has announced a new collection

  struct Good {
    int type = 0, id = 0, number = 0;
  };
  /// One campaign of the server's reply. The next reply replaces it, so keep its title and never a pointer to it.
  struct Pack {
    std::string title;
    DateTime startPackTime = {}, endPackTime = {};  // UTC
    int cgId = 0;                                   // the bill id of what it sells
    std::string version = {};
    std::vector<Good> goods = {};

    bool Check() const;  // whether it is live; never after the device's clock has been set back
    Duration timeLeft() const;
  };
  /// A collection: its token, and what the tokens buy.
  struct Collect {
    std::string_view title;
    Ref<Object> CollectUpgrade::* token;
    LanguageKey key;  // the token's name
    CharacterType characterType;
    HelmType helmetType;
    std::string_view icon, bigicon;
    std::string_view bg, titleStyle, roleBg;  // its colours in "ActiviteCollectionPopup"
  };

  static CollectUpgradeManager& Instance();
  CollectUpgradeManager();

  // ---- campaigns; a function that finds none returns null
  void RequestCampaignInfo();  // asks at most once every 30 seconds, until the server has answered today
  /// Reads a reply. `server`: it has just arrived, so it is also stored for the next start. Returns false, and changes
  /// nothing, if the reply is unusable.
  bool Analysis(const std::optional<std::string>& data, bool server);

  std::vector<Pack> packs;
  const Pack* GetPack(std::string_view title) const;
  const Pack* GetLivePack(std::string_view title) const;
  const Pack* GetRolePack() const;        // the first collection of the reply, live or not
  const Pack* GetActiveRolePack() const;  // the first live collection
  const Pack* GetShownRolePack() const;   // the live one; else the first, whose tokens can still be spent

  // ---- collections
  static std::span<const Collect> campaignInfoList();
  static const Collect* GetCollect(std::string_view title);
  static const Collect* GetRoleCollect(CharacterType type);
  static const Collect* GetHelmCollect(HelmType type);
  static bool IsRole(std::string_view title) { return GetCollect(title) != nullptr; }
  static bool InCollect(CharacterType type) { return GetRoleCollect(type) != nullptr; }

  static int GetTokens(std::string_view title);  // only collections have tokens; 0 for other campaigns
  static void SetTokens(std::string_view title, int tokens);
  static void AddTokens(std::string_view title, int tokens) { SetTokens(title, GetTokens(title) + tokens); }
  void AddToActiveRolePack(int tokens) const;

  // ---- the run
  void Restart();                // called before the first pieces of track are laid
  std::optional<Pack> rolePack;  // the run's collection, even if it ends during the run
  void PerformSelection(CollectUpgrade& spot, std::vector<Object*>& objectsToVisit) const;

  /// Called when a token was taken: notes the position from which it flies to the HUD's counter.
  void FlyStart(const Object& token, const Collect* collection = nullptr);
  glm::vec2 flyStart{0};            // pixels from the bottom left
  const Collect* flying = nullptr;  // the token's collection; null for a token of the season's pass

 private:
  void RecordDeviceTime();
  void BeginNewCampaigns() const;

  DateTime answeredOn_;         // the UTC day of the server's last answer since the start
  double nextRequestTime_ = 0;  // no request is sent before this game time
};

}  // namespace play
