#include "game/net/hosts.h"

#include <gtest/gtest.h>

#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "game/net/country_code_update.h"
#include "game/net/network_connect.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/platform/tavro_sdk.h"
#include "standins/server/game_server.h"
#include "standins/server/local_server.h"
#include "standins/stand_ins.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

/// Lets the game read its settings with every host set to this origin. They are read once, so nothing may have asked.
void NameEveryHost(const std::string& origin) {
  std::string text = ReadContentText("settings.json");
  for (const std::string host : {"rankServer", "timeHost", "countryHost"}) {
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
  NameEveryHost("https://ranks.example");
  EXPECT_EQ(NetworkConnect::Url_AES(RequestCommand::GetUniqueUid), "https://ranks.example/Gameuser/myid");
  EXPECT_EQ(NetworkConnect::Url(RequestCommand::GetUniqueUid), "https://ranks.example/User/myid");
  EXPECT_EQ(NetworkConnect::Url(RequestCommand::GetBattlePassInfo), "http://ranks.example/api/battlepass/getInfo");
}

TEST(Hosts, AServerThatTheSettingsNameIsReached) {
  PlayerStage stage;
  standin::GameServer server({files->Resolve("elsewhere.db"), "pigeon", ""});
  server.SetTime(1700000000);
  NameEveryHost(server.address());
  ConnectStandIns(true);
  EXPECT_FALSE(LocalServerRuns());
  http->scripted = false;
  http->steady = true;

  TavroSdk::Instance().Init();
  ServeTimeUpdate::Instance();
  SecondManager::Instance();
  CountryCodeUpdate::Instance();
  stage.Seconds(6);
  EXPECT_EQ(preferences->ReadText("Network_CountryCode_500001"), "GB");  // stored only when a signed upload was taken
}

}  // namespace
}  // namespace play
