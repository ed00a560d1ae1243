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
#include "game/profile/remembered.h"

namespace play {

class CollectUpgrade;
enum class LanguageKey;

/// The campaigns that the server announces: packs for sale, and three collections whose tokens lie on the track. The
/// server says which run when; what each one holds is fixed here, by its code. The last reply outlasts a restart.
class CollectUpgradeManager {
 public:
  static constexpr std::string_view packageTitle = "001", blackTitle = "002", comboGiftTitle = "003",
                                    sambaComboGiftTitle = "004", diamondGiftTitle = "005", HallpweentPackTitle = "006",
                                    role1Title = "007", role2Title = "008", role3Title = "009",
                                    arabianLimitedTitle = "012", globeLimitedTitle = "013", giftTitle = "014";
  static constexpr Remembered AutoShowCollect{"AutoShowCollect"};  // 1 until the menu has announced a new collection

  struct Good {
    int type = 0, id = 0, number = 0;
  };
  /// One campaign of the reply. The next reply replaces it: keep its title, not its address.
  struct Pack {
    std::string title;
    DateTime startPackTime = {}, endPackTime = {};  // UTC
    int cgId = 0;                                   // the bill id of what it sells
    std::string version = {};
    std::vector<Good> goods = {};

    bool Check() const;  // it is live, and the device's clock hasn't been set back
    Span timeLeft() const;
  };
  /// A collection: its token, and what that buys.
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

  // ---- campaigns; null where there is none
  void RequestCampaignInfo();  // until the server has answered today; at most once in 30 seconds
  bool Analysis(const std::optional<std::string>& data, bool server);  // false: it has changed nothing

  std::vector<Pack> packs;
  const Pack* GetPack(std::string_view title) const;
  const Pack* GetLivePack(std::string_view title) const;
  const Pack* GetRolePack() const;        // the first collection of the reply, live or not
  const Pack* GetActiveRolePack() const;  // the first live one
  const Pack* GetShownRolePack() const;   // the live one, else the first: its tokens can still be spent

  // ---- collections
  static std::span<const Collect> campaignInfoList();
  static const Collect* GetCollect(std::string_view title);
  static const Collect* GetRoleCollect(CharacterType type);
  static const Collect* GetHelmCollect(HelmType type);
  static bool IsRole(std::string_view title) { return GetCollect(title) != nullptr; }
  static bool InCollect(CharacterType type) { return GetRoleCollect(type) != nullptr; }

  static int GetTokens(std::string_view title);  // other campaigns have none, and take none
  static void SetTokens(std::string_view title, int tokens);
  static void AddTokens(std::string_view title, int tokens) { SetTokens(title, GetTokens(title) + tokens); }
  void AddToActiveRolePack(int tokens) const;

  // ---- the run
  void Restart();                // before the first pieces are laid
  std::optional<Pack> rolePack;  // the run's collection, also if it ends meanwhile
  void PerformSelection(CollectUpgrade& spot, std::vector<Object*>& objectsToVisit) const;

  /// A token was taken, and flies to the HUD's counter from there.
  void FlyStart(const Object& token, const Collect* of = nullptr);
  glm::vec2 flyStart{0};            // pixels from the bottom left
  const Collect* flying = nullptr;  // null for a token of the season

 private:
  void RecordDeviceTime();
  void BeginNewCampaigns() const;

  DateTime answeredOn_;  // the UTC day of the server's last answer in this process
  double packTime_ = 0;  // game time before which nothing is asked
};

}  // namespace play
