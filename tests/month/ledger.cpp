#include "tests/month/ledger.h"

#include "engine/core/text.h"
#include "engine/device/preferences.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/month/game_session.h"

namespace play {

namespace {

std::optional<Currency> CurrencyNamed(const std::string& text) {
  const std::string name = ToLower(text);
  const auto has = [&](const char* word) { return name.find(word) != std::string::npos; };
  if (has("coin") || has("jinbi")) return Currency::Coins;
  if (has("key") || has("diamond") || has("gem")) return Currency::Keys;
  if (name == "token" || has("daily_token") || has("event_token") || has(" token")) return Currency::EventTokens;
  return {};
}

/// The currency of an amount, by the nearest picture or name of a currency.
std::optional<Currency> CurrencyOf(const Label& label) {
  const Object* ancestor = &label.object();
  for (int up = 0; up < 3; ++up, ancestor = ancestor->parent()) {
    for (const Sprite* sprite : ancestor->GetAllBelow<Sprite>())
      if (const auto pictured = CurrencyNamed(sprite->sprite)) return pictured;
    for (const Label* other : ancestor->GetAllBelow<Label>())
      if (const auto named = CurrencyNamed(other->shownText())) return named;
  }
  return {};
}

std::optional<int> NumberIn(const std::string& text) {
  std::size_t index = text.find_first_of("0123456789");
  if (index == std::string::npos) return {};
  std::int64_t number = 0;
  for (; index < text.size() && (std::isdigit(text[index]) || text[index] == ',') && number < 100'000'000; ++index)
    if (text[index] != ',') number = number * 10 + (text[index] - '0');
  return static_cast<int>(number);
}

bool IsOn(const Label& label, const std::string& page) {
  return label.object().Path().find("/" + page + "/") != std::string::npos;
}

bool IsBalance(const Label& label) {
  const std::string path = label.object().Path();
  return IsOn(label, "CoinboxQuick") || path.ends_with("/head/coins/amount") || path.ends_with("/head/keys/amount");
}

/// Whether the label shows how many tokens a runner still needs.
bool ShowsMissingTokens(const Label& label) { return label.object().Path().ends_with("/tokensAreFor"); }

bool CountsTheRun(const Label& label) {
  const std::string path = label.object().Path();
  return IsOn(label, "GameoverUI") && (path.ends_with("/coins/amount") || path.ends_with("/keys/amount"));
}

bool IsPrice(const Label& label, Currency currency) {
  return label.GetAbove<PriceTag>() || (currency == Currency::EventTokens && IsOn(label, "SeasonOverTip"));
}

/// A chest shows each prize twice. Only its summary counts.
bool ShowsWonAmount(const Label& label) {
  return CountsTheRun(label) || IsOn(label, "Box_Open/finishPanel") || IsOn(label, "GetFreeRewardPopup") ||
         IsOn(label, "CelebrationPopup");
}

std::set<int> Shifted(const std::set<int>& sums, int by) {
  std::set<int> shifted;
  for (const int sum : sums) shifted.insert(sum + by);
  return shifted;
}

/// True even if a popup covers the run.
bool IsInRun() { return UIScreenController::Instance().GetTopScreenName() == "IngameUI"; }

/// What runs have brought besides coins: the best score, and the sum for the scoring challenge.
std::string ScoresNow() {
  return Format("{0}/{1}", PlayerInfo::Instance().highestScore(), PlayerInfo::MyScoringChallengeScore());
}

bool RunIsMoving() {
  const Game* game = Game::Instance();
  return IsInRun() && game && !game->isPaused() && !game->isDead;
}

std::string TextOf(const Ledger::Purse& purse) { return Format("{0}/{1}/{2}", {purse[0], purse[1], purse[2]}); }

}  // namespace

Ledger::Purse Ledger::PurseNow() {
  const PlayerInfo& player = PlayerInfo::Instance();
  return {player.amountOfCoins() + player.unclaimedCoins(), player.amountOfKeys(), player.amountOfDaibi()};
}

Ledger::Ledger(GameSession& session)
    : session_(session),
      runs_(TutorialController::RunnersPlayTimes()),
      points_(PlayerInfo::MyScoringChallengeScore()),
      purse_(PurseNow()) {
  const std::vector<std::string> left = Split(session.diary.Last("purse"), ' ');
  if (!session.diary.Last("purse").empty() && std::ranges::count(left, TextOf(purse_)) == 0)
    session.ReportFault(Format("the purse was left with {0} and is found with {1}", left.front(), TextOf(purse_)));
  if (const std::string scores = session.diary.Last("scores"); !scores.empty() && scores != ScoresNow())
    session.ReportFault(Format("the scores were left with {0} and are found with {1}", scores, ScoresNow()));
  session.frameEnd.Add(this, &Ledger::CheckFrame);
  session.willTouch.Add(this, &Ledger::ReadScreen);
  session.ending.Add(this, &Ledger::Close);
}

/// Notices each run in the cities that has ended, and checks that its score counts. The game numbers these runs for its
/// reports.
void Ledger::CountRuns() {
  const int before = std::exchange(points_, PlayerInfo::MyScoringChallengeScore());
  if (std::exchange(runs_, TutorialController::RunnersPlayTimes()) == TutorialController::RunnersPlayTimes()) return;
  const int score = GameStats::Instance().score();
  const bool counts = ScoringChallengeData::ActivityLeft() >= 0 && !preferences->Has("WaitingScoringScore");
  session_.diary.Note("score", Format(counts ? "{0} for the challenge" : "{0}", score));
  if (PlayerInfo::Instance().highestScore() < score)
    session_.ReportFault(Format("{0} points didn't become the best score", score));
  if (counts && points_ - before < score)
    session_.ReportFault(Format("{0} points don't count for the challenge", score));
}

void Ledger::CheckFrame() {
  CountRuns();
  const Purse now = PurseNow();
  for (std::size_t i = 0; i < now.size(); ++i)
    if (const int change = now[i] - purse_[i]; change != 0) {
      session_.diary.Note("paid", Format("{0} {1} {2}", change, ToString(currencies[i]), session_.Front()));
      accounts_[currencies[i]].changes.push_back(change);
    }
  purse_ = now;
  if (!IsInRun()) atHalts_.clear();
  if (!RunIsMoving()) atHalts_.insert(purse_);
  if (session_.IsRunning()) return won_.clear();
  std::erase_if(won_,
                [](const auto& each) { return !each.first->object().ActiveInScene() && !CountsTheRun(*each.first); });
}

/// An amount has to explain a whole change. A price may also explain a part of one, because a chest takes its price and
/// gives its prizes in the same frame.
void Ledger::Account::Explain() {
  for (const int change : std::exchange(changes, {})) {
    std::set<int> sums = Shifted(unexplained, change);
    for (const int amount : offered)
      if (amount == change || amount < 0) sums.merge(Shifted(unexplained, change - amount));
    if (const auto taken = offered.find(change); taken != offered.end()) offered.erase(taken);
    unexplained = sums;
  }
}

void Ledger::ReadScreen() {
  const std::string page = session_.Front();
  std::map<Currency, Amounts> amounts = ReadAmounts(page);
  for (const Currency currency : currencies) {
    Account& account = accounts_[currency];
    if (page == touchedPage_)  // a box doesn't show its goods before it is open
      for (const int amount : amounts[currency])
        if (!account.offered.contains(amount)) account.offered.insert(amount);
    account.Explain();
    account.offered = amounts[currency];
  }
  touchedPage_ = page;
  if (page == "FrontUI") Balance();
}

/// Returns the amounts that the page offers, and its prices. Amounts that are shown as won are booked at once.
std::map<Currency, Ledger::Amounts> Ledger::ReadAmounts(const std::string& page) {
  std::map<Currency, Amounts> amounts, singles;
  for (const Label* label : UIScreenController::Instance().GetAllBelow<Label>()) {
    const std::optional<int> count = NumberIn(label->shownText());
    const std::optional<Currency> currency = count && IsOn(*label, page) ? CurrencyOf(*label) : std::nullopt;
    if (!currency || IsBalance(*label) || ShowsMissingTokens(*label)) continue;
    Amounts& offered = amounts[*currency];
    if (IsPrice(*label, *currency)) {
      offered.insert(-*count);
    } else if (ShowsWonAmount(*label)) {
      BookWon(*currency, *label, *count);
    } else if (page != "GameoverUI" && page != "Box_Open") {
      // Some payments are the sum of two amounts: the prize for the rank comes with the uncollected rewards, and a
      // tier's coins come with its tokens if these have become coins.
      if (page == "DailyTaskPopup")
        for (const int other : IsOn(*label, "XX_Rank_rewad") ? Amounts(offered) : singles[*currency])
          if (!offered.contains(other + *count)) offered.insert(other + *count);
      offered.insert(*count);
      singles[*currency].insert(*count);
    }
  }
  return amounts;
}

void Ledger::BookWon(Currency currency, const Label& label, int count) {
  const int before = std::exchange(won_[&label], count);
  if (count == before) return;
  const bool grows = CountsTheRun(label) || IsOn(label, "Box_Open");  // the amount counts up, or is doubled
  const int more = grows ? count - before : count;
  session_.diary.Note("shown", Format("{0} {1} {2}", more, ToString(currency), label.object().Path()));
  accounts_[currency].unexplained = Shifted(accounts_[currency].unexplained, -more);
}

void Ledger::Balance() {
  for (auto& [currency, account] : accounts_) {
    const int smallest = *std::ranges::min_element(account.unexplained, {}, [](int sum) { return std::abs(sum); });
    if (smallest != 0)
      session_.ReportFault(Format("the player has {0} {1} {2} than the screen has shown", std::abs(smallest),
                                  ToString(currency), smallest > 0 ? "more" : "fewer"));
    account.unexplained = {0};
  }
}

/// A kill may lose what the current run has picked up so far, but nothing else.
void Ledger::Close(bool killed) {
  session_.diary.Note("scores", ScoresNow());
  purse_ = PurseNow();
  std::string possible = TextOf(purse_);
  if (killed && IsInRun())
    for (const Purse& earlier : atHalts_) possible += " " + TextOf(earlier);
  session_.diary.Note("purse", possible);
}

}  // namespace play
