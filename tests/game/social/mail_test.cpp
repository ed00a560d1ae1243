#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/core/text.h"
#include "engine/device/preferences.h"
#include "game/data/strings.h"
#include "game/modes/tiers/unclaimed_rewards.h"
#include "game/social/mail/email.h"
#include "game/social/mail/email_manager.h"
#include "game/social/mail/recode_manager.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/game/profile/on_disk.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

std::vector<Email> Read(std::string_view data, bool multi) { return Email::ReadAll(ParseJson(data), multi); }

/// A player who has received two mails: "welcome" with 1000 coins, and "letter".
struct MailStage : PlayerStage {
  MailStage() {
    preferences->Open();
    Connect();
    coinsAtFirst = player().amountOfCoins();
  }
  // Kept apart from the constructor because Restart needs it too: coinsAtFirst must keep its first
  // value, so that paid() covers the time before and after a restart.
  void Connect() {
    UseStandInServer(*this);
    LogInAsGuest(*this);
    Fetch();
  }
  void Fetch() {
    EmailManager::Init();
    EmailManager::Request();
    EmailManager::MultiRequest();
    Frames(4);
  }
  void Restart() {
    Seconds(1);
    RestartGame(true);
    Connect();
  }
  void Answer(std::string_view path, const std::string& text) {
    // The text goes into a quoted string of the script, so its own quotation marks are escaped.
    EXPECT_EQ(Play(Format("server answer {0} = \"{1}\"", path, Join(Split(text, '"'), "\\\""))), "");
  }
  void ClaimFirst(std::string_view mishap = {}) {
    if (!mishap.empty()) {
      EXPECT_EQ(Play(Format("server next delEmailInfo {0}", mishap)), "");
    }
    EmailManager::Claim(EmailManager::All().front());
    Frames(4);
  }
  int paid() {  // includes what the menu hands over
    UnclaimedRewards::PayOut();
    return player().amountOfCoins() - coinsAtFirst;
  }

  int coinsAtFirst = 0;
};

TEST(Email, ShowsItsTimeLeft) {
  Stage stage;
  // Counted from 1000, 1059 leaves 59 s, which still shows as a minute, while 87399 leaves 23 h 59
  // min 59 s and isn't rounded up. 91061 leaves more than a day, so days and hours are shown. An
  // end that has come or is missing gives a dash.
  const std::pair<const char*, const char*> cases[] = {{"1059", "0h1m"},  {"4600", "1h0m"}, {"87399", "23h59m"},
                                                       {"91061", "1d1h"}, {"1000", "-"},    {"", "-"}};
  for (const auto& [end, text] : cases) {
    Email mail;
    mail.endTime = end;
    EXPECT_EQ(mail.TimeLeft(1000), text) << end;
  }
}

TEST(Email, FillsInYearWeekAndRankOrLeavesThemOut) {
  const auto mails =
      Read(R"({"a": {"emails": {"eContent": "{week}/{year}: {rank}"}, "type": "week_203001", "rank": "7"},
                              "b": {"emails": {"eContent": "{week}/{year}: {rank}"}, "type": "week_20"}})",
           true);
  // The first type yields year 2030 and week 01. The second is too short for both, and its mail
  // has no rank, so the three places stay empty.
  ASSERT_EQ(mails.size(), 2u);
  EXPECT_EQ(mails[0].FilledContent(), "01/2030: 7");
  EXPECT_EQ(mails[1].FilledContent(), "/: ");
}

TEST(Email, AClaimIsPaidOnceWhateverBecomesOfIt) {
  // With "lost" and "late 30" the server has carried out the claim, but the player doesn't know
  // yet: nothing is paid, and a second try after "lost" changes nothing. After a restart the list
  // lacks the mail, and the 1000 coins come. After the other mishaps the mail is still listed.
  const struct {
    std::vector<const char*> tries;
    int atOnce, afterRestart;
  } cases[] = {{{""}, 1000, 1000},      {{"refused"}, 0, 0},           {{"garbled"}, 0, 0},
               {{"silent"}, 0, 0},      {{"lost"}, 0, 1000},           {{"late 30"}, 0, 1000},
               {{"lost", ""}, 0, 1000}, {{"refused", ""}, 1000, 1000}, {{"garbled", ""}, 1000, 1000}};
  for (const auto& [tries, atOnce, afterRestart] : cases) {
    SCOPED_TRACE(Join(tries, ","));
    MailStage stage;
    for (const char* mishap : tries) stage.ClaimFirst(mishap);
    EXPECT_EQ(stage.paid(), atOnce);
    EXPECT_EQ(EmailManager::All().size(), atOnce ? 1u : 2u);
    for (int start = 0; start < 2; ++start) {
      stage.Restart();
      EXPECT_EQ(stage.paid(), afterRestart);
      EXPECT_EQ(EmailManager::All().size(), afterRestart ? 1u : 2u);
    }
  }
}

