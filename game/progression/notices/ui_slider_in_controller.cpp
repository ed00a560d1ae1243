/*
 * Queues notices and slides them in one at a time, beside a separate queue of one-line messages.
 * Handlers pass a type and a text to QueueSlideIn, which puts answers before news and starts
 * SlideQueueIn. That routine takes the front notice, lets FillCard choose and fill a card, and
 * waits until the card has gone. It ends when the queue is empty or its front may not be shown
 * yet, so a later notice, SetStop or a closing popup has to start it again.
 */
#include "game/progression/notices/ui_slider_in_controller.h"

#include <algorithm>

#include "engine/core/announcement.h"
#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notices/ui_message_helper.h"
#include "game/progression/notices/ui_slide_in.h"
#include "game/run/game.h"
#include "game/season/words/letter_task_helper.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/top_edge.h"

namespace play {

DEFINE(UISliderInController)

namespace {

using Key = LanguageKey;
using Type = SlideInType;

/// How notices of a type look. Those of the day's word have a card of their own.
struct Look {
  SlideInType type;
  // A pointer to a member, because the table is constant while the cards belong to a controller
  // that exists only at run time.
  Ref<UISlideIn> UISliderInController::* card;
  std::string_view icon;
  Key title = Key::NULL_;
};
constexpr auto taskCard = &UISliderInController::taskSlide, messageCard = &UISliderInController::messageSlide;
constexpr Look looks[] = {
    {Type::Task, taskCard, "postmark", Key::UI_TOP_TIP_MISSION_COMPLETE},
    {Type::TaskSet, taskCard, "postmark", Key::UI_TOP_TIP_TASK_SET_COMPLETE},
    {Type::Achievement, taskCard, "trophy", Key::UI_TOP_TIP_ACHIEVEMENT_COMPLETE},
    {Type::BattlePass, taskCard, "season_token", Key::BP_COMPLETE},
    {Type::DailyChallenge, taskCard, {}, Key::BP_COMPLETE},
    {Type::goToDailyRank, taskCard, "rank", Key::DAILY_TASK_RANK_BANNER_TITLE},
    {Type::Unlock, taskCard, "character", Key::UI_TOP_TIP_YOU_UNLOCK},
    {Type::BondSystem, taskCard, "heart", Key::BOND_TITLE},
    {Type::TopRunTip, messageCard, "gift"},
    {Type::ErrorMessage, messageCard, "info"},
};

/// Daily tasks are recognised by their title.
constexpr std::pair<Key, std::string_view> dailyIcons[] = {
    {Key::COINS_TASK_TITLE, "coins_few"},    {Key::DAILY_TASK_TITLE01, "medal"},
    {Key::EVENT_CRAZY_RUNNER_TITLE, "rush"}, {Key::TEMAWORK_TITLE, "team"},
    {Key::WEEKLY_COMPLETED, "chest_gold"},
};

/// One star for the tier that was reached, and one for each tier before it. The message consists of the achievement's
/// title, "_" and its number.
int StarsOf(const std::string& message) {
  // The last underscore counts, because a title may contain one itself: "A_B_12" gives achievement
  // 12. If its current index is 1, the result is 2 stars.
  const std::size_t separator = message.rfind('_');
  const std::optional<int> achievement =
      separator == message.npos ? std::nullopt : ParseInt(message.substr(separator + 1));
  if (achievement) return PlayerInfo::Instance().GetCurrentAchievementIndex(*achievement) + 1;
  LogError("SildeIn Achievement error on " + message + " with no number at its end");
  return 0;
}

constexpr float hintFadeSeconds = 0.15f;

Global<Ref<UISliderInController>> instance;

/// Whether this is an answer to a tap, which is shown at once on any screen. All other types are news of what the
/// player has achieved.
bool IsAnswer(SlideInType type) {
  // A type that isn't named here counts as news, so it waits behind the answers and can be held
  // back by MayShow.
  return type == Type::ErrorMessage || type == Type::TopRunTip || type == Type::BondSystem;
}

/// Finds the first news in the queue. All answers come before it.
auto FirstNews(auto& queue) {
  // If the queue holds only answers, this is its end, and inserting there appends.
  return std::ranges::find_if(queue, [](const auto& slideIn) { return !IsAnswer(slideIn.type); });
}

bool AtResult() { return UIScreenController::Instance().GetTopScreenName() == "GameoverUI"; }

void PlayInRun(std::string_view sound) {
  const Game* game = Game::Instance();
  if (game && game->IsInGame()) AudioPlayer::Instance().PlaySound(sound, true);
}
constexpr std::string_view completeSound = "UI_misson_top_complete";

}  // namespace

// Null before a controller is created. The static functions then do nothing, and a notice that
// comes so early is dropped.
UISliderInController* UISliderInController::Instance() { return instance->get(); }

void UISliderInController::Created() {
  *instance = this;
  TasksManager::Instance().onTaskComplete.Add(&OnTaskCompleted);
  TasksManager::Instance().onAchievementComplete.Add(&OnAchievementCompleted);
  PlayerInfo::Instance().OnSymbolCollected.Add(this, &UISliderInController::OnSymbolPickUp);
  cannotSave->Add(this, &UISliderInController::WarnNotSaved);
  window->resized.Add(this, [this] { UpdatePosition(true); });
}

/// Moves the notice to its place, which changes with the screens, the popups and the banner.
void UISliderInController::UpdatePosition(bool atOnce) {
  constexpr float speed = 14;
  const Root* root = Root::Of(object());
  if (!root) return;
  const Rectangle target = NoticeRectangle(*root, place->rectangle().size());
  const glm::vec3 now = place->object().localPosition(), top(target.At(Side::Top), now.z);
  constexpr float maxDistance = 400;  // the notice follows small movements, but never slides across the screen
  // While a popup closes, the notice stays, because another popup may follow.
  if (!atOnce && (glm::distance(now, top) > maxDistance || UIScreenController::Instance().isPopupClosing())) return;
  // At 60 frames a second, each frame covers about 0.23 of the remaining distance. The limit of 1
  // keeps a frame longer than 1/14 s from overshooting.
  place->object().SetLocalPosition(atOnce ? top : Lerp(now, top, std::min(clock.realFrameTime * speed, 1.0f)));
  // A target 540 wide for a notice 600 wide gives a scale of 0.9.
  place->object().SetLocalScale(target.size().x / place->rectangle().size().x);
}

// ---- what happens

/// A skipped mission has no notice. The list already shows it as completed, and the notice would cover the level's
/// progress there.
void UISliderInController::OnTaskCompleted(std::string_view message) {
  PlayInRun(completeSound);
  if (!TasksManager::Instance().isClickSkip) QueueSlideIn(Type::Task, message);
}
// The payload is empty, so two of these in a row merge into one notice. FillCard reads the level
// when the card is filled, so the text shows the level reached by then.
void UISliderInController::OnTaskSetCompleted() { QueueSlideIn(Type::TaskSet, {}); }
void UISliderInController::OnAchievementCompleted(std::string_view message) {
  PlayInRun(completeSound);
  QueueSlideIn(Type::Achievement, message);
}
void UISliderInController::OnBattlePassCompleted(std::string_view message) {
  AudioPlayer::Instance().PlaySound(completeSound, true);
  QueueSlideIn(Type::BattlePass, message);
}
void UISliderInController::OnDailyChallengeCompleted(std::string_view message) {
  QueueSlideIn(Type::DailyChallenge, message);
}
void UISliderInController::OnGoToDailyRank(std::string_view message) { QueueSlideIn(Type::goToDailyRank, message); }
void UISliderInController::OnLetterTaskShowLetter(std::string_view index) { QueueSlideIn(Type::lettersTask, index); }
void UISliderInController::OnLetterTaskShowComplete(std::string_view lastLetter) {
  QueueSlideIn(Type::lettersTaskComplete, lastLetter);
}

void UISliderInController::OnNetErrorPickedUp() {
  // At the result, the message is dropped, not kept for later.
  if (!AtResult()) OnErrorMessage(Strings::Get(Key::UI_TOP_TIP_NET_ERROR));
}
void UISliderInController::OnDataErrorPickedUp() { OnNetErrorPickedUp(); }
void UISliderInController::OnGetSuccessPickedUp() {
  if (!AtResult()) OnErrorMessage(Strings::Get(Key::UI_TOP_TIP_GOT_SUCCESSFULLY));
}
void UISliderInController::OnTrialFinished() {
  if (!AtResult()) OnErrorMessage(Strings::Get(Key::UI_TOP_TIP_FILL_COMPLETED));
}
void UISliderInController::OnNoFreeViewPickedUp() { OnErrorMessage(Strings::Get(Key::UI_TOP_TIP_NO_ADS)); }
void UISliderInController::OnRecodeStatusPickedUp(bool success) {
  // Both outcomes are answers on the same card, and differ in icon and text.
  if (success) QueueSlideIn(Type::TopRunTip, Strings::Get(Key::UI_TOP_TIP_REDEEM_SUCCESS));
  else OnErrorMessage(Strings::Get(Key::UI_TOP_TIP_REDEEM_CODE_ERROR));
}
void UISliderInController::OnNeedEnoughLevel(int level) {
  OnErrorMessage(Format(Strings::Get(Key::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), level));
}
void UISliderInController::OnBondNeedEnoughLevel(int level) {
  // The same text as in OnNeedEnoughLevel, but this type has a title and a heart, and uses the
  // other card.
  QueueSlideIn(Type::BondSystem, Format(Strings::Get(Key::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), level));
}
void UISliderInController::OnNeedEnoughSymbol(std::string_view symbol) {
  OnErrorMessage(Format(Strings::Get(Key::NOT_ENOUGH_UNLOCK_TIP), symbol));
}
void UISliderInController::OnErrorMessage(std::string_view description) {
  QueueSlideIn(Type::ErrorMessage, description);
}

void UISliderInController::OnSymbolPickUp(CharacterType type) {
  PlayerInfo& player = PlayerInfo::Instance();
  if (player.GetCollectedSymbols(type) >= Characters::characterData().at(type).Price)
    player.stats.Add(Stat::OwnCharacters);
}

// ---- one notice after the other

/// If the same notice comes twice in a row, it is shown only once. Answers come before news.
void UISliderInController::QueueSlideIn(SlideInType type, std::string_view payload) {
  UISliderInController* controller = Instance();
  if (!controller) return;
  std::deque<SlideIn>& queue = controller->queueSliderIn_;
  SlideIn next{type, std::string(payload)};
  // An answer goes behind the answers that already wait: [E1, T1] becomes [E1, E2, T1]. News goes
  // to the end.
  const auto position = IsAnswer(type) ? FirstNews(queue) : queue.end();
  // Only the neighbour in front is compared. The notice in view has already left the queue, so an
  // equal one can still follow it.
  if (position == queue.begin() || *std::prev(position) != next) queue.insert(position, std::move(next));
  controller->ShowSlideIns();
}

/// News would cover the new level in its popup.
bool UISliderInController::MayShow(SlideInType type) const {
  const std::string popup = UIScreenController::Instance().GetCurrentPopupName();
  return IsAnswer(type) || (!isStopped_ && popup != "Box_Open" && popup != ScreenName::levelUp);
}

void UISliderInController::ShowSlideIns() {
  // A running routine finds new notices in the queue by itself. A second one would fill and move
  // the same cards at the same time.
  if (!slidingIn_.Running() && !queueSliderIn_.empty()) slidingIn_ = Start(SlideQueueIn());
}

Routine UISliderInController::SlideQueueIn() {
  // Testing the front is enough: if news is held back there, everything behind it is news too.
  while (!queueSliderIn_.empty() && MayShow(queueSliderIn_.front().type)) {
    const SlideIn next = std::move(queueSliderIn_.front());
    queueSliderIn_.pop_front();
    UISlideIn* card = FillCard(next);
    // A type without a look is dropped, and the next notice follows at once.
    if (!card) continue;
    // The height comes first, because UpdatePosition asks for a rectangle of the notice's size.
    place->SetHeight(card->Get<Widget>()->height());
    UpdatePosition(true);
    // MayShow is asked again while the card is out, so a stop or a level-up popup sends news away
    // early. For an answer it is always true.
    co_await UISlideIn::ShowAndWait(card, [this, type = next.type] { return !MayShow(type); });
    // News that had to leave after 1.0 s goes back in front of all other news; after 1.6 s it
    // counts as read. `next` still has its whole payload, so the card can be filled again.
    if (!card->wasRead()) queueSliderIn_.insert(FirstNews(queueSliderIn_), next);
  }
}

/// Fills the card that shows the notice, and returns it. Returns null for a type that has no look.
UISlideIn* UISliderInController::FillCard(const SlideIn& slideIn) {
  if (slideIn.type == Type::lettersTask || slideIn.type == Type::lettersTaskComplete) {
    if (slideIn.type == Type::lettersTask) letterSlide->ShowLetters(slideIn.payload);
    else letterSlide->ShowComplted();
    return letterSlide.get();
  }
  const Look* look = std::ranges::find(looks, slideIn.type, &Look::type);
  if (look == std::end(looks)) return nullptr;
  std::string_view icon = look->icon;
  std::string text = slideIn.payload;
  int stars = 0;
  switch (slideIn.type) {
    case Type::TaskSet: text = "lV." + ToString(PlayerInfo::Instance().amountOfLevel()); break;
    case Type::goToDailyRank: text = Strings::Get(Key::UNLOCK_TIP_LAB); break;
    case Type::Achievement:
      AudioPlayer::Instance().PlaySound(completeSound, true);
      stars = StarsOf(text);
      // Cut only after StarsOf has read the number: "Runner_12" becomes "Runner". Without an
      // underscore, the whole text stays.
      text = text.substr(0, text.rfind('_'));
      break;
    case Type::DailyChallenge:
      // The text is compared with what Strings returns now, so it must be exactly one of these
      // titles. If none matches, `dailyIcon_` keeps its former value.
      for (const auto& [title, sprite] : dailyIcons)
        if (text == Strings::Get(title)) dailyIcon_ = sprite;
      icon = dailyIcon_;
      break;
    default: break;
  }
  // `->` binds tighter than `->*`, so this applies the member pointer `look->card` to this
  // controller.
  UISlideIn& card = *(this->*look->card);
  card.SetUp(icon, look->title == Key::NULL_ ? std::string() : Strings::Get(look->title), text, stars);
  return &card;
}

/// This notice is shown even over a result, which holds back the others, but never during a run.
void UISliderInController::WarnNotSaved() {
  const Game* game = Game::Instance();
  if (game && game->IsInGame() && !game->isPaused() && !game->isDead) return;  // the player is told later
  if (slidingIn_.Running()) {
    // Tries again every half second until no card is out. Each try tests the run again, so a run
    // that has begun meanwhile drops the warning.
    Start(DelayInvoke::startIgnoreTimeScale([this] { WarnNotSaved(); }, 0.5f));
    return;
  }
  // Goes in front even of waiting answers, without the test for a repeat. As an answer it passes
  // MayShow, so news that is held back behind it can't block it.
  queueSliderIn_.push_front({Type::ErrorMessage, Strings::Get(Key::UI_TOP_TIP_NOT_SAVED)});
  ShowSlideIns();
}

void UISliderInController::SetStop(bool stop) {
  UISliderInController* controller = Instance();
  if (!controller) return;
  controller->isStopped_ = stop;
  // Needed for `stop` = true as well: waiting answers may still be shown, and the loop then ends
  // at the first news. News already in view leaves by itself.
  Resume();
}

void UISliderInController::Resume() {
  if (UISliderInController* controller = Instance()) controller->ShowSlideIns();
}

int UISliderInController::NumberOfTaskSetSlideIns() {
  const UISliderInController* controller = Instance();
  // Counts those that still wait, not the one in view. As neighbours are merged, this can be less
  // than the number of completed sets.
  return controller ? static_cast<int>(std::ranges::count(controller->queueSliderIn_, Type::TaskSet, &SlideIn::type))
                    : 0;
}

// ---- messages of one line

void UISliderInController::QueueMessage(std::string_view message) {
  UISliderInController* controller = Instance();
  if (!controller) return;
  // Unlike notices, equal messages in a row are each shown.
  controller->queueMessage_.emplace_back(message);
  if (!controller->showingMessages_.Running())
    controller->showingMessages_ = controller->Start(controller->ShowMessages());
}

bool UISliderInController::ShowsMessage() {
  const UISliderInController* controller = Instance();
  // Stays true during the pause after the last message, until ShowMessages ends.
  return controller && controller->showingMessages_.Running();
}

Routine UISliderInController::ShowMessages() {
  // Messages added meanwhile are picked up by this loop. Each takes about 2.7 s: 2 to read, 0.2 to
  // squash and 0.5 of pause.
  while (!queueMessage_.empty()) {
    const std::string next = std::move(queueMessage_.front());
    queueMessage_.pop_front();
    UpdatePosition(true);
    co_await UIMessageHelper::ShowAndWait(messageHelper, next);
  }
}

void UISliderInController::ShowTeachingHoverboard() {
  UISliderInController* controller = Instance();
  if (!controller) return;
  // Ends the countdown of an earlier call. A hint shown at 0 s and again at 2 s begins to fade at
  // 5 s, not at 3 s.
  controller->Stop(controller->hidingHint_);
  controller->teachingHoverboard->SetActive(true);
  AlphaTween::FadeIn(*controller->teachingHoverboard, hintFadeSeconds);
  controller->hidingHint_ = controller->Start(controller->HideHintLater());
}
Routine UISliderInController::HideHintLater() {
  co_await Seconds(3);
  AlphaTween::Begin(*teachingHoverboard, hintFadeSeconds, 0);
  // Switching the object off at once would cut the fade short.
  co_await Seconds(hintFadeSeconds);
  teachingHoverboard->SetActive(false);
}
/// Also hides the one-line message that was shown together with the hint.
void UISliderInController::HideTeachingHoverboard() {
  UISliderInController* controller = Instance();
  // When no hint is visible, the one-line message stays as it is.
  if (!controller || !controller->teachingHoverboard->active()) return;
  controller->teachingHoverboard->SetActive(false);
  UIMessageHelper::DisableShowLabel();
}

namespace {

const Subscription hideRunHints(UIScreenController::hideRunHints, [] {
  // Called here too, because HideTeachingHoverboard returns early when no hint is visible.
  UIMessageHelper::DisableShowLabel();
  UISliderInController::HideTeachingHoverboard();
});
// SlideQueueIn ends when a popup holds back the news, and doesn't watch for its closing, so it is
// started again here.
const Subscription popupClosing(UIScreenController::popupClosing,
                                [](std::string_view) { UISliderInController::Resume(); });

}  // namespace

}  // namespace play
