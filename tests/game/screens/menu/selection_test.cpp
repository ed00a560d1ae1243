/*
 * Drives the menu's character and board selection as a player would and checks what is shown, sold
 * and unlocked. The shared fixture prepares a profile, starts the menu and adds the controller
 * that puts large figures under anchors. Tests send it short stories such as "center fox; wait
 * 0.1", or call buttons and managers directly, then read widgets and player data. Layout, loading
 * and fades advance with game time, so the waits between an action and its check are part of each
 * test. Prices, campaigns, seasons and outfits come from shared tables and managers, which a test
 * changes before it opens the screen that reads them.
 */
#include <gtest/gtest.h>

#include <set>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/draw/skin_renderer.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/model_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/widget_camera.h"
#include "game/data/character_themes.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/screens/menu/boards/helmet_select_button.h"
#include "game/screens/menu/bonds/bond_system.h"
#include "game/screens/menu/characters/character_screen.h"
#include "game/screens/menu/characters/character_screen_select_button.h"
#include "game/screens/menu/characters/ui_character_theme_shifter.h"
#include "game/screens/menu/selection/model_carousel.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/season_item.h"
#include "game/shop/packs/pack_offer.h"
#include "game/shop/packs/value_role.h"
#include "game/startup/global_init.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/widgets/lists/overlay_index.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"

namespace play {
namespace {

using Bonds = CharactersEntanglementController;

/// The menu, with the UIModelController that shows figures and boards.
struct Selection : testing::Test, RunScreens {
  // Being a member, the controller is built after the base classes and before the constructor's
  // body, so it is there when the menu starts.
  UIModelController& models = screens.object().Add<UIModelController>([this](UIModelController& made) {
    // Comparing addresses gives the character anchor a name of its own, because a story looks up
    // "CharacterAnchor/postcart". The other five can share a name, as tests reach them through the
    // controller's fields.
    for (OptionalRef<Object>* anchor : {&made.CharacterAnchor, &made.GameOverAnchor, &made.CelebrationPopupAnchor,
                                        &made.TutorialPopupAnchor, &made.LevelUpAnchor, &made.TeamWorkAnchor}) {
      *anchor = MakeObject(anchor == &made.CharacterAnchor ? "CharacterAnchor" : "anchor", &screens.object());
      (*anchor)->Add<ModelView>();
    }
    made.ModelPrefab = Load<Template>("figures/MenuFigure");
  });

  // The profile and the preference are written first, so that the menu finds them when it starts.
  Selection() {
    Play("introduced");
    preferences->Write("ShowActivityDailyPopup", 2);
    game().StartTopMenu();
  }

  // Play answers with a text, and an empty one means that the whole story succeeded. Anything else
  // shows up in the failure message.
  void Do(const std::string& story) { EXPECT_EQ(Play(story), ""); }
  // The extra 0.3 seconds let the screen settle after it has come to the front. Tests that use raw
  // touches wait a further 0.4.
  void Open(const std::string& screen) { Do("open screen " + screen + "; wait screen " + screen + "; wait 0.3"); }
  // The result is dereferenced unchecked here and in boards(), so open the screen before calling
  // either.
  CharacterScreen& characters() const { return *screens.GetScreen<CharacterScreen>("CharacterScreen"); }
  HelmScreen& boards() const { return *screens.GetScreen<HelmScreen>("HelmScreen"); }

