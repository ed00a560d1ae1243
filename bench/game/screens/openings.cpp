/*
 * Measures the slowest frame between a tap on a button and the first appearance of the screen
 * behind it. Each route becomes a benchmark of its own that runs once. Its run builds the full
 * menu, plays the way to the button untimed, and then steps a story that taps the button and waits
 * for the screen. The slowest step becomes the reported time, while drawing is timed apart from it
 * and goes into a counter.
 */
#include <benchmark/benchmark.h>

#include <algorithm>

#include "bench/game/playing.h"
#include "bench/measuring.h"
#include "engine/device/touches.h"
#include "engine/draw/graphics.h"
#include "engine/stories/story_player.h"
#include "engine/widgets/sprite_info.h"
#include "standins/stand_ins.h"

namespace play {
namespace {

struct Route {
  const char* screen;
  const char* button;
  const char* before = "";  // leads from the menu to the button
};
constexpr const char* tray = "tap FrontUI/moreBtn";
constexpr const char* shop = "tap FrontUI/shopBtn";
// The entry for FrontUI goes the other way: it enters the shop first and measures the return to
// the menu.
constexpr Route routes[] = {
    {"CharacterScreen", "FrontUI/charactersBtn"},
    {"HelmScreen", "FrontUI/boardsBtn"},
    {"CoinsUI_shop", "FrontUI/shopBtn"},
    {"OffersUI_shop", "CoinsUI_shop/offersTab", shop},
    {"UpgradesUI_shop", "CoinsUI_shop/upgradesTab", shop},
    {"Box_Open", "CoinsUI_shop/Normal", shop},
    {"FrontUI", "CoinsUI_shop/leaveBtn", shop},
    {"EventScreen", "FrontUI/eventBtn"},
    {"Task_popup", "FrontUI/tasksBtn"},
    {"HornorRankPopup", "FrontUI/ranksBtn"},
    {"PlayerLevelPopup", "FrontUI/level"},
    {"SettingPopup", "FrontUI/settingsBtn"},
    {"DailyRewardsPopup", "FrontUI/dailyBtn"},
    {"LotteryPopup", "FrontUI/lotteryBtn"},
    {"OnlineRewardsPopup", "FrontUI/onlineBtn"},
    {"BattlePassPopup", "FrontUI/battlePassBtn"},
    {"VideoShopPopup", "videoBox/area"},
    {"ActiviteCollectionPopup", "FrontUI/collectionBtn"},
    {"NoviePackPopup", "FrontUI/noviceBtn", tray},
    {"ValueRolePopup", "FrontUI/valueRoleBtn", tray},
    {"DoubleAndScorePackPopup", "FrontUI/starterBtn", tray},
    {"LettersCollectionPopup", "FrontUI/wordsBtn", tray},
    {"EmailPopup", "FrontUI/mailBtn", tray},
    {"PromotionInfoPopup", "FrontUI/gamesBtn", tray},
    {"IngameUI", "FrontUI/goBtn"},
};

/// Opens the menu on a day on which it has the most buttons, with the stand-ins for the SDK and the server.
void OpenFullMenu(Stage& stage) {
  http->scripted = false;
  http->synchronous = true;
  ConnectStandIns(true);
  OpenDefaultWindow();
  stage.Play("device language en; server campaigns; clock +9d");
  OpenMenu(stage, "introduced; profile AmountOfLevel 12; profile AmountOfCoins 50000;"
                  "preference HasPomotionInfoPopup 1; preference EntanglementIsAlreadyTeached 1");
  PreloadSpritePages();  // in a window, the loading screen does this
  // Popups can follow one another, so they are closed in eight rounds, each followed by a second
  // of play.
  for (int second = 0; second < 8; ++second) {
    UIScreenController::Instance().CloseAllPopups();
    stage.Seconds(1);
  }
  WarmUp();
  // This comes after the menu is ready, so that the files of the measured screen don't load
  // synchronously.
  SetSynchronousLoading(false);
}

/// Opens a screen for the first time, which also loads its layout. The first frame that counts is the one that notices
/// the lifted finger. Times are those of the main thread.
void Opening(benchmark::State& state, const Route& route) {
  for (auto _ : state) {
    Stage stage;
    OpenFullMenu(stage);
    if (const std::string failure = stage.Play(Format("wait 0; {0}\nwait 1", route.before)); !failure.empty())
      return state.SkipWithError(failure.c_str());
    int frames = 0;
    double slowest = 0, slowestPicture = 0;
    try {
      // For OffersUI_shop the story is: tap CoinsUI_shop/offersTab; wait active OffersUI_shop
      // within 3.
      StoryPlayer drive("bench", Format("tap {0}; wait active {1} within 3", route.button, route.screen));
      while (drive.Step() == StoryPlayer::State::Playing) {
        const double began = ClockSeconds(CLOCK_THREAD_CPUTIME_ID);
        stage.Frames();
        const double stepped = ClockSeconds(CLOCK_THREAD_CPUTIME_ID);
        window->Capture();
        // Frames before the finger lifts are stepped and drawn but not counted. Once one frame has
        // counted, all later ones do, whatever the touches say by then.
        if (frames == 0 && !touches->released()) continue;
        ++frames;
        slowest = std::max(slowest, stepped - began);
        slowestPicture = std::max(slowestPicture, ClockSeconds(CLOCK_THREAD_CPUTIME_ID) - stepped);
      }
    } catch (const StoryError& failure) {
      return state.SkipWithError(failure.what());
    }
    int calls = graphics->stats.drawCalls;
    // The screen may still be changing, so two more seconds are watched in steps of 0.25, and the
    // highest number of draw calls is kept.
    for (int i = 0; i < 8; ++i) {
      stage.Seconds(0.25);
      window->Capture();
      calls = std::max(calls, graphics->stats.drawCalls);
    }
    // Manual time is in seconds, so 0.012 is reported as 12 ms. The counter for drawing has to be
    // converted by hand.
    state.SetIterationTime(slowest);
    state.counters["frames"] = frames;
    state.counters["ms of drawing"] = 1000 * slowestPicture;
    state.counters["draw calls"] = calls;
  }
}

const bool registered = [] {
  for (const Route& route : routes) MeasureOnce(std::string("openings/") + route.screen, Opening, route);
  return true;
}();

}  // namespace
}  // namespace play
