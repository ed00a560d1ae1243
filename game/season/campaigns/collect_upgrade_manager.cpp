/*
 * Turns the server's campaign list into packs, decides which of them are live, and keeps the token
 * count of each collection in the preferences. A reply, stored or fresh, goes through Analysis,
 * which replaces the packs, updates the recorded device time and then starts new campaigns. At the
 * start of a run, Restart copies the live collection, and PerformSelection uses that copy for each
 * spot on the track. FlyStart leaves the position and the collection of a taken token for the
 * HUD's counter.
 */
#include "game/season/campaigns/collect_upgrade_manager.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/content/json.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/draw/camera.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/tiers/unclaimed_rewards.h"
#include "game/net/score_rank_request.h"
#include "game/net/serve_time_update.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/season/campaigns/collect_upgrade.h"
#include "game/season/campaigns/exchange.h"
#include "game/shop/packs/value_role.h"

namespace play {

namespace {

using Pack = CollectUpgradeManager::Pack;
using Collect = CollectUpgradeManager::Collect;

// The full text of the last usable server reply, which the constructor reads again at the next
// start.
constexpr Preference lastReply{"010", ""};
constexpr Preference recordedTime{"Collect_LocalDateTime", ""};
// Title and end together identify the collection whose tokens are being counted. BeginNewCampaigns
// compares both with the live collection.
constexpr Preference lastCollectTitle{"015_Title", ""}, lastCollectEnd{"015_End", ""};
constexpr Preference lastValueRoleEnd{"BlackFive_End", ""};

// clang-format off
constexpr Collect collects[] = {
    {"007", &CollectUpgrade::Bracelet, LanguageKey::UI_POPUP_ACTIVITE_COLLECTION_BRACELET, CharacterType::weaver, HelmType::dragonfly,
     "small_icon_Bracelet", "icon_Bracelet", "ticket_teal", "titleTeal", "collect_role_bg01"},
    {"008", &CollectUpgrade::Headset, LanguageKey::UI_POPUP_ACTIVITE_COLLECTION_HEADSET, CharacterType::drummer, HelmType::guitar,
     "small_icon_Headset", "icon_Headset", "ticket_plum", "title", "collect_role_bg02"},
    {"009", &CollectUpgrade::Lollipop, LanguageKey::UI_POPUP_ACTIVITE_COLLECTION_LOLLIPOP, CharacterType::toymaker, HelmType::waffle,
     "small_icon_Lollipop", "icon_Lollipop", "ticket_coral", "titleCoral", "collect_role_bg03"},
};
// clang-format on

Global<CollectUpgradeManager> collectUpgradeManager;
Global<DateTime> lastLocalTime;  // the latest time that the device's clock showed when an earlier reply was read

/// Campaigns are live only after this time, so that nobody can reopen an old one by setting the clock back. If the
/// clock was ahead when the time was recorded, the server's time corrects it.
DateTime LatestDeviceTime() {
  const ServeTimeUpdate& server = ServeTimeUpdate::Instance();
  // The recorded time is only ever moved back here. If it says 15:00 and the server says 12:00, it
  // becomes 12:00, and campaigns can be live again as soon as the device's clock is past that.
  if (server.ServerTimeValid() && *lastLocalTime > server.Now()) {
    *lastLocalTime = server.Now();
    recordedTime.Set(ToString(server.Now()));
  }
  return *lastLocalTime;
}

// The result points into the range itself, so the range has to outlive it. For `packs` that means
// until the next usable reply.
template <class Range, class Test> auto FirstOrNull(const Range& range, Test test) -> decltype(&*std::begin(range)) {
  const auto found = std::ranges::find_if(range, test);
  return found == std::end(range) ? nullptr : &*found;
}

// ---- the reply; each of these functions throws if a value has the wrong type

[[noreturn]] void ThrowWrongType(std::string_view name, std::string_view needed) {
  throw JsonError(Format("\"{0}\" has to be {1}", name, needed));
}

// A missing member gives an empty text; only a member of another type throws.
std::string TextAt(const Json& object, std::string_view name) {
  const Json* text = Member(object, name);
  if (text && !text->is_string()) ThrowWrongType(name, "a text");
  return text ? String(*text) : "";
}

// The reply carries whole numbers as texts: "12" gives 12, and a missing or empty text gives 0.
int DigitsAt(const Json& object, std::string_view name) {
  const std::string digits = TextAt(object, name);
  if (digits.empty()) return 0;
  const std::optional<int> number = ParseInt(digits);
  if (!number) ThrowWrongType(name, "a text of digits");
  return *number;
}

// A missing time gives the default DateTime, which Pack::Check takes as "no start". Milliseconds
// are turned into seconds after the Unix epoch, so 86400000 is exactly one day after it.
DateTime TimeAt(const Json& object, std::string_view name) {
  const Json* milliseconds = Member(object, name);
  if (!milliseconds) return {};
  const Json number = JsonOrNull(TextOf(*milliseconds));
  if (!number.is_number()) ThrowWrongType(name, "a number of milliseconds");
  return DateTime::FromUnixSeconds(0) + Duration::Seconds(Number(number) / 1000);
}

const Json& RequireObject(const Json& value) {
  return value.is_object() ? value : throw JsonError("An object is missing");
}

Pack ReadPack(const Json& campaign) {
  Pack pack{.title = TextAt(campaign, "title"),
            .startPackTime = TimeAt(campaign, "start_time"),
            .endPackTime = TimeAt(campaign, "end_time"),
            .cgId = DigitsAt(campaign, "cgid"),
            .version = TextAt(campaign, "position")};
  // Without a list of goods the pack is still valid and its goods stay empty. The braces evaluate
  // their values from left to right, so RequireObject checks the good before the other two members
  // are read.
  if (const Json* goods = Member(campaign, "goods"); goods && goods->is_array())
    for (const Json& good : *goods)
      pack.goods.push_back(
          {DigitsAt(RequireObject(good), "goods_type"), DigitsAt(good, "goods_id"), DigitsAt(good, "goods_num")});
  return pack;
}

/// All campaigns of the reply, or nullopt if any part of it is unusable.
std::optional<std::vector<Pack>> ReadPacks(const std::string& text) {
  try {
    const Json reply = ParseJson(text);
    const Json* list = Member(reply, "data");
    // Status 0 gives nullopt without a log entry. An empty list, in contrast, is a valid answer,
    // and it clears the packs.
    if (Int(RequiredMember(reply, "status")) == 0) return {};
    if (!list || !list->is_array()) throw JsonError("there is no list \"data\"");
    std::vector<Pack> packs;
    // One unusable campaign throws and so discards the whole reply; the packs from before then
    // stay in use.
    for (const Json& campaign : *list) packs.push_back(ReadPack(RequireObject(campaign)));
    return packs;
  } catch (const std::exception& error) {
    LogUnusable(NetworkConnect::Path(RequestCommand::GetCampaignInfo), error.what());
    return {};
  }
}

}  // namespace

CollectUpgradeManager& CollectUpgradeManager::Instance() { return *collectUpgradeManager; }
// Reads the stored reply, so campaigns are known before the server answers. It passes false, so
// the stored text does not count as today's answer and a request is still sent.
CollectUpgradeManager::CollectUpgradeManager() { Analysis(lastReply(), false); }

// ---- campaigns

void CollectUpgradeManager::RequestCampaignInfo() {
  BeginNewCampaigns();
  // Only a usable answer sets `answeredOn_`. After a failed request the day still differs, and the
  // next call made at least 30 seconds later tries again.
  if (answeredOn_ == clock.utc().midnight() || clock.gameTime < nextRequestTime_) return;
  constexpr double secondsBetweenRequests = 30;
  // Set before the request goes out, so that calls made while it is still unanswered do not send
  // another.
  nextRequestTime_ = clock.gameTime + secondsBetweenRequests;
  ScoreRankRequest::RequestGetCampaignInfo([](const ReplyText& reply) { Instance().Analysis(reply, true); });
}

bool CollectUpgradeManager::Analysis(const std::optional<std::string>& data, bool server) {
  if (!data || data->empty()) return false;
  LogInfo("Campaigns " + *data);
  std::optional<std::vector<Pack>> listed = ReadPacks(*data);
  if (!listed) return false;
  // Replaced only once the whole reply has been read. Pointers to the old packs are invalid from
  // here on.
  packs = std::move(*listed);
  if (server) {
    lastReply.Set(*data);
    answeredOn_ = clock.utc().midnight();
  }
  // Has to come before BeginNewCampaigns, because Pack::Check compares the clock with the time
  // that is loaded here.
  RecordDeviceTime();
  BeginNewCampaigns();
  return true;
}

void CollectUpgradeManager::RecordDeviceTime() {
  // Loads the earlier time first and stores the current one afterwards, so the comparison is with
  // an earlier reading. With 10:00 recorded and 12:00 now, 10:00 is compared and 12:00 is stored.
  // If the clock then shows 9:00 at the next reading, 12:00 is loaded and kept, and nothing is
  // live until the clock passes it or the server's time corrects it. Without a record, the time
  // one day ago is used.
  const std::optional<DateTime> recorded = ParseDateTime(recordedTime.Or(ToString(clock.utc() - Duration::Days(1))));
  if (recorded) *lastLocalTime = *recorded;
  if (clock.utc() > recorded.value_or(DateTime())) recordedTime.Set(ToString(clock.utc()));
}

/// A campaign is new if its end has changed or, for a collection, its title. Tokens that are left from the last
/// collection become coins. A campaign that a reply lists in advance goes live without another reply, so the menu and
/// each run call this, too. Otherwise the next start would clear the tokens that were collected until then.
void CollectUpgradeManager::BeginNewCampaigns() const {
  const Pack* collection = GetActiveRolePack();
  if (collection &&
      (collection->title != lastCollectTitle() || ToString(collection->endPackTime) != lastCollectEnd())) {
    // The coins are worked out before the count is cleared. For example, 47 tokens bring 1200
    // coins, and the 7 that do not fill a group of 10 are dropped.
    if (const int coins = Exchange::InCoins(GetTokens(lastCollectTitle())); coins > 0)
      UnclaimedRewards::Add({{RewardType::coins, coins}});
    SetTokens(lastCollectTitle(), 0);
    // The new collection starts from 0 as well, even if a count was left under its title.
    SetTokens(collection->title, 0);
    // Storing title and end makes further calls do nothing until another collection, or the same
    // one with another end, goes live.
    lastCollectTitle.Set(collection->title);
    lastCollectEnd.Set(ToString(collection->endPackTime));
    AutoShowCollect.Set(1);
  }
  // The same test by end time for this campaign: a new end resets the stored index once.
  if (const Pack* roles = GetLivePack(blackTitle); roles && ToString(roles->endPackTime) != lastValueRoleEnd()) {
    ValueRole::BlackFiveIndex.Set(-1);
    lastValueRoleEnd.Set(ToString(roles->endPackTime));
  }
}

bool Pack::Check() const {
  const DateTime now = clock.utc();
  // Both limits are exclusive, and a pack without a start time is never live. The clock also has
  // to be later than the recorded time.
  return LatestDeviceTime() < now && startPackTime != DateTime() && startPackTime < now && now < endPackTime;
}

// Negative once the campaign has ended, so callers compare it with an empty Duration before they
// show it.
Duration Pack::timeLeft() const { return endPackTime - clock.utc(); }

const Pack* CollectUpgradeManager::GetPack(std::string_view title) const {
  return FirstOrNull(packs, [&](const Pack& pack) { return pack.title == title; });
}
const Pack* CollectUpgradeManager::GetLivePack(std::string_view title) const {
  const Pack* pack = GetPack(title);
  return pack && pack->Check() ? pack : nullptr;
}
const Pack* CollectUpgradeManager::GetRolePack() const {
  return FirstOrNull(packs, [](const Pack& pack) { return IsRole(pack.title); });
}
// Tests title and time together, so an ended collection at the front of the list does not hide a
// live one behind it.
const Pack* CollectUpgradeManager::GetActiveRolePack() const {
  return FirstOrNull(packs, [](const Pack& pack) { return IsRole(pack.title) && pack.Check(); });
}
const Pack* CollectUpgradeManager::GetShownRolePack() const {
  const Pack* live = GetActiveRolePack();
  return live ? live : GetRolePack();
}

// ---- collections

std::span<const Collect> CollectUpgradeManager::campaignInfoList() { return collects; }

const Collect* CollectUpgradeManager::GetCollect(std::string_view title) {
  return FirstOrNull(collects, [&](const Collect& collect) { return collect.title == title; });
}
const Collect* CollectUpgradeManager::GetRoleCollect(CharacterType type) {
  return FirstOrNull(collects, [&](const Collect& collect) { return collect.characterType == type; });
}
const Collect* CollectUpgradeManager::GetHelmCollect(HelmType type) {
  return FirstOrNull(collects, [&](const Collect& collect) { return collect.helmetType == type; });
}

/// The number is stored under the collection's code.
int CollectUpgradeManager::GetTokens(std::string_view title) { return IsRole(title) ? Preference<int>(title)() : 0; }

// The title is itself the key of the preference. Titles outside the table are ignored, so that
// they cannot overwrite a preference kept under a similar code, such as the stored reply.
void CollectUpgradeManager::SetTokens(std::string_view title, int tokens) {
  if (IsRole(title)) Preference<int>(title).Set(tokens);
}

void CollectUpgradeManager::AddToActiveRolePack(int tokens) const {
  if (const Pack* live = GetActiveRolePack()) AddTokens(live->title, tokens);
}

// ---- the run

void CollectUpgradeManager::Restart() {
  // Leftover tokens have to be exchanged and cleared before the run adds new ones; otherwise those
  // would be cleared with them.
  BeginNewCampaigns();
  const Pack* live = GetActiveRolePack();
  // A copy and not a pointer, because a reply during the run may replace the packs.
  rolePack = live ? std::optional(*live) : std::nullopt;
}

// At most one of a spot's three tokens is passed on, and the others are switched off. In a run for
// "008", Headset goes into the list while Bracelet and Lollipop are hidden. Without a collection,
// or before the tutorial step is reached, all three are hidden. Each spot needs all three
// references, as each one is used.
void CollectUpgradeManager::PerformSelection(CollectUpgrade& spot, std::vector<Object*>& objectsToVisit) const {
  const bool hasTokens = rolePack && PlayerInfo::Instance().tutorialStep() >= TutorialStep::FirstTaskComplete;
  for (const Collect& collect : collects) {
    Object& token = *(spot.*collect.token);
    if (hasTokens && collect.title == rolePack->title) objectsToVisit.push_back(&token);
    else token.SetActive(false);
  }
}

void CollectUpgradeManager::FlyStart(const Object& token, const Collect* collection) {
  // Without a main camera the position of the previous flight stays, but the collection is still
  // updated.
  if (const Camera* camera = Camera::Main()) flyStart = glm::vec2(camera->ToScreen(token.position()));
  flying = collection;
}

}  // namespace play