  // Casts away const to edit the shared table itself. The character must have custom outfits, and
  // entry 0 is outfit 1, because index 0 means the character's own look.
  static std::vector<CharacterTheme>& OutfitsOf(CharacterType type) {
    return const_cast<std::vector<CharacterTheme>&>(*CharacterThemes::TryGetCustomThemesForChar(type));
  }
  static void BeginSeason(Duration remaining) { SetSeason(Duration::Days(1), remaining); }
  /// The name of the runner whose skin is below this object.
  static std::string SkinBelow(const Object& object) {
    // The runner is recognised by a folder in the skin's path. The slashes on both sides keep a
    // name from matching inside a longer one. No skin yet, or a path without a runner's folder,
    // gives an empty string, which other tests read as "still loading".
    const SkinRenderer* skin = object.GetBelow<SkinRenderer>();
    const std::string path = skin ? skin->object().Path() : "";
    for (const auto& [type, row] : Characters::characterData())
      if (path.find("/" + ToString(type) + "/") != path.npos) return ToString(type);
    return "";
  }
};

// ---- the buttons

TEST_F(Selection, EachCharacterHasAButtonAndItsTapLeadsOn) {
  const struct {
    const char* name;
    ButtonStates face;
    const char* label;
    const char* then;  // the screen that is in front after a tap
  } cases[] = {
      {"courier", ButtonStates::select, "selectedLabel Chosen", "CharacterScreen"},
      {"fox", ButtonStates::level, "levelLbl \"Reach level 3\"", "CharacterScreen"},
      {"tubist", ButtonStates::lockedSymbol, "lockedSymbolProgress 0/50", "CharacterScreen"},
      {"drummer", ButtonStates::collect, "collectNoLbl Away*", "CharacterScreen"},
      {"teacher", ButtonStates::pay, "payNoLbl Away*", "CharacterScreen"},
      {"pirate", ButtonStates::pay, "payLbl Special*", "CharacterScreen"},
      {"penguin", ButtonStates::sign, "signLbl Comes*", "DailyRewardsPopup"},
      {"$ticketRunner", ButtonStates::battlepass, "battlepassLbl View", "BattlePassPopup"},
      {"$rushRunner", ButtonStates::superRunner, "battlepassLbl View", "CrazyRunnerPopup"},
      {"tailor", ButtonStates::firstCharge, "dailyLbl \"To the shop\"", "CoinsUI_shop"},
  };
  Open("CharacterScreen");
  for (const auto& each : cases) {
    // For the fox this becomes "center fox; wait 0.1; expect label CharacterScreen/levelLbl "Reach
    // level 3"".
    Do(Format("center {0}; wait 0.1; expect label CharacterScreen/{1}", each.name, each.label));
    EXPECT_EQ(characters().characterSelectButton->activeState(), each.face) << each.name;
    // Calls the click directly, so this test doesn't depend on touch positions or on the button's
    // collider.
    characters().characterSelectButton->Clicked();
    Do(Format("wait 0.3; expect screen {0}", each.then));
    // The next case has to start from the character screen again, with no popup of this one in
    // front.
    screens.CloseAllPopups();
    Seconds(0.4);
  }
  // None of the ten taps may have spent coins or changed the runner; they only lead to other
  // screens or do nothing.
  EXPECT_EQ(player().amountOfCoins(), 3000);
  EXPECT_EQ(player().currentCharacter(), 0);
}

TEST_F(Selection, TheFigureUnderAFingerGivesWay) {
  Open("CharacterScreen");
  const ModelCarousel& row = *characters().row;
  const Object& cell = row.cell(1).object();
  // Must be read before the touch, since it is the size that the pressed figure is compared with.
  const float resting = row.root(1)->localScale().x;
  const glm::vec2 pixels = WidgetCamera::For(cell.layer)->ToPixels(cell.position());
  Seconds(0.4);  // a new screen takes no touches at first
  // Start and end are the same point, so this is a press of half a second and not a drag. The
  // check after 0.05 seconds therefore falls while the finger is still down.
  touches->Play(pixels, pixels, 0.5);
  Seconds(0.05);
  EXPECT_LT(row.root(1)->localScale().x, resting);
  Seconds(1.5);
  // Once the finger has lifted and the row has settled, the touched figure stands at the row's
  // full size.
  EXPECT_FLOAT_EQ(row.root(1)->localScale().x, row.maxScale);
}

TEST_F(Selection, AnOrdinaryWheelMovesTheRowInASmallWindowToo) {
  // Both sizes have the same proportions, and the second is half as large, so only the number of
  // pixels differs.
  for (const glm::ivec2 size : {glm::ivec2(720, 1280), glm::ivec2(360, 640)}) {
    window->Resize(size);
    Open("CharacterScreen");
    const ModelCarousel& row = *characters().row;
    Seconds(0.4);  // a new screen takes no touches at first
    // Scrolls over the middle of the row, gives it a second to settle and returns by how many
    // cells the centre has moved. A notch is a sixteenth of the window's height: 80 pixels at 1280
    // and 40 at 640.
    const auto turn = [&](float notches) {
      const int before = row.centered();
      touches->Scroll(WidgetCamera::For(row.object().layer)->ToPixels(row.object().position()),
                      {0, static_cast<float>(size.y) / 16 * notches});
      Seconds(1);
      return row.centered() - before;
    };
    // Forward comes first, so that the backward turn is sure to have a cell to return to.
    EXPECT_GT(turn(1), 0) << size.x;
    EXPECT_LT(turn(-1), 0) << size.x;
  }
}

TEST_F(Selection, TheRowSlidesAfterASwipeOverTheLargeFigure) {
  Open("CharacterScreen");
  const ModelCarousel& row = *characters().row;
  const int next = row.centered() + 1;
  // The view's centre measured in cells: with cells 200 wide, a centre at x 300 would give 1.5.
  // Unlike centered(), which names the target at once, this follows the sliding panel.
  const auto place = [&] { return row.scrollPanel->panel().View().center().x / row.scrollGrid->cell.x; };
  Do("swipe left CharacterScreen/stage/drag");
  EXPECT_EQ(row.centered(), next);
  // The index has already changed, but the view must still be at least a fifth of a cell short of
  // it.
  EXPECT_LT(place(), static_cast<float>(next) - 0.2f) << "it has jumped";
  Seconds(1);
  EXPECT_NEAR(place(), next, 0.01);
}

/// The page brightens only when the last popup has gone, because another one might follow.
TEST_F(Selection, FiguresFadeWhileThePageDims) {
  Open("CharacterScreen");
  const Panel& row = characters().row->scrollPanel->panel();
  // Both limits are excluded, so a fade that has not begun or has jumped to its end fails the
  // check.
  const auto isFading = [&] { return row.alpha > 0 && row.alpha < 1; };
  Do("open popup HelmetPopup; wait 0.05");
  EXPECT_TRUE(isFading());
  // The second popup opens before the first one closes, so there is no moment without a popup and
  // the row has to stay dark.
  Do("wait 0.5; open popup ExitPopup; close HelmetPopup; wait 0.5");
  EXPECT_EQ(row.alpha, 0);
  screens.ClosePopup();
  Do("wait 0.1");
  // A popup that is still closing counts as open, so the row may not brighten yet.
  EXPECT_EQ(row.alpha, 0);
  Do("wait not screen ExitPopup; wait 0.05");
  EXPECT_TRUE(isFading());
  Do("wait 0.5");
  EXPECT_EQ(row.alpha, 1);
}

TEST_F(Selection, TheLargeFigureLeavesWithThePage) {
  Open("CharacterScreen");
  Do("open screen HelmScreen; wait screen HelmScreen");
  // Both screens use the same anchor. A mounted board shows that the figure now found there
  // belongs to the board screen and is not left over from the character screen.
  const CharacterModel* rider = models.CharacterAnchor->GetBelow<CharacterModel>();
  EXPECT_TRUE(rider && rider->currentHelmet) << "The runner stands on a board.";
}

TEST_F(Selection, AnOpenCampaignSellsForItsTokens) {
  CollectUpgradeManager& campaigns = CollectUpgradeManager::Instance();
  // The campaign runs from a day ago until a day from now, so it is open for the whole test.
  campaigns.packs = {{"008", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1)}};
  campaigns.AddTokens("008", 1500);
  Open("CharacterScreen");
  // The price is read before the tap, because buying the character changes what the button shows.
  Do("center drummer; wait 0.1; expect label CharacterScreen/collectPrice/text 800; tap characterSelectButton");
  EXPECT_TRUE(player().IsCollectionComplete(CharacterType::drummer));
  screens.CloseAllPopups();
  Open("HelmScreen");
  Do("center guitar; wait 0.1; tap selectBtn");
  // The drummer costs 800 and the guitar 650, so 1500 - 800 - 650 leaves 50.
  EXPECT_EQ(campaigns.GetTokens("008"), 50);
}

/// Nothing redraws a button when the server's list comes or a campaign ends, so the tap does.
TEST_F(Selection, ATapFollowsACampaignThatBeginsOrEndsWhileItsGoodsAreShown) {
  CollectUpgradeManager& campaigns = CollectUpgradeManager::Instance();
  const struct {
    const char *screen, *what, *button, *price;
  } cases[] = {{"CharacterScreen", "drummer", "characterSelectButton", "800"},
               {"HelmScreen", "guitar", "selectBtn", "650"}};
  for (const auto& [screen, what, button, price] : cases) {
    SCOPED_TRACE(what);
    // Taps once and checks that the same screen is still in front, that the expected label or mark
    // is visible and that the button's fill has changed with it.
    const auto tapShows = [&, button = button](const std::string& seen, const char* fill) {
      Do(Format("tap {0}; wait 0.1; expect screen {1}; expect {2}", button, screen, seen));
      EXPECT_EQ(std::string(FindObject(screen)->GetBelow<SelectButton>()->fill->sprite), fill);
    };
    const std::string itsPrice = Format("label {0}/collectPrice/text {1}", screen, price);
    const std::string isAway = Format("active {0}/collectNoLbl", screen);
    // Puts both cases on the same footing. Otherwise the guitar would start with the campaign that
    // the drummer's case left open and with fewer tokens.
    campaigns.packs.clear();
    campaigns.SetTokens("008", 1000);
    Open(screen);
    Do(Format("center {0}; wait 0.1; expect {1}", what, isAway));

    // The campaign opens after the button was drawn as away, so the first tap may only bring the
    // display up to date, not buy.
    campaigns.packs = {{"008", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1)}};
    tapShows(itsPrice, "button_yellow");
    // An end at the present moment already counts as over, so the button has to turn gray at the
    // next tap.
    campaigns.packs[0].endPackTime = clock.utc();
    tapShows(isAway, "button_gray");
    campaigns.packs[0].endPackTime = clock.utc() + Duration::Days(1);
    tapShows(itsPrice, "button_yellow");
    // Three taps have changed the display and none of them has taken a token.
    EXPECT_EQ(campaigns.GetTokens("008"), 1000);

    // Price and display agree now, so this tap buys: 1000 - 800 leaves 200 for the drummer, 1000 -
    // 650 leaves 350 for the guitar.
    Do(Format("tap {0}; wait 0.1", button));
    EXPECT_EQ(campaigns.GetTokens("008"), 1000 - ParseInt(price).value());
    screens.CloseAllPopups();
  }
  EXPECT_TRUE(player().IsCollectionComplete(CharacterType::drummer));
  EXPECT_TRUE(HelmetManager::isHelmetUnlocked(HelmType::guitar));
}

