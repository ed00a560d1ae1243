#include "game/net/hosts.h"

#include <gtest/gtest.h>

#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "engine/device/files.h"
#include "game/net/network_connect.h"
#include "tests/support/stage.h"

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

}  // namespace
}  // namespace play
