#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"

namespace play {

class Object;

/// The campaigns that collect tokens for a character. They come from the server.
struct CollectUpgradeManager {
  static CollectUpgradeManager& Instance();

  struct Pack {
    std::string title;
    DateTime start, end;  // UTC
    int cgId = 0;         // the bill id of what it sells
    bool Check() const;   // it is running
  };
  std::vector<Pack> packs;
  const Pack* GetPack(std::string_view title) const;  // null when there is none

  /// What the tokens of one campaign buy.
  struct Collect {
    std::string title;  // of its pack
    CharacterType characterType = CharacterType::none;
    HelmType helmetType = HelmType::notset;
    std::string icon;  // of its tokens
  };
  std::vector<Collect> collects;
  const Collect* GetRoleCollect(CharacterType type) const;  // null when there is none
  const Collect* GetHelmCollect(HelmType type) const;

  void RequestCampaignInfo() {}  // asks the server, unless they are known

  std::optional<std::string> activeRolePack;  // the title of the one that is running
  int GetTokens(const std::string& title) const;
  void AddTokens(const std::string& title, int tokens);
  void AddToActiveRolePack(int tokens);  // nothing when there is none

  void FlyStart(const Object& token);  // it was taken, and flies to the HUD's counter from there
  glm::vec2 flyStart{0};               // pixels from the bottom left
};

}  // namespace play