TEST_F(Selection, AnOutfitsButtonStandsForTheOutfitThatItShows) {
  // Priority 9 moves outfit 1 away from the first button, so that a button's position and its
  // outfit's index differ.
  OutfitsOf(CharacterType::courier)[0].uiPriority = 9;
  Open("CharacterScreen");
  EXPECT_EQ(std::string(characters().object().FindBelow("CharThemeBtn1")->Child("icon")->Get<Sprite>()->sprite),
            "face_courier_2");
  Do("tap CharThemeBtn1; tap characterSelectButton; wait 0.1");
  // The first button has to buy outfit 2, whose face it shows. Code that took the button's number
  // for the outfit's index would unlock outfit 1.
  EXPECT_EQ(player().currentThemeIndex(), 2);
  EXPECT_FALSE(player().IsThemeUnlockedForCharacter(CharacterType::courier, 1));
}

TEST_F(Selection, AFreeOutfitDoesNotBringItsCharacter) {
  // The outfit costs nothing while its character is still locked, which is the combination that
  // must not let the baker in.
  OutfitsOf(CharacterType::baker)[0].unlockType = CharacterUnlockType::free;
  Open("CharacterScreen");
  Do("center baker; wait 0.1; tap CharThemeBtn1; tap characterSelectButton");
  EXPECT_EQ(characters().characterSelectButton->activeState(), ButtonStates::lockedTheme);
  // Goes around the button, because the manager has to refuse a locked character by itself.
  CharacterScreenManager::SelectCharacter(CharacterType::baker, 1);
  EXPECT_EQ(player().currentCharacter(), 0);

  // The outfit is still the one picked on the screen, so once the baker is owned the same button
  // puts on both together.
  Do("own baker; wait 0.1; tap characterSelectButton");
  // The inner parentheses keep the comma in the braces from splitting the macro's arguments.
  EXPECT_EQ(DressedCharacter::Current(), (DressedCharacter{CharacterType::baker, 1}));
}

