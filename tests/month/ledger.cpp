#include "tests/month/ledger.h"

#include <set>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/month/sitting.h"

namespace play {

namespace {

constexpr double patience = 20;  // seconds between a payment and its amount on the screen; more until he is home

std::optional<Currency> CurrencyNamed(const std::string& text) {
  const std::string name = Lower(text);
  const auto has = [&](const char* word) { return name.find(word) != std::string::npos; };
  if (has("coin") || has("jinbi")) return Currency::Coins;
  if (has("key") || has("diamond") || has("gem")) return Currency::Keys;
  if (name == "token" || has("daily_token") || has("event_token") || has(" token")) return Currency::EventTokens;
  return {};
}

/// By the nearest picture or name of one.
std::optional<Currency> CurrencyOf(const Label& label) {
  const Object* around = &label.object();
  for (int up = 0; up < 3; ++up, around = around->parent()) {
    for (const Sprite* sprite : around->GetAllBelow<Sprite>())
      if (const auto pictured = CurrencyNamed(sprite->sprite)) return pictured;
    for (const Label* other : around->GetAllBelow<Label>())
      if (const auto named = CurrencyNamed(other->shownText())) return named;
  }
  return {};
}

std::optional<int> NumberIn(const std::string& text) {
  std::size_t at = text.find_first_of("0123456789");
  if (at == std::string::npos) return {};
  std::int64_t number = 0;
  for (; at < text.size() && (std::isdigit(text[at]) || text[at] == ',') && number < 100'000'000; ++at)
    if (text[at] != ',') number = number * 10 + (text[at] - '0');
  return static_cast<int>(number);
}

bool IsBalance(const Label& label) {
  const std::string path = label.object().Path();
  return path.find("/CoinboxQuick/") != std::string::npos || path.ends_with("/head/coins/amount") ||
         path.ends_with("/head/keys/amount");
}

bool TellsWhatWasWon(const Label& label) {
  const std::string path = label.object().Path();
  const auto isOn = [&](const char* page) { return path.find(page) != std::string::npos; };
  return std::ranges::any_of(
      std::array{"/GetFreeRewardPopup/", "/Box_Open/", "/CelebrationPopup/", "/GameoverUI/", "/XX_Rank_rewad/"}, isOn);
}

std::string TextOf(const Ledger::Purse& purse) { return Format("{0}/{1}/{2}", {purse[0], purse[1], purse[2]}); }

}  // namespace

Ledger::Purse Ledger::PurseNow() {
  const PlayerInfo& player = PlayerInfo::Instance();
  return {player.amountOfCoins() + player.unclaimedCoins(), player.amountOfKeys(), player.amountOfDaibi()};
}

Ledger::Ledger(Sitting& sitting) : sitting_(sitting), purse_(PurseNow()), beforeRun_(purse_) {
  const std::vector<std::string> left = Split(sitting.diary.Last("purse"), ' ');
  if (!sitting.diary.Last("purse").empty() && std::ranges::count(left, TextOf(purse_)) == 0)
    sitting.Fault(Format("the purse was left with {0} and is found with {1}", left.front(), TextOf(purse_)));
  sitting.frameOver.Add(this, &Ledger::Watch);
  sitting.willTouch.Add(this, [this] { ReadScreen(true); });
  sitting.ending.Add(this, &Ledger::Close);
}

void Ledger::Watch() {
  const Purse now = PurseNow();
  for (std::size_t i = 0; i < now.size(); ++i)
    if (now[i] != purse_[i]) Note({currencies[i], now[i] - purse_[i], sitting_.Front(), clock.realTime});
  purse_ = now;
  if (!sitting_.IsRunning()) beforeRun_ = purse_;
  if (open_.empty() || sitting_.IsRunning() || clock.frameCount % 5 != 0) return;

  ReadScreen(false);
  std::erase_if(open_, [&](const Change& change) { return IsShown(change); });
  if (open_.empty() || sitting_.Front() != "FrontUI" || clock.realTime < open_.front().at + patience) return;
  const Change change = open_.front();
  open_.erase(open_.begin());
  sitting_.Fault(Format("{0} {1} in {2} were never shown", change.count, Text(change.currency), change.where));
}

void Ledger::Note(const Change& change) {
  sitting_.diary.Note("paid", Format("{0} {1} {2}", change.count, Text(change.currency), change.where));
  for (Change& earlier : open_)  // the result shows all keys of a run together
    if (sitting_.IsRunning() && earlier.where == change.where && earlier.currency == change.currency) {
      earlier.count += change.count;
      return;
    }
  open_.push_back(change);
}

void Ledger::ReadScreen(bool isTouching) {
  if (sitting_.Front().empty()) return;
  std::erase_if(amounts_, [](const Amount& amount) { return amount.seenAt < clock.realTime - patience; });
  for (const Label* label : UIScreenController::Instance().GetAllBelow<Label>()) {
    const std::optional<int> count = NumberIn(label->shownText());
    const std::optional<Currency> currency = count ? CurrencyOf(*label) : std::nullopt;
    if (!currency || IsBalance(*label)) continue;
    Reading& reading = readings_[label];
    if (reading.count != *count) reading = {*count, clock.realTime};
    if (!isTouching && clock.realTime < reading.since + 0.2) continue;  // it may be counting up
    std::erase_if(amounts_, [&](const Amount& amount) { return amount.label == label && amount.count == *count; });
    const bool isPrice = label->GetAbove<PriceTag>() != nullptr;
    amounts_.push_back({*currency, *count, label, isPrice, TellsWhatWasWon(*label), clock.realTime});
  }
}

bool Ledger::IsShown(const Change& change) const {
  std::set<int> won{0}, prices{0};
  for (const Amount& amount : amounts_) {
    if (amount.currency != change.currency) continue;
    if (amount.count == std::abs(change.count)) return true;
    if (amount.isPrice && amount.seenAt < change.at) prices.insert(amount.count);
    if (amount.isWon && amount.seenAt >= change.at - 0.2)
      for (const int sum : std::set(won)) won.insert(sum + amount.count);
  }
  // A chest is paid for and pays in one frame.
  return std::ranges::any_of(prices, [&](int price) { return won.contains(change.count + price); });
}

/// A kill may take with it what a run has picked up so far, and nothing else.
void Ledger::Close(bool killed) {
  purse_ = PurseNow();
  sitting_.diary.Note("purse", TextOf(purse_) + (killed && sitting_.IsRunning() ? " " + TextOf(beforeRun_) : ""));
}

}  // namespace play
