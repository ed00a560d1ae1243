#include "game/social/mail/email_manager.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/delay.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/strings.h"
#include "game/modes/tiers/unclaimed_rewards.h"
#include "game/net/second_manager.h"
#include "game/platform/orvel_app.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/preference_list.h"
#include "game/profile/save_together.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/social/mail/email.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

using Emails = std::vector<Email>;

struct MailList {
  bool multi;
  EmailState state = EmailState::None;
  Emails mails = {};

  EmailState successState() const { return multi ? EmailState::MultiSuccess : EmailState::Success; }
};

struct Mailbox {
  MailList personal{false}, multi{true};
  int language = 4;  // the server's number for the language
  Emails deleting;   // the mails whose claims wait for a reply

  MailList& List(bool ofMulti) { return ofMulti ? multi : personal; }
};
Global<Mailbox> mailbox;

constexpr PreferenceList<Email> openClaims{"OpenEmailClaims"};  // sent, but neither paid nor refused

bool Contains(const Emails& mails, const Email& mail) {
  return std::ranges::any_of(mails, [&](const Email& each) { return each.SameAs(mail); });
}
void Remove(Emails& mails, const Email& mail) {
  std::erase_if(mails, [&](const Email& each) { return each.SameAs(mail); });
}

int LanguageNumber() {
  constexpr std::pair<std::string_view, int> numbers[] = {{"chinese", 1}, {"chinese_traditional", 2}, {"japanese", 3}};
  for (const auto& [name, number] : numbers)
    if (EqualIgnoringCase(name, Strings::Language())) return number;
  return 4;
}

/// Nullopt if the reply says neither yes nor no.
std::optional<bool> Succeeded(std::string_view path, const ReplyText& text, const Json& reply) {
  const Json* status = Member(reply, "status");
  if (status && status->is_number_integer()) return *status == 1;
  if (text) LogMissing(path, "whole number", "status");
  return std::nullopt;
}

// ---- paying

void CloseClaim(const Email& claim) {
  Emails claims = openClaims();
  Remove(claims, claim);
  openClaims.Set(claims);
}

/// Whether the popup in front shows this mail.
bool IsOpen(const Email& mail) {
  constexpr std::string_view popup = "Email_information_Popup";
  const UIScreenController& screens = UIScreenController::Instance();
  return screens.GetCurrentPopupName() == popup && screens.GetScreenFromCache(popup)->Arguments<Email>().SameAs(mail);
}

/// Pays at once if the mail is open. Otherwise the menu pays the goods later, and shows them. Experience is always
/// paid at once.
void Pay(const Email& claim) {
  CloseClaim(claim);
  if (claim.claimed()) return;
  claim.MarkClaimed();
  const bool isOpen = IsOpen(claim);
  TierRewards later;
  for (const Good& good : claim.goods) {
    const std::optional<RewardType> kind = Email::GetRewardType(good);
    const std::optional<int> amount = good.amount();
    if (!kind || !amount) continue;
    if (kind == RewardType::seb) PlayerInfo::Instance().AddExp(*amount);
    else if (isOpen) FreeRewardManager::PayReward(*kind, *amount, "email");
    else later.push_back({*kind, *amount});
  }
  if (!later.empty()) UnclaimedRewards::Add(later);
  if (UIScreenController::Instance().IsMenuClear()) UnclaimedRewards::PayOut();
  SaveTogether();
}

void Deliver(const Email& mail) {
  Pay(mail);
  (*EmailManager::onClaimAnswered)(mail, true);
}

/// Pays the open claims whose mails are no longer listed. If a mail is still listed, its claim stays open, because the
/// list may be an old one.
void SettleOpenClaims(const MailList& list, const Json& sent) {
  for (const Email& claim : openClaims()) {
    if (claim.multi != list.multi || EmailManager::IsDeleting(claim)) continue;
    // A mail with this id that can't be read may be the claimed one.
    if (const Json* mail = Member(sent, claim.id); mail && !mail->is_object()) continue;
    if (!Contains(list.mails, claim)) Deliver(claim);
  }
}

// ---- the lists