TEST_F(Selection, TheClockCountsThroughItsLastMinuteAndThenTheBoardLeavesTheRow) {
  BeginSeason(Duration::Seconds(43));
  preferences->Write("BattlePassNewSeaon", 1);  // the season's greeting has been shown
  Open("HelmScreen");
  // Counted while the season still runs, for comparison with the row after its end.
  const int offered = boards().row->count();
  // At least 0.4 seconds have passed since the season was set to 43, so at most 42.6 are left, and
  // the label drops the fraction.
  Do("center $ticketBoard; wait 0.1; expect label HelmScreen/clockGo/label \"0m 42s\"; tap selectBtn");
  Do("wait 1.5; expect label BattlePassPopup/row20/rewardName \"" + SeasonItem::Of(SeasonReward::ticketBoard).name() +
     "\"");
  screens.CloseAllPopups();
  // A minute is more than what remained, so the season ends while the screen is open. The clock
  // has to go and the row has to rebuild without the screen being opened again.
  Do("clock +1m; wait 0.5; expect not active HelmScreen/clockGo; expect active CharacterAnchor/postcart");
  EXPECT_LT(boards().row->count(), offered);
}

TEST_F(Selection, WithoutASeasonNobodyHasAClock) {
  const auto& all = Characters::characterData();
  // The test relies on the table having at least one such character, as the result is used without
  // comparing it with the end.
  const auto limited = std::ranges::find_if(all, [](const auto& row) { return row.second.hasOnlineSettings; });
  Open("CharacterScreen");
  Do("center " + ToString(limited->first) + "; wait 0.1; expect not active CharacterScreen/clockGo");
}

TEST_F(Selection, AfterTheSeasonTheTicketOfItsRunnerHasNoGap) {
  BeginSeason(Duration::Days(1));
  // The gap in the text is filled twice: with nothing it asks for "expect active", with "not " for
  // "expect not active".
  const std::string look = "own $ticketRunner; center $ticketRunner; wait 0.1; expect {0}active scoreSkillGo";
  Open("CharacterScreen");
  Do(Format(look, ""));
  const int height = characters().ticket->height();
  // Two days outlast the season of one day. Leaving and reopening the screen makes it lay out the
  // ticket for the new state.
  Do("tap CharacterScreen/backBtn; wait screen FrontUI; clock +2d");
  Open("CharacterScreen");
  Do(Format(look, "not "));
  const Object &revives = *characters().saveMeSkillGo, &score = *characters().scoreSkillGo;
  // The ticket loses exactly one line, and the revives line takes the offset of the hidden score
  // line, so no empty space stays between them.
  EXPECT_EQ(characters().ticket->height(), height - revives.Get<Widget>()->height());
  EXPECT_EQ(revives.Get<Anchor>()->offset, score.Get<Anchor>()->offset);
}

TEST_F(Selection, ABoughtBoardIsNotOfferedAgainEvenWithoutAPopup) {
  Open("HelmScreen");
  Do("center plank; wait 0.1");
  // No time passes between this click and the checks, so the button has to change at once instead
  // of waiting for a popup to close.
  boards().selectBtn->Clicked();
  EXPECT_EQ(boards().selectBtn->activeState(), ButtonStates::unselect);
  // The profile starts with 3000 coins, so the plank was paid for once, at 800.
  EXPECT_EQ(player().amountOfCoins(), 2200);
}