/// While the mail is listed, nobody knows whether the server has carried out the claim: the list may be an old one.
TEST(Email, AClaimStaysOpenWhileItsMailIsListed) {
  for (const bool carriedOut : {true, false}) {
    MailStage stage;
    stage.ClaimFirst(carriedOut ? "lost" : "garbled");
    // An old list still has the mail even if the claim was carried out, so it mustn't settle
    // anything. The fresh list after the restart does.
    EXPECT_EQ(stage.Play("server next getEmailInfo old"), "");
    stage.Fetch();
    EXPECT_EQ(EmailManager::All().size(), 2u);
    for (int start = 0; start < 2; ++start) {
      stage.Restart();
      EXPECT_EQ(stage.paid(), carriedOut ? 1000 : 0);
    }
    // The garbled claim wasn't carried out, so the mail can be claimed anew, and both ways end at
    // 1000.
    if (!carriedOut) stage.ClaimFirst();
    EXPECT_EQ(stage.paid(), 1000);
  }
}

TEST(Email, OnlyAGoodListSettlesAClaim) {
  MailStage stage;
  stage.ClaimFirst("lost");
  // None of these is a good list: the status is wrong, or the data is missing or of the wrong
  // kind. Taken for an empty list, they would pay for a claim that may have failed.
  for (const char* bad : {"", "[1]", R"({"status":0,"data":{}})", R"({"status":1})", R"({"status":1,"data":5})"}) {
    stage.Answer("getEmailInfo", bad);
    stage.Fetch();
    EXPECT_EQ(EmailManager::emailResult(), EmailState::Invalid) << bad;
    EXPECT_EQ(stage.paid(), 0) << bad;
  }
  stage.Answer("getEmailInfo", R"({"status":1,"data":[]})");
  stage.Fetch();
  EXPECT_EQ(stage.paid(), 1000);
}

TEST(Email, PaysAmountsAndMarksAMultiMailByItsIdAlone) {
  MailStage stage;
  stage.Answer("getEmailInfo", R"({"status":1,"data":{}})");
  stage.Answer("getMultiEmailInfo", R"({"status":1,"data":{"m":{"goods":[{"goods_id":"7","goods_num":"30"},)"
                                    R"({"goods_id":"1","goods_num":"many"},)"
                                    R"({"goods_id":"1","goods_num":"40"}]},"plain":{}}})");
  stage.Answer("delMultiEmailInfo", R"({"status":1})");
  stage.Fetch();
  EXPECT_TRUE(EmailManager::Check());
  stage.ClaimFirst();
  // The entry with the amount "many" is skipped without harm to the others: 40 coins and 30 of
  // goods 7 are paid.
  EXPECT_EQ(stage.paid(), 40);
  EXPECT_EQ(stage.player().amountOfExp(), 30);
  EXPECT_EQ(preferences->ReadInt("GottenRewardm", 0), 1);
  EXPECT_FALSE(EmailManager::Check());  // "plain" has no goods
}

