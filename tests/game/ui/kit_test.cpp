/*
 * Checks the small pieces that screens are built from: texts for times and numbers, the purse,
 * countdowns, claim buttons, sheets, locked buttons, reward pictures and badges. The fixture
 * copies a piece's template below the running screens, so that the piece gets its frames and
 * notifications as in the game. Many tests repeat a call, because a second tap, opening or lock
 * must not act twice or lose the original look.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/sheet.h"
#include "game/ui/language.h"
#include "game/ui/widgets/coin_box_sizer.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

struct Kit : testing::Test {
  template <class T> T& Make(const char* piece) {
    // The requested component has to be on the root of the template.
    return *Copy(*Load<Template>(piece)->root, &run.screens.object()).Get<T>();
  }
  RunScreens run;
};

TEST_F(Kit, WritesTheTimeLeft) {
  using enum TimeFormat;
  // Times are cut off, not rounded: 86399.9 seconds are still 23h 59m, and 5.9 are 5. The largest
  // unit of a clock form keeps counting, so 3725 seconds are 62 minutes and 5 seconds. Times below
  // zero count as zero.
  const struct {
    double seconds;
    TimeFormat form;
    const char* text;
  } cases[] = {
      {86400, Units, "1d 0h"},     {86399.9, Units, "23h 59m"}, {3599, Units, "59m 59s"}, {-5, Units, "0m 0s"},
      {183845, Hours, "51:04:05"}, {3725, Minutes, "62:05"},    {-1, Minutes, "00:00"},   {5.9, Seconds, "5"},
  };
  for (const auto& each : cases) EXPECT_EQ(TimeText(Duration::Seconds(each.seconds), each.form), each.text);
}

TEST_F(Kit, WritesNumbersAsTheLanguageDoes) {
  // Spanish and Portuguese separate groups only from five digits on, so 1000 stays whole while the
  // million is split. French separates even four digits, with a thin space.
  const struct {
    const char *language, *thousand, *million, *fraction;
  } cases[] = {
      {"English", "1,000", "-1,234,567", "12.5"},
      {"German", "1.000", "-1.234.567", "12,5"},
      {"Portuguese_Brasil", "1.000", "-1.234.567", "12,5"},
      {"Spanish", "1000", "-1.234.567", "12,5"},
      {"French", "1\u2009000", "-1\u2009234\u2009567", "12,5"},
      {"Portuguese", "1000", "-1\u2009234\u2009567", "12,5"},
      {"Japanese", "1,000", "-1,234,567", "12.5"},
  };
  for (const auto& each : cases) {
    // The text functions take no language, so it has to be set before they are called.
    Language::Set(each.language);
    EXPECT_EQ(AmountText(1000), each.thousand) << each.language;
    EXPECT_EQ(AmountText(-1234567), each.million) << each.language;
    EXPECT_EQ(DecimalText(12.5f), each.fraction) << each.language;
    EXPECT_EQ(AmountText(-999), "-999");
    EXPECT_EQ(Format(Strings::Get(LanguageKey::RANK_TIME_LAB), 4, 11), TimeText(Duration::Hours(4 * 24 + 11)))
        << "the rankings write a time left as the countdowns do";
  }
}

TEST_F(Kit, CoinsAndKeysShareTheirRoom) {
  PlayerInfo::Instance().Add(Currency::Coins, 1'234'567, "test");
  PlayerInfo::Instance().Add(Currency::Keys, 123'456, "test");
  const CoinBoxSizer& purse = Make<CoinBoxSizer>("Prefabs/DynamicLoad/CoinboxQuick");
  run.Frames(3);
  // A label shrinks its text to fit. The size that remains, not the nominal font size, must be at
  // least 20 for both of these long amounts.
  for (const Ref<Label>& amount : {purse.coinAmountLabel, purse.keyAmountLabel})
    EXPECT_GE(amount->shrunkTo() * static_cast<float>(amount->fontSize), 20) << amount->text;
}

TEST_F(Kit, ACountdownEndsOnceAndNeverInsideTheCallThatStartsIt) {
  Countdown& countdown = Make<Countdown>("kit/Countdown");
  // The action's function captures nothing, so its counter has to be static. It is reset because
  // it would otherwise keep its count if the test ran again.
  static int ends;
  ends = 0;
  const Action count{"Count", Action::ArgumentType::Nothing, [](Component&, const Argument&) { ++ends; }};
  countdown.ended.calls.push_back({Ref<Component>(&countdown), {}, &count, {}});
  // The end is already an hour past, but listeners may hear of it only in a later frame, when the
  // caller has finished its own setup.
  countdown.RunUntil(clock.utc() - Duration::Hours(1));
  EXPECT_EQ(ends, 0);
  run.Frames(5);
  EXPECT_EQ(ends, 1);
}

TEST_F(Kit, AClaimThatOffersTheNextTierPaysThatOneNext) {
  ClaimButton& claim = Make<ClaimButton>("kit/ClaimButton");
  std::string paid;
  claim.Show(ClaimState::Ready, [&] {
    // The first payment replaces itself while it runs and then still uses its captures, so Take
    // must keep it alive until it returns.
    claim.Show(ClaimState::Ready, [&] { paid += "silver"; });
    paid += "bronze ";
  });
  // The first tap pays bronze and makes the button ready again, the second pays silver, and the
  // third finds it taken.
  for (int tap = 0; tap < 3; ++tap) claim.Take();
  EXPECT_EQ(paid, "bronze silver");
  EXPECT_EQ(claim.state(), ClaimState::Taken);
}

TEST_F(Kit, AClaimButtonCopiedWithItsListRowCanLookReady) {
  // This is a copy of a copy, as happens when a list copies its row.
  ClaimButton& claim = Copy(Make<ClaimButton>("kit/ClaimButton"), &run.screens.object());
  claim.Show(ClaimState::Ready);
  EXPECT_EQ(claim.face->Get<Sprite>()->info(), SpriteInfo::Find("chip_go"));
}

TEST_F(Kit, ASheetFadesInAndOutAndClosesOnce) {
  Sheet& sheet = Make<Sheet>("kit/Sheet");
  const Panel& panel = *sheet.Get<Panel>();
  int closed = 0;
  // The second round shows that a closed sheet starts again from transparent and accepts a new
  // callback.
  for (int twice = 1; twice <= 2; ++twice) {
    sheet.object().SetActive(true);
    EXPECT_EQ(panel.alpha, 0);
    run.Frames(30);
    EXPECT_EQ(panel.alpha, 1);
    // The second call comes while the sheet is already closing, and its callback is dropped.
    for (int tap = 0; tap < 2; ++tap) sheet.CloseThen([&] { ++closed; });
    EXPECT_FALSE(sheet.isOpen());
    run.Frames(3);
    EXPECT_GT(panel.alpha, 0);
    run.Frames(30);
    EXPECT_FALSE(sheet.object().active());
    EXPECT_EQ(closed, twice);
  }
}

TEST_F(Kit, ADisabledButtonGetsItsLookBack) {
  Button& button = Make<Button>("kit/VideoButton");
  const Label& text = *button.GetBelow<Label>();
  const Outline outline = text.outline;
  // Locking twice must not store the locked look as the one to return to.
  for (int twice = 0; twice < 2; ++twice) button.SetUsable(false);
  EXPECT_EQ(button.Get<Sprite>()->info(), SpriteInfo::Find("button_locked"));
  EXPECT_NE(text.outline, outline);
  button.SetUsable(true);
  EXPECT_EQ(button.Get<Sprite>()->info(), SpriteInfo::Find("button_video"));
  EXPECT_EQ(text.outline, outline);
}

TEST_F(Kit, EveryRewardHasAPicture) {
  // The range starts at 1 and ends with bp_icon, so a reward added after that one isn't checked
  // until the limit moves.
  for (int type = 1; type <= static_cast<int>(RewardType::bp_icon); ++type)
    EXPECT_TRUE(SpriteInfo::Find(std::string(RewardIcon::SpriteOf(static_cast<RewardType>(type))))) << type;
}

TEST_F(Kit, ABadgeShowsOlderNewsAndFollowsItsOwnKindOnly) {
  using enum NotificationType;
  // The news comes before the badge exists, so the badge has to ask for the current state when it
  // wakes up.
  NotificationsObserver::NotifyNotificationDataChange(TopRunUp, true);
  Object& closed = MakeObject("closed", &run.screens.object());
  // Below an inactive parent the badge doesn't start yet, which leaves time to set its kinds of
  // news.
  closed.SetActive(false);
  Badge& badge = *Copy(*Load<Template>("kit/Badge")->root, &closed).Get<Badge>();
  badge.news = {TopRunUp};
  closed.SetActive(true);
  EXPECT_TRUE(badge.dot->active());
  NotificationsObserver::NotifyNotificationDataChange(TopRunUp, false);
  // News of another kind must not light the dot again.
  NotificationsObserver::NotifyNotificationDataChange(CharacterCanUnlock, true);
  EXPECT_FALSE(badge.dot->active());
}

}  // namespace
}  // namespace play