TEST_F(Selection, TheChosenButtonIgnoresTapsAfterAPopup) {
  Open("CharacterScreen");
  Do("center baker; wait 0.1; open popup ExitPopup; wait 0.4");
  // The baker is unlocked while a popup covers the page, so the page has to catch up when the
  // popup closes.
  Do("own baker");
  CharacterScreenManager::OnCharacterUnlocked(CharacterType::baker, 0);
  Do("close ExitPopup; wait 0.5; expect label CharacterScreen/selectedLabel Chosen");
  // The disabled collider is what makes the button deaf to taps.
  EXPECT_FALSE(characters().characterSelectButton->boxCollider->enabled());
  EXPECT_EQ(SkinBelow(*models.CharacterAnchor), "baker");
}

TEST_F(Selection, TheMenuLeadsToAPromotedCharacterOnce) {
  BeginSeason(Duration::Days(3));
  // The promotion is a pair: owning the first character is what makes the menu point to the
  // second.
  const auto [owned, promoted] = GlobalInit::CharBtuGotype;
  Do("own " + ToString(owned));
  Open("FrontUI");
  screens.CloseAllPopups();
  Do("wait 0.4; expect active charactersBtn/tip/dot; tap charactersBtn; wait screen CharacterScreen; wait 0.3");
  // The tap on the menu's button opens the screen with the promoted character already shown,
  // without any centring by the test.
  EXPECT_EQ(CharacterScreenManager::shown->type, promoted);
  // The visit uses the hint up, so the dot must be gone on the way back.
  Do("tap CharacterScreen/backBtn; wait 0.5; expect not active charactersBtn/tip/dot");
}

// ---- the tables

/// The characters and boards that the selection screens don't sell, because players get them elsewhere.
struct Gifts {
  std::set<CharacterType> characters{GlobalInit::BattlePassCharReward, GlobalInit::SuperRunCharReward,
                                     PurchaseGrant::firstPurchaseBonus};
  std::set<HelmType> boards{GlobalInit::BattlePassHelmReward, GlobalInit::SuperRunHelmReward};

  // Reads the gifts from the game's own tables, so a new daily award or role needs no change here.
  // The sets make it harmless when a character is given away in several places.
  Gifts() {
    for (const DailyLandingAward& day : DailyLandingAwards::firstAwards()) {
      if (day.type == DailyLandingRewardType::Character) characters.insert(day.characterType);
      if (day.type == DailyLandingRewardType::Helmet) boards.insert(day.helmetType);
    }
    characters.insert(ValueRole::roles.begin(), ValueRole::roles.end());
    for (const char* popup :
         {"SuperComboPopup", "SuperCorvessaPeacockPopup", "LimitArabianPrinceGiftPopup", "LimitGlobeGiftPopup"}) {
      // A popup listed here must have a grant, because its value is taken without asking.
      const PurchaseGrant pack = PackOffer::Of(popup).grant().value();
      characters.insert(pack.character);
      boards.insert(pack.board);
    }
  }
};

