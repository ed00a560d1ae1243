#include "game/platform/orvel_app.h"

namespace play {

void OrvelApp::Statistics2(std::string_view, int) {}
void OrvelApp::Statistics3(StatisticsEventOne, std::string_view, int) {}
void OrvelApp::Statistics3(StatisticsEventOne, std::string_view) {}
void OrvelApp::Statistics3(std::string_view) {}

}  // namespace play