TEST(Email, NoMailSpoilsTheOthersOrThePurse) {
  MailStage stage;
  stage.Answer("getEmailInfo", R"({"status":1,"data":{"a":5,"b":{"emails":7,"goods":[{"goods_id":1,"goods_num":100},)"
                               R"({"goods_id":"1","goods_num":"-500"},{"goods_id":"1","goods_num":0},3]},)"
                               R"("c":{"goods":[{"goods_id":"1","goods_num":"2147483647"}]},)"
                               R"("d":{"goods":[{"goods_id":"1","goods_num":"-1"}]}}})");
  stage.Answer("delEmailInfo", R"({"status":1})");
  stage.Fetch();
  // Entry a isn't a mail and is dropped. Of b's goods the 100 coins remain, without the negative,
  // zero and malformed entries, and d is left with no goods.
  ASSERT_EQ(EmailManager::All().size(), 3u);
  EXPECT_TRUE(EmailManager::All().back().goods.empty()) << "a letter";
  stage.ClaimFirst();
  EXPECT_EQ(stage.paid(), 100);
  stage.ClaimFirst();
  // The balance stops at the largest int; adding 2,147,483,647 to coins that are already there
  // would overflow.
  EXPECT_EQ(stage.paid() + stage.coinsAtFirst, 2'147'483'647);
}

TEST(Email, AClaimWaitsWhileItsMailCannotBeRead) {
  MailStage stage;
  stage.ClaimFirst("lost");
  // The entry can't be read but still names the mail, so the claim stays open. The next list has
  // no "welcome", and that settles it.
  stage.Answer("getEmailInfo", R"({"status":1,"data":{"welcome":5}})");
  stage.Fetch();
  EXPECT_EQ(stage.paid(), 0);
  stage.Answer("getEmailInfo", R"({"status":1,"data":{"letter":5}})");
  stage.Fetch();
  EXPECT_EQ(stage.paid(), 1000);
}

TEST(Email, GoodsOfAnUnknownKindWaitForAnUpdate) {
  MailStage stage;
  stage.Answer("getEmailInfo", R"({"status":1,"data":{"m":{"goods":[{"goods_id":"1","goods_num":"40"},)"
                               R"({"goods_id":"12","goods_num":"5"}]}}})");
  stage.Fetch();
  EXPECT_FALSE(EmailManager::Check()) << "no badge for goods that can't be claimed yet";
  stage.ClaimFirst();
  // No claim is sent for a part of the goods: the 40 coins wait together with the unknown kind 12.
  EXPECT_EQ(stage.Play("expect not server got delEmailInfo"), "");
  EXPECT_EQ(stage.paid(), 0);
}

TEST(Email, EventTokensArePaidAsTheCoinsThatAreShownOnceTheSeasonIsOver) {
  for (const bool seasonRuns : {true, false}) {
    MailStage stage;
    SetSeason(Duration::Days(9), Duration::Days(seasonRuns ? 1 : -1));
    stage.Answer("getEmailInfo", R"({"status":1,"data":{"m":{"goods":[{"goods_id":"6","goods_num":"30"}]}}})");
    stage.Answer("delEmailInfo", R"({"status":1})");
    stage.Fetch();
    const int tokens = stage.player().amountOfDaibi();
    stage.ClaimFirst();
    EXPECT_EQ(stage.paid(), seasonRuns ? 0 : 30);
    EXPECT_EQ(stage.player().amountOfDaibi() - tokens, seasonRuns ? 30 : 0);
  }
}

TEST(Email, ThoseThatWereClaimedAreDeletedWithoutPayment) {
  MailStage stage;
  // The mark stands for a payment already made, so the deletion must not pay again.
  EmailManager::All().front().MarkClaimed();
  EmailManager::DeleteClaimed();
  stage.Frames(4);
  ASSERT_EQ(EmailManager::All().size(), 1u);
  EXPECT_EQ(EmailManager::All().front().id, "letter");
  EXPECT_EQ(stage.paid(), 0);
}

TEST(Email, ComesInThePlayersLanguage) {
  MailStage stage;
  for (const auto& [language, lid] : {std::pair("Chinese", 1), {"chinese_traditional", 2}, {"Japanese", 3}}) {
    Strings::SetLanguage(language);
    stage.Fetch();
    EXPECT_EQ(stage.Play(Format("expect server got getEmailInfo lid={0}", lid)), "");
  }
}

TEST(Recode, OnlyAnAcceptedCodeOpensThePopupAndClosingThatPaysOnce) {
  using enum RecodeResult;
  // In the first case 500 and 7 are coins, the amount x is skipped and goods 3 aren't coins, which
  // makes 507. An accepted code without goods still opens the popup, but data that isn't an array
  // counts as no result.
  const struct {
    ReplyText reply;
    RecodeResult result;
    int coins;
  } cases[] = {{R"({"status":200,"data":[{"goods_id":"1","goods_num":"500"},{"goods_id":"3","goods_num":"9"},
                    {"goods_id":"1","goods_num":"x"},{"goods_id":"1","goods_num":"7"}]})",
                Success, 507},
               {R"({"status":200,"data":[]})", Success, 0},
               {R"({"status":200,"data":{}})", None, 0},
               {R"({"status":200})", None, 0},
               {R"({"status":201,"data":[]})", OutTime, 0},
               {R"({"status":202,"data":[]})", Invalid, 0},
               {R"({"status":203,"data":[]})", HadUsed, 0},
               {R"({"status":500,"data":[]})", None, 0},
               {std::nullopt, None, 0}};
  for (const auto& [reply, result, coins] : cases) {
    SCOPED_TRACE(reply.value_or("none"));
    PlayerStage stage;
    const int before = stage.player().amountOfCoins();
    UIScreenController& screens = UIScreenController::Instance();
    RecodeManager::RecodeListener(reply);
    EXPECT_EQ(RecodeManager::result(), result);
    EXPECT_EQ(screens.IsPopupAlreadyQueued("RedeemPopup"), result == Success);
    // Receiving a code pays nothing yet. Closing the popup does, and the further call finds
    // nothing left to pay.
    EXPECT_EQ(stage.player().amountOfCoins(), before);
    screens.ClosePopup();
    EXPECT_EQ(stage.player().amountOfCoins(), before + coins);
    RecodeManager::GetRecodeGoods();
    EXPECT_EQ(stage.player().amountOfCoins(), before + coins);
  }
}

/// The server won't give these goods a second time.
TEST(Recode, ItsGoodsAreOnDiskAtOnceEvenInAMovingRun) {
  RunScreens run;
  preferences->Open();
  const int before = run.player().amountOfCoins();
  RecodeManager::RecodeListener(R"({"status":200,"data":[{"goods_id":"1","goods_num":"500"}]})");
  // One frame has to be enough, and the test itself closes no popup.
  run.Frame();
  const OnDisk found;
  EXPECT_EQ(found.player.amountOfCoins(), before + 500);
  // If the note of unpaid goods stayed on disk beside the coins, they could be paid twice.
  EXPECT_FALSE(found.preferences.Has("UnpaidRecodeGoods"));
}

}  // namespace
}  // namespace play