TEST_F(Selection, EveryCharacterOutfitAndBoardCanBeObtained) {
  // Level and money are high enough that neither can be the reason why something stays locked.
  Do("profile AmountOfLevel 30; profile AmountOfCoins 9000000; profile AmountOfKeys 90000");
  SetBalance(Currency::EventTokens, 900'000);
  const Gifts gifts;
  const CollectUpgradeManager& campaigns = CollectUpgradeManager::Instance();
  // Clicks only when the button really offers a sale. Any other state is left alone, so that the
  // ownership check afterwards reports what could not be bought. Popups are closed and two frames
  // run so that the next item starts undisturbed.
  const auto buy = [&](SelectButton& button) {
    if (button.activeState() == ButtonStates::buy) button.Clicked();
    screens.CloseAllPopups();
    Frames(2);
  };

  for (int chest = 0; chest < 1000; ++chest)  // chests give a character's tokens until it has all outfits
    for (const PrizeEntry& prize : ChestsData::GetChest(ChestType::Normal)->Roll())
      if (const PrizeEntryTemplate* kind = ChestsData::GetPrizeEntryTemplate(prize.itemType); kind->isSymbol)
        kind->PayoutReward(10 * prize.min);
  screens.CloseAllPopups();

  Open("CharacterScreen");
  for (const auto& [type, row] : Characters::characterData()) {
    // Characters from elsewhere are simply handed over, because their outfits still have to be
    // tested below. All others must be bought through the button.
    if (gifts.characters.contains(type) || campaigns.GetRoleCollect(type)) FreeRewardManager::MakeCharacterOwned(type);
    Do("center " + ToString(type) + "; wait 0.05");
    buy(*characters().characterSelectButton);
    EXPECT_TRUE(DressedCharacter{type}.IsOwned()) << ToString(type);
    UICharacterThemeShifter& column = *characters().characterThemeShifter;
    for (const Ref<CharacterThemeButton>& outfit : column.CharThemeBtn) {
      // Characters without outfits hide the whole column, and those with few outfits hide the
      // spare buttons.
      if (!column.object().active() || !outfit->object().active()) continue;
      // The click only picks the outfit; the large button then sells whatever is picked.
      outfit->Clicked();
      buy(*characters().characterSelectButton);
    }
    // Index 0 was covered by the check above. The loop ends at the first index without an outfit,
    // so the indexes must have no gaps.
    for (int outfit = 1; CharacterThemes::GetThemeForCharacter(type, outfit); ++outfit)
      EXPECT_TRUE((DressedCharacter{type, outfit}.IsOwned())) << ToString(type) << " " << outfit;
  }

  Open("HelmScreen");
  for (const auto& [type, row] : Helmets::helmData()) {
    // Boards have no outfits, so those that come from elsewhere can be skipped instead of being
    // handed over.
    if (type == HelmType::notset || gifts.boards.contains(type) || campaigns.GetHelmCollect(type)) continue;
    Do("center " + ToString(type) + "; wait 0.05");
    buy(*boards().selectBtn);
    EXPECT_TRUE(HelmetManager::isHelmetUnlocked(type)) << ToString(type);
  }
}

TEST_F(Selection, IsShownTwoFramesAfterTheFingerLiftsAndNoFigureIsOutOfPlace) {
  Open("FrontUI");
  screens.CloseAllPopups();
  Do("wait 0.4; tap FrontUI/charactersBtn");  // ends with the frame in which the finger lifts
  // This is the second frame after the lift, and the screen must be in front by now.
  Frames(1);
  Do("expect screen CharacterScreen");
  const ModelView& view = *models.CharacterAnchor->Get<ModelView>();
  // A figure that isn't placed yet sits at zero, so in this frame the view must be transparent or
  // already moved away.
  EXPECT_TRUE(view.color.a == 0 || view.object().localPosition() != glm::vec3(0));

  Do("wait 0.5; tap CharacterScreen/helmetUnfill");
  Frames(1);
  Do("expect screen HelmScreen");
  const CharacterModel& rider = *view.object().GetBelow<CharacterModel>(true);
  // The first check runs before any further frame. As long as the board is missing, the rider has
  // to be parked far below the screen.
  for (int frame = 0; frame < 60; ++frame, Frames(1))
    if (!rider.currentHelmet) EXPECT_LT(rider.object().localPosition().y, -1000);
  // Without this the loop would also pass if the board had failed to arrive at all.
  EXPECT_TRUE(rider.currentHelmet);
  EXPECT_GT(rider.object().localPosition().y, -1000);
}

TEST_F(Selection, TheOutfitsLeaveTheRoomBesideAHeadToWhatItCarries) {
  constexpr float neck = 255;  // above the pedestal, in the layout's units
  Open("CharacterScreen");
  const UICharacterThemeShifter& column = *characters().characterThemeShifter;
  for (const char* name : {"frog", "inventor", "juggler"}) {
    Do(Format("center {0}; wait 0.1; expect active CharacterScreen/CharThemeBtn1", name));
    const Object& stage = *column.object().parent();
    const float head = stage.Child("pedestal")->localPosition().y + neck;
    const Object& highest = column.CharThemeBtn[0]->object();
    // Turns the button's height into the stage's units: with the column at 100, a scale of 0.5 and
    // the button at 200, the sum is 200. The pedestal has the same parent, so the two heights can
    // be compared.
    EXPECT_LT(column.object().localPosition().y + highest.localPosition().y * column.object().localScale().y, head)
        << name;
  }
}

TEST_F(Selection, AFlingThroughTheRowNeverShowsANeighbour) {
  // Skins must arrive late here, since a wrong neighbour can only appear when a load finishes
  // after its cell has moved on.
  SetSynchronousLoading(false);
  Open("CharacterScreen");
  const ModelCarousel& row = *characters().row;
  // A cell's name has three characters in front of the runner's name.
  const auto whoIsAt = [&row](int i) { return row.cell(i).object().name.substr(3); };
  for (int flings = 0; row.centered() < row.count() - 1; ++flings) {
    // Stops the test if the flings no longer move the row, which would otherwise loop forever.
    ASSERT_LT(flings, 30);
    Do("drag 700 1080 100 1080 0.1");
    // The frames are checked one by one while the row still moves, because a wrong skin might be
    // visible in just one of them. A cell without a figure or with an unfinished one is fine.
    for (int frame = 0; frame < 12; ++frame) {
      Frame();
      for (int i = 0; i < row.count(); ++i) {
        const std::string skin = row.root(i) ? SkinBelow(*row.root(i)) : "";
        ASSERT_TRUE(skin.empty() || skin == whoIsAt(i)) << skin << " in cell " << i;
      }
    }
  }
  // Loading is a global setting, so it is put back before the final checks.
  SetSynchronousLoading(true);
  // The last character is already centred, so the swipe has nowhere to go, and both the row and
  // the large figure must stay with that character.
  Do("wait 2; swipe left CharacterScreen/stage/drag; wait 0.2");
  const int last = row.count() - 1;
  EXPECT_EQ(SkinBelow(*row.root(last)), whoIsAt(last));
  EXPECT_EQ(row.root(last)->GetBelow<SkinRenderer>()->object().layer, 22);
  EXPECT_EQ(SkinBelow(*models.CharacterAnchor), whoIsAt(last));
  // The first cell is far out of view by now and must have given up its figure.
  EXPECT_EQ(row.root(0), nullptr);
}

TEST_F(Selection, VisitsLeaveNothingBehind) {
  const auto visit = [this](const char* stay) {
    for (const char* screen : {"CharacterScreen", "HelmScreen", "FrontUI"})
      Do(Format("open screen {0}; wait screen {0}; wait {1}", screen, stay));
    // Gives late loads and departing figures time to finish before the components are counted.
    Seconds(0.5);
    return FindAll<Component>(true).size();
  };
  // The first round sets the measure, since it may build things that are kept for later. The very
  // short stays that follow leave a screen while its figures may still be loading.
  const std::size_t first = visit("0.5");
  for (const char* stay : {"0.02", "0.05", "0.1", "0.5"}) EXPECT_EQ(visit(stay), first) << stay;
}

// ---- figures and boards on screens

TEST_F(Selection, EachPlacementBuildsUnderItsAnchor) {
  using enum ModelScreen;
  // The placements beside nullptr have no anchor, and asking for them has to return no figure.
  const std::pair<OptionalRef<Object>, std::vector<ModelScreen>> cases[] = {
      {models.CharacterAnchor, {Character, Helms}},
      {models.GameOverAnchor, {GameOver}},
      {models.TutorialPopupAnchor, {TrialRolePopup, DailyTipPopup, LimitRolePopup, SeasonRolePopup}},
      {models.CelebrationPopupAnchor,
       {CelebrationCharacterUnlock, CelebrationHelmUnlock, CelebrationHighScore, CelebrationCharacterHelmetUnlock}},
      {models.LevelUpAnchor, {LevelUpPopup}},
      {models.TeamWorkAnchor, {TeamWorkPos}},
      {nullptr, {Popup, DuelResultPopup, CelebrationTopRun, RolePopup}}};
  for (const auto& [anchor, placements] : cases)
    for (const ModelScreen placement : placements) {
      // Clears the previous celebration, so that exactly one child is expected below the anchor
      // each time.
      models.DeactivateCelebrationPopupModels();
      const Object* figure =
          models.ShowCharacterAndHelmetInCelebration(CharacterType::fox, 1, HelmType::sled, placement);
      Seconds(0.1);
      ASSERT_EQ(figure ? figure->parent() : nullptr, anchor.get()) << ToString(placement);
      if (!figure) continue;
      EXPECT_EQ(anchor->children().size(), 1u) << ToString(placement);
      EXPECT_EQ(SkinBelow(*figure), "fox");
      // The sled is passed for every placement, but only these two may show it.
      EXPECT_EQ(figure->FindBelow("sled") != nullptr,
                placement == CelebrationHelmUnlock || placement == CelebrationCharacterHelmetUnlock);
    }
}

TEST_F(Selection, ABoardIsNeverSeenWithoutItsRider) {
  const Object& figure = *models.ShowCharacterAndHelmetInCelebration(CharacterType::owl, 0, HelmType::sled,
                                                                     ModelScreen::CelebrationCharacterHelmetUnlock);
  // Nothing has had time to load, and this confirms it. With the skin already there, the next line
  // would prove nothing about a missing rider.
  ASSERT_EQ(SkinBelow(figure), "") << "still loading";
  EXPECT_EQ(figure.FindBelow("sled"), nullptr);
  Seconds(0.1);
  EXPECT_NE(figure.FindBelow("sled"), nullptr);
}

TEST_F(Selection, ACelebratedBoardTurnsGraduallyToItsNextSide) {
  const Object& figure = *models.ShowCharacterAndHelmetInCelebration(CharacterType::owl, 0, HelmType::sled,
                                                                     ModelScreen::CelebrationHelmUnlock);
  const auto isAt = [&](const glm::vec3& angles) {
    // A quaternion and its negative are the same rotation, hence the absolute value. The limit
    // allows a difference of about half a degree.
    return std::abs(glm::dot(figure.localRotation(), Euler(angles))) > 0.99999f;
  };
  EXPECT_TRUE(isAt({27, 205, 16}));
  // The last target equals the starting pose, so the three turns close the circle.
  for (const glm::vec3& next : {glm::vec3(350, 90, 350), glm::vec3(10, 210, 0), glm::vec3(27, 205, 16)}) {
    for (int frame = 0; frame < 180; ++frame) {
      const glm::quat before = figure.localRotation();
      Frames();
      // A product above 0.99 means less than about 16 degrees per frame.
      ASSERT_GT(std::abs(glm::dot(figure.localRotation(), before)), 0.99f) << "it jumps in frame " << frame;
    }
    EXPECT_TRUE(isAt(next));
  }
}

TEST_F(Selection, ACelebrationLeavesTheScreensFigureAndAnOrdinaryPlacementClearsIt) {
  // The reference turns false when its object is destroyed, which is how the test sees whether the
  // figure survived.
  const Ref<Object> figure = models.ActivateModel(CharacterType::fox, 0, ModelScreen::Character);
  models.ShowCharacterInCelebration(CharacterType::owl, 0, ModelScreen::CelebrationCharacterUnlock);
  EXPECT_TRUE(figure);
  // This placement has no anchor of its own and builds nothing, yet it still removes the screen's
  // figure.
  models.ActivateModel(CharacterType::fox, 0, ModelScreen::Popup);
  EXPECT_FALSE(figure);
}

TEST_F(Selection, TheTrialFigureShrinksAndRisesOnATallScreen) {
  screens.Get<Root>()->SetHeight(1600);
  const Object& figure = *models.ActivateModel(CharacterType::fox, 0, ModelScreen::TrialRolePopup);
  // 1280 / 1600 is 0.8, so the scale falls from 18 to 14.4, while the figure rises by 60 from -100
  // to -40.
  EXPECT_FLOAT_EQ(figure.localScale().y, 18 * 0.8f);
  EXPECT_NEAR(figure.localPosition().y, -100 + 60, 0.01);
  // The model is not activated again, so the existing figure has to follow the new height by
  // itself.
  screens.Get<Root>()->SetHeight(1280);
  EXPECT_FLOAT_EQ(figure.localScale().y, 18) << "the phone was unfolded meanwhile";
}

TEST_F(Selection, TheLastRequestedBoardIsMountedAndEachUseKeepsItsOwnModel) {
  using Factory = HelmetModelPreviewFactory;
  Object& figure = *models.ActivateModel(CharacterType::fox, 0, ModelScreen::Helms);
  Object& cell = MakeObject("cell");
  // All three requests are made before any time passes, so the earlier ones are overtaken while
  // loading.
  for (const HelmType board : {HelmType::sled, HelmType::door, HelmType::leaf}) models.ShowHelmetMenuModel(board, true);
  // Asks for the same board in a second place; both users must end up with a model of their own.
  Factory::GetHelmetModelForScroll("boards/leaf", cell, {});
  Seconds(0.2);
  ASSERT_EQ(cell.children().size(), 1u);

  // Unloading follows before any frame runs, so the request is dropped and its callback must not
  // be called.
  Factory::GetHelmetModelForScroll("boards/comet", cell, [](Object*) { ADD_FAILURE() << "was cancelled"; });
  Factory::UnLoadPrefab();
  UnloadUnusedAssets();
  Seconds(0.2);
  EXPECT_TRUE(cell.children().empty());
  // The rider's board has to outlive the row's unloading, and only the last request may have left
  // a model.
  ASSERT_EQ(figure.Get<CharacterModel>()->GetHelmetRoot()->children().size(), 1u);
  EXPECT_NE(figure.FindBelow("leaf"), nullptr);
}

// ---- bonds

TEST_F(Selection, AnUnlockActivatesOneBondAndThePopupTheOthers) {
  // Completes two groups of three at once, so that it matters which bond is activated and when.
  Do("own fishmonger; own painter; own mountaineer; own stargazer; own astronaut; own photographer");
  screens.CloseAllPopups();
  screens.ShowUnlockAnimationForCharacter(CharacterType::painter, 0, false, true);
  EXPECT_EQ(Bonds::Bonus(EntanglementAbility::BoardBoost), 0) << "below level 8";

  const float seconds = player().GetPowerupDuration(PropType::helmet);
  player().SetAmountOfLevel(8);
  // The same unlock is repeated at level 8. It activates the painter's bond, which lengthens the
  // board's time by a fifth, and leaves the other complete group alone.
  screens.ShowUnlockAnimationForCharacter(CharacterType::painter, 0, false, true);
  EXPECT_FLOAT_EQ(player().GetPowerupDuration(PropType::helmet), seconds * 1.2f);
  EXPECT_EQ(Bonds::Bonus(EntanglementAbility::ScoreBoost), 0);
  // Swiping to the next card is what activates the second bond.
  Do("wait screen BondSystemPopup; wait 0.4; swipe left BondSystemPopup/card/drag; wait 0.1");
  EXPECT_EQ(Bonds::Bonus(EntanglementAbility::ScoreBoost), 10);
  EXPECT_EQ(Bonds::Bonus(EntanglementAbility::CoinBoost), 0);
}

TEST_F(Selection, ARunnerWhoComesWithABoardCompletesABond) {
  Do("own stargazer; own astronaut; own photographer; profile AmountOfLevel 8");
  // All members are owned and the level is reached, so this variant with a board has to activate
  // the bond just as the one without a board does.
  screens.ShowUnlockAnimationForCharacterAndHelmet(CharacterType::astronaut, 0, HelmType::baguette, false, true);
  EXPECT_EQ(Bonds::Bonus(EntanglementAbility::ScoreBoost), 10);
}

TEST_F(Selection, TheGroupPicturesShowTheMembersOfTheTable) {
  screens.PushPopup("BondSystemPopup");
  const auto groups = screens.GetScreenFromCache("BondSystemPopup")->GetAllBelow<BondSystem>(true);
  // Comparing the numbers first makes sure that no group of the table lacks a card.
  ASSERT_EQ(groups.size(), Bonds::charactersEntanglements().size());
  for (const BondSystem* group : groups) {
    std::vector<CharacterType> pictured;
    for (const BondAnimation* member : group->GetAllBelow<BondAnimation>(true))
      pictured.push_back(member->characterType);
    EXPECT_TRUE(
        std::ranges::is_permutation(pictured, Bonds::GetEntanglement(group->entanglementAbility).characterType));
  }
}

}  // namespace
}  // namespace play
