#include "tests/support/stand_in_server.h"

#include "standins/server/local_server.h"
#include "tests/support/stage.h"

namespace play {

void UseStandInServer(Stage& stage) {
  StartLocalServer();  // from now on the stage's SDK also encodes forms
  http->steady = true;
  stage.sdk.answers.insert({
      {"getConfig 1", std::string("1")},      // the application's id
      {"getConfig 8", std::string("1")},      // its version's number
      {"getConfig 9", std::string("1.0.0")},  // and name
  });
}

}  // namespace play
