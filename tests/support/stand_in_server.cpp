#include "tests/support/stand_in_server.h"

#include "game/net/country_code_update.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/platform/tavro_sdk.h"
#include "standins/sdk/desktop_sdk.h"
#include "standins/server/local_server.h"
#include "tests/support/stage.h"

namespace play {

void UseStandInServer(Stage&) {
  StartLocalServer();  // from now on the stage's SDK also encodes forms
  http->synchronous = true;
  if (auto* scripted = dynamic_cast<Stage::ScriptedSdk*>(&sdk())) {
    scripted->answers.insert({
        {"getConfig 1", std::string("1")},      // the application's id
        {"getConfig 8", std::string("1")},      // the number of its version
        {"getConfig 9", std::string("1.0.0")},  // the name of its version
    });
  } else if (!sdk().IsOpen()) {
    SetSdk(MakeDesktopSdk());  // the restart has removed the stage's own SDK
  }
}

std::string LogInAsGuest(Stage& stage) {
  if (!sdk().IsOpen()) TavroSdk::Instance().Init();
  ServeTimeUpdate::Instance();
  CountryCodeUpdate::Instance();
  SecondManager::Instance().RequestGuestUserID();
  stage.Seconds(0.5);  // the user's values are set up one by one, in a frame each
  return SecondManager::Instance().userId();
}

}  // namespace play