void HandleList(MailList& list, const ReplyText& text) {
  LogInfo((list.multi ? "MultiEmail:" : "Email:") + text.value_or(""));
  if (list.state == list.successState()) return;  // the late reply to a request that was repeated
  list.state = EmailState::Invalid;
  const Json reply = JsonOrNull(text.value_or(""));
  const std::string_view path = list.multi ? "/api/Email/getMultiEmailInfo" : "/api/Email/getEmailInfo";
  if (Succeeded(path, text, reply) != true) return;
  const Json* sent = Member(reply, "data");
  try {
    list.mails = Email::ReadAll(RequiredMember(reply, "data"), list.multi);
  } catch (const JsonError& error) {
    return LogUnusable(path, error.what());
  }
  list.state = list.successState();
  SettleOpenClaims(list, *sent);
  (*EmailManager::onChanged)();
}

void Fetch(MailList& list) {
  if (!SecondManager::Instance().hasInited() || list.state == list.successState()) return;
  list.state = EmailState::Ing;
  const auto send = list.multi ? OrvelApp::MultiEmail : OrvelApp::Email;
  send(mailbox->language, [multi = list.multi](const ReplyText& text) { HandleList(mailbox->List(multi), text); });
}

void FetchAgain(MailList& list) {
  if (list.state != list.successState()) return;  // it is still being requested
  list.state = EmailState::None;
  Fetch(list);
}

/// Fetches the new day's mails, as after a start.
const Subscription newDay(NewDay::utc, [] {
  for (const bool multi : {false, true}) FetchAgain(mailbox->List(multi));
});

void RemoveFromList(const Email& mail) {
  Remove(mailbox->List(mail.multi).mails, mail);
  (*EmailManager::onChanged)();
}

// ---- deleting

void Delete(const Email& mail, std::function<void(std::optional<bool> deleted)> answered) {
  const auto send = mail.multi ? OrvelApp::DeleteMultiEmail : OrvelApp::DeleteEmail;
  const std::string_view path = mail.multi ? "/api/Email/delMultiEmailInfo" : "/api/Email/delEmailInfo";
  send(mail.id, [path, answered = std::move(answered)](const ReplyText& text) {
    LogInfo("删除邮件:" + text.value_or(""));
    answered(Succeeded(path, text, JsonOrNull(text.value_or(""))));
  });
}

/// The server also refuses to delete a mail that is already deleted. So a refusal ends the claim only on the first try.
/// A new list shows whether the mail still exists.
void HandleDeleteReply(const Email& mail, bool firstTry, std::optional<bool> deleted) {
  constexpr float noticeSeconds = 3;  // long enough to read the notice that the claim has failed
  Remove(mailbox->deleting, mail);
  if (deleted == true) {
    RemoveFromList(mail);
    return Deliver(mail);
  }
  if (deleted == false && firstTry) CloseClaim(mail);
  DelayInvoke::delayDo([multi = mail.multi] { FetchAgain(mailbox->List(multi)); }, noticeSeconds);
  (*EmailManager::onClaimAnswered)(mail, false);
}

}  // namespace

void EmailManager::Init() {
  mailbox->personal = {false};
  mailbox->multi = {true};
  mailbox->language = LanguageNumber();
}

void EmailManager::Request() { Fetch(mailbox->personal); }
void EmailManager::MultiRequest() { Fetch(mailbox->multi); }
EmailState EmailManager::emailResult() { return mailbox->personal.state; }
EmailState EmailManager::multiEmailResult() { return mailbox->multi.state; }

const std::vector<Email>& EmailManager::emails() { return mailbox->personal.mails; }

std::vector<Email> EmailManager::All() {
  Emails all = emails();
  all.insert(all.end(), mailbox->multi.mails.begin(), mailbox->multi.mails.end());
  return all;
}

bool EmailManager::Check() {
  const auto waits = [](const Email& mail) { return !(mail.multi && mail.goods.empty()) && mail.CanBeClaimed(); };
  return std::ranges::any_of(emails(), waits) || std::ranges::any_of(mailbox->multi.mails, waits);
}

void EmailManager::Claim(const Email& mail) {
  if (!mail.CanBeClaimed() || IsDeleting(mail)) return;
  mailbox->deleting.push_back(mail);
  const bool firstTry = !Contains(openClaims(), mail);
  if (firstTry) openClaims.Add({mail});
  SaveTogether([=] { Delete(mail, [=](std::optional<bool> deleted) { HandleDeleteReply(mail, firstTry, deleted); }); });
}

bool EmailManager::IsDeleting(const Email& mail) { return Contains(mailbox->deleting, mail); }

void EmailManager::DeleteClaimed() {
  for (const Email& mail : All())
    if (mail.claimed()) Delete(mail, [mail](std::optional<bool>) { RemoveFromList(mail); });
}

}  // namespace play
