#include "game/net/hosts.h"

#include <gtest/gtest.h>

#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "engine/device/files.h"
#include "game/net/network_connect.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Sets these hosts to this origin in the game's settings. Call it before anything reads the settings, which are read
/// only once.
void NameHosts(const std::vector<std::string>& hosts, const std::string& origin) {
  std::string text = ReadContentText("settings.json");
  for (const std::string& host : hosts) {
    const std::string empty = '"' + host + R"(": "")";
    text.insert(text.find(empty) + empty.size() - 1, origin);
  }
  files->Write("content/settings.json", text);
  SetContentFolder(files->Resolve("content"));
  EXPECT_EQ(Setting("rankServer"), origin);
  SetContentFolder({});
}

TEST(Hosts, TheSeasonsGoOverPlainHttp) {
  Stage stage;
  NameHosts({"rankServer", "timeHost", "countryHost"}, "https://ranks.example");
  EXPECT_EQ(NetworkConnect::Url_AES(RequestCommand::GetUniqueUid), "https://ranks.example/Gameuser/myid");
  EXPECT_EQ(NetworkConnect::Url(RequestCommand::GetUniqueUid), "https://ranks.example/User/myid");
  EXPECT_EQ(NetworkConnect::Url(RequestCommand::GetBattlePassInfo), "http://ranks.example/api/battlepass/getInfo");
}

TEST(Hosts, ThoseThatAreStillEmptyAreNamed) {
  Stage stage;
  NameHosts({"rankServer", "countryHost"}, "https://ranks.example");
  Hosts::CheckSettings();
  EXPECT_TRUE(stage.Logged("no timeHost. "));
}

}  // namespace
}  // namespace play
