#include <gtest/gtest.h>

#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/chests/run_chests.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game_stats.h"
#include "game/run/run_context.h"
#include "game/screens/hud/gameover/chest_chain.h"
#include "game/screens/hud/gameover/game_over_new_ui.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/words/spelled_word.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/social/honour/gameover_hornor_rank.h"
#include "game/ui/widgets/number_sprite.h"
#include "game/ui/widgets/text_color.h"
#include "game/ui/widgets/ui_button_change_screen.h"
#include "tests/game/ui/recorder.h"

namespace play {
namespace {

using enum ScreenChangeType;

struct Buttons : ScreensStage {
  // Makes a new button for each tap, so nothing that a button itself remembers can affect the next
  // one.
  void Use(ScreenChangeType type, const std::string& target) {
    Object& object = MakeObject("button");
    object
        .Add<UIButtonChangeScreen>([&](UIButtonChangeScreen& made) {
          made.screenChangeType = type;
          made.ScreenNameToOpen = target;
        })
        .Clicked();
  }
  // Without a popup the text ends with a space, which the expected values have to contain.
  std::string State() const { return screens.GetTopScreenName() + " " + screens.GetCurrentPopupName(); }
};

TEST(UIButtonChangeScreen, DoesWhatItsLayoutSays) {
  Buttons buttons;
  // The rows build on each other and can't be reordered. B waits in the queue behind A, while C is
  // pushed on top of A and D takes its place. Closing D brings back A, and closing A lets B
  // appear. The last push changes nothing while B is open.
  const struct {
    ScreenChangeType type;
    const char *target, *after;
  } cases[] = {{PushScreen, "FrontUI", "FrontUI "}, {SwitchScreen, "HelmScreen", "HelmScreen "},
               {None, "FrontUI", "HelmScreen "},    {QueuePopup, "A", "HelmScreen A"},
               {QueuePopup, "B", "HelmScreen A"},   {PushPopup, "C", "HelmScreen C"},
               {ChangePopup, "D", "HelmScreen D"},  {ClosePopup, "D", "HelmScreen A"},
               {ClosePopup, "", "HelmScreen B"},    {PushScreen, "PauseUI", "HelmScreen B"}};
  for (const auto& [type, target, after] : cases) {
    buttons.Use(type, target);
    EXPECT_EQ(buttons.State(), after) << ToString(type) << " " << target;
  }
}

TEST(UIButtonChangeScreen, ATapBesideThePlayersLevelClosesIt) {
  Buttons buttons;
  buttons.Use(PushScreen, "FrontUI");
  buttons.stage().Frames(1);
  buttons.Use(PushPopup, "PlayerLevelPopup");
  EXPECT_EQ(buttons.State(), "FrontUI PlayerLevelPopup");
  // While the player's level is open, a button for another popup only closes it and doesn't open
  // its own.
  buttons.Use(PushPopup, "Task_popup");
  EXPECT_EQ(buttons.State(), "FrontUI ");
  buttons.Use(PushPopup, "PlayerLevelPopup");  // the same tap
  EXPECT_EQ(buttons.State(), "FrontUI ");
  // The tap that closed the popup must not open it again. After 0.2 s a tap counts as a new one.
  buttons.stage().Seconds(0.2);
  buttons.Use(PushPopup, "PlayerLevelPopup");
  EXPECT_EQ(buttons.State(), "FrontUI PlayerLevelPopup");
  buttons.screens.ClosePopup();
  buttons.stage().Seconds(0.2);
  buttons.Use(PushScreen, "CoinsUI_shop");
  // From the coin shop the player's level doesn't open at all.
  buttons.Use(PushPopup, "PlayerLevelPopup");
  EXPECT_EQ(buttons.State(), "CoinsUI_shop ");
}

TEST(TextColor, PutsColorsAroundBothParts) {
  // The whole sentence wears the first colour and the number inside it the second. The inner end
  // mark returns to the first colour, so " m" is coloured like "Reach". The last argument chooses
  // between bracket codes and color tags.
  EXPECT_EQ(TextColor::SetTwoColorText_Mixed("Reach {0} m", 500, "234A7D", "EC7500", false),
            "[234A7D]Reach [EC7500]500[-] m[-]");
  EXPECT_EQ(TextColor::SetTwoColorText_Mixed("Reach {0} m", 500, "234A7D", "EC7500", true),
            "<color=#234A7D>Reach <color=#EC7500>500</color> m</color>");
  // Here each argument has a colour of its own and the text between them stays without one.
  EXPECT_EQ(TextColor::SetTwoColorText_InOneLanguageKey("{0} / {1}", "a", "b", "FFDF00", "FFDF00", false),
            "[FFDF00]a[-] / [FFDF00]b[-]");
}

// ---- what follows the result of a run

class Result : public GameOverScreen {
 public:
  COMPONENT(Result)
  static inline Global<int> counted;
  // The chain calls this when no chest is left, so the count tells Play that it has reached the
  // end.
  void SetupAfterChest() override { ++*counted; }
  // These skip everything that the real screen would do.
  void Init() override { UIBaseScreen::Init(); }
  // Calls the base screen directly, which passes over GameOverScreen but keeps the screen
  // controller's usual course.
  void Show() override { UIBaseScreen::Show(); }
  void Hide() override { UIBaseScreen::Hide(); }
  void PrepareHide() override {}
  void OnGainFocus() override { UIBaseScreen::OnGainFocus(); }
  void OnLooseFocus() override { UIBaseScreen::OnLooseFocus(); }
  void OnLastPopupClosing() override {}
  void Enabled() override {}
  void Disabled() override {}
};
DEFINE(Result)

/// Adds a Result by code. A layout that named `Result` would need all the labels and clips of the real screen.
class AddsResult : public Component {
 public:
  COMPONENT(AddsResult)
  void Created() override { object().Add<Result>(); }
};
DEFINE(AddsResult)

struct Chain : ScreensStage {
  Chain() : ScreensStage({}, {{"screens/GameoverUI", R"({ "AddsResult": {} })"}}) { screens.PushScreen("GameoverUI"); }
  /// Closes one popup after another until the result counts up.
  std::string Play(const std::string& first) {
    // Compares the count with its value before the loop, since it is shared by all results of the
    // process. If no popup is left and the result hasn't counted, the text ends with "and nothing
    // more", which fails the expectation instead of looping forever. The chest has to be opened
    // before its popup closes, because closing leads on to the next one.
    screens.QueuePopup(first);
    std::string seen;
    for (const int before = *Result::counted; *Result::counted == before;) {
      const std::string popup = screens.GetCurrentPopupName();
      if (popup.empty()) return seen + "and nothing more";
      seen += popup + (popup == "Box_Open" ? "(" + ToString(OpenChest()) + ") " : " ");
      screens.ClosePopup();
    }
    return seen;
  }
  /// Opens the chest, as the real popup does.
  ChestType OpenChest() {
    // The popup's argument is a function that selects the chest, and only after calling it does
    // chestType tell which one it is. Setting the pickups to 0 marks the chests of the run as
    // opened; otherwise they would come up again.
    if (const auto& select = screens.GetScreenFromCache("Box_Open")->Arguments<OpenBoxPopup::SelectChest>()) select();
    GameStats::Instance().SetChestPickups(0);
    return ShopManager::Instance().chestType;
  }
};

TEST(ChestChain, OpensOneChestAfterAnotherAndThenCountsUp) {
  Chain chain;
  EXPECT_EQ(chain.Play("CelebrationPopup"), "CelebrationPopup ");

  GameStats::WeeklyCollectNum1.Set(2);
  GameStats::WeeklyCollectNum2.Set(2);
  // The owed word chest and the weekly numbers add two chests to the same chain, with the golden
  // one first.
  PlayerInfo::Instance().owedWordChests.Set({10});
  EXPECT_EQ(chain.Play("CelebrationPopup"), "CelebrationPopup Box_Open(Gold) Box_Open(Free) ");
  EXPECT_TRUE(ShopManager::Instance().LetterGoldChest);
}

TEST(ChestChain, OpensTheChestsOfARunOnceAfterTwoCelebrations) {
  Chain chain;
  GameStats::Instance().SetChestPickups(1);
  // With two celebrations in the queue the chest must wait for the second and then come once, not
  // after each of them.
  chain.screens.QueuePopup("CelebrationPopup");
  EXPECT_EQ(chain.Play("CelebrationPopup"), "CelebrationPopup CelebrationPopup Box_Open(Game) ");
}

TEST(ChestChain, MakesOneOfferInTheLifeOfTheProcess) {
  Chain chain;
  // The pack began a day ago and ends in a day, so it is on offer during the whole test. The offer
  // follows the second chest, not the first, and isn't repeated after the third.
  CollectUpgradeManager::Instance().packs = {
      {"005", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1), 45}};
  EXPECT_EQ(chain.Play("Box_Open"), "Box_Open(Normal) ");
  EXPECT_EQ(chain.Play("Box_Open"), "Box_Open(Normal) SuperDiamondPopup ");
  EXPECT_EQ(chain.Play("Box_Open"), "Box_Open(Normal) ");
}

TEST(ChestChain, RunChestsAreGoldenOnTwoDaysOfTheWeek) {
  Chain chain;
  // The pass without the preference has to come first, because the preference stays written once
  // it is set.
  for (const bool activity : {false, true}) {
    if (activity) preferences->Write("HadShowActivityPopup", 1);
    std::string golden;
    // Counts with the run context's own field, so the code under test sees each day from 0 to 6.
    // The pickup is set anew each time, as opening the chest has cleared it.
    for (runContext->dayOfWeek = 0; runContext->dayOfWeek < 7; ++runContext->dayOfWeek) {
      GameStats::Instance().SetChestPickups(1);
      RunChests::Save();
      golden += chain.Play("CelebrationPopup") == "CelebrationPopup Box_Open(Gold) " ? 'G' : '-';
    }
    // Position is the day: with the activity, days 2 and 5 give gold, and without it none does.
    EXPECT_EQ(golden, activity ? "--G--G-" : "-------");
  }
}

}  // namespace
}  // namespace play
