#include "game/platform/tavro_sdk_listener.h"

#include <optional>
#include <span>
#include <stdexcept>

#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/sdk.h"
#include "game/platform/tavro_sdk.h"

namespace play {

DEFINE(TavroSdkListener)

namespace {

using Hub = TavroSdkListener;

/// The content of a message: texts and numbers, separated by "|".
struct Payload {
  explicit Payload(std::string_view text) : all(text), fields(Split(text, '|')) {}
  std::string all;
  std::vector<std::string> fields;

  bool Has(std::size_t count) const { return !all.empty() && fields.size() >= count; }
  const std::string& Words(std::size_t index) const {
    if (index >= fields.size()) throw std::runtime_error("a field is missing");
    return fields[index];
  }
  int Number(std::size_t index) const {
    if (const std::optional<int> number = ParseInt(Words(index))) return *number;
    throw std::runtime_error('"' + Words(index) + "\" isn't a number");
  }
  int Kind(std::size_t index) const { return ParseInt(Words(index)).value_or(0); }
  std::string Tag(std::size_t index) const {
    return index < fields.size() && !fields[index].empty() ? fields[index] : "Default";
  }
  bool Succeeded(std::size_t index) const { return Number(index) == 0; }
  /// For messages about the second sign-in service, where "1" means failure and any other text success.
  bool GoogleSucceeded(std::size_t index) const {
    return index < fields.size() && !fields[index].empty() && fields[index] != "1";
  }
};
using PayloadRef = const Payload&;

struct Message {
  std::string_view name;
  bool (*wanted)();
  void (*raise)(PayloadRef);
};

template <auto& event> Message For(std::string_view name, void (*raise)(PayloadRef)) {
  return {name, [] { return !event->empty(); }, raise};
}

// ---- messages that share a format

template <AdEventType type, int kind> Message AdMessage(std::string_view name) {
  return For<Hub::OnAdEvent>(name, [](PayloadRef payload) { (*Hub::OnAdEvent)(type, -1, payload.Tag(0), kind); });
}
template <SnsEventType success, SnsEventType failure> Message SnsMessage(std::string_view name) {
  return For<Hub::OnSNSEvent>(
      name, [](PayloadRef payload) { (*Hub::OnSNSEvent)(payload.Succeeded(0) ? success : failure, 0); });
}
template <auto& event, GoogleEventType success, GoogleEventType failure> Message GoogleMessage(std::string_view name) {
  return For<event>(name, [](PayloadRef payload) { (*event)(payload.GoogleSucceeded(0) ? success : failure); });
}
template <auto& event, GoogleEventType success, GoogleEventType failure>
Message GoogleMessageWithId(std::string_view name) {
  return For<event>(name, [](PayloadRef payload) {
    if (payload.Has(2)) (*event)(payload.GoogleSucceeded(1) ? success : failure, payload.Words(0));
    else (*event)(failure, "-1");
  });
}
template <bool submission, bool success> Message LeaderBoardMessage(std::string_view name) {
  return For<Hub::OnLeaderBoardEvent>(
      name, [](PayloadRef payload) { (*Hub::OnLeaderBoardEvent)(submission, success, payload.Tag(0), ""); });
}

// ---- messages with a format of their own

void Reward(PayloadRef payload) {
  const bool told = payload.Has(2), finished = told && payload.Succeeded(0);
  (*Hub::OnAdEvent)(finished ? AdEventType::RewardAdShowFinished : AdEventType::RewardAdShowFailed,
                    told ? payload.Number(1) : -1, payload.Tag(2), TavroSdk::ADTYPE_VIDEO);
}

void AdShown(PayloadRef payload) {
  const int kind = payload.Has(2) ? payload.Kind(0) : TavroSdk::ADTYPE_INTERTITIAL;
  const AdEventType type = kind == TavroSdk::ADTYPE_INTERTITIAL ? AdEventType::FullAdShown
                           : kind == TavroSdk::ADTYPE_VIDEO     ? AdEventType::RewardAdShown
                                                                : AdEventType::AdShown;
  (*Hub::OnAdEvent)(type, -1, payload.Tag(1), kind);
}

void AdClicked(PayloadRef payload) {
  const int kind = payload.Has(2) ? payload.Kind(0) : TavroSdk::ADTYPE_INTERTITIAL;
  AdEventType type = AdEventType::FullAdClicked;
  if (kind == TavroSdk::ADTYPE_VIDEO) type = AdEventType::RewardAdClicked;
  if (kind == TavroSdk::ADTYPE_BANNER) type = AdEventType::BannerAdClicked;
  if (kind == TavroSdk::ADTYPE_ICON) type = AdEventType::IconAdClicked;
  if (kind == TavroSdk::ADTYPE_NATIVE) type = AdEventType::NativeAdClicked;
  (*Hub::OnAdEvent)(type, -1, payload.Tag(1), kind);
}

void AdLoaded(PayloadRef payload) {
  (*Hub::OnAdEvent)(AdEventType::AdLoadCompleted, -1, payload.Tag(0),
                    payload.Has(2) ? payload.Kind(1) : TavroSdk::ADTYPE_OTHER);
}

void Purchased(PayloadRef payload) {
  using enum PurchaseResult;
  const PurchaseResult result = payload.Succeeded(0) ? Paid : payload.Number(0) == 2 ? Closed : Failed;
  if (result == Paid && payload.Words(2).empty()) throw std::runtime_error("the purchase has no id");
  (*Hub::OnPurchaseEvent)(result, payload.Words(1), result == Paid ? payload.Words(2) : "");
}

struct Icon {
  std::string filePath, storeUrl;
  RECORD(Icon, filePath, storeUrl)
};
void IconClicked(PayloadRef payload) {
  LogInfo("onGlimbetIconClicked:" + payload.all);
  Icon icon;
  try {
    icon = FromJson<Icon>(payload.all);
  } catch (const std::exception&) {  // without an address there is nothing to open
  }
  if (!icon.filePath.empty() && !icon.storeUrl.empty()) (*Hub::OnGlimbetIconClickEvent)(icon.filePath, icon.storeUrl);
}

void Cached(PayloadRef payload) {
  const bool success = payload.Succeeded(1);
  (*Hub::OnCacheUrlResult)(success, payload.Number(0), success ? payload.Words(2) : "");
}

std::span<const Message> Messages() {
  using Ad = AdEventType;
  using Sns = SnsEventType;
  using G = GoogleEventType;
  static const Message messages[] = {
      For<Hub::OnAdEvent>("onReceiveReward", Reward),
      For<Hub::OnAdEvent>("onAdShow", AdShown),
      For<Hub::OnAdEvent>("onAdClicked", AdClicked),
      For<Hub::OnAdEvent>("adLoaded", AdLoaded),
      AdMessage<Ad::FullAdClosed, TavroSdk::ADTYPE_INTERTITIAL>("onFullAdClosed"),
      AdMessage<Ad::FullAdClicked, TavroSdk::ADTYPE_INTERTITIAL>("onFullAdClicked"),
      AdMessage<Ad::RewardAdClosed, TavroSdk::ADTYPE_VIDEO>("onVideoAdClosed"),
      AdMessage<Ad::BannerAdClicked, TavroSdk::ADTYPE_BANNER>("onBannerAdClicked"),
      AdMessage<Ad::CrossAdClicked, TavroSdk::ADTYPE_OTHER>("onCrossAdClicked"),
      For<Hub::OnResumeAdEvent>("OnResumeAd", [](PayloadRef) { (*Hub::OnResumeAdEvent)(); }),
      For<Hub::OnGlimbetIconClickEvent>("onGlimbetIconClicked", IconClicked),
      For<Hub::OnPurchaseEvent>("onPurchase", Purchased),

      SnsMessage<Sns::LoginSuccess, Sns::LoginFailed>("onReceiveLoginResult"),
      SnsMessage<Sns::InviteSuccess, Sns::InviteFailed>("onReceiveInviteResult"),
      SnsMessage<Sns::LikeSuccess, Sns::LikeFailed>("onReceiveLikeResult"),
      For<Hub::OnSNSEvent>("onReceiveChallengeResult",
                           [](PayloadRef payload) {
                             const int count = payload.Number(0);
                             (*Hub::OnSNSEvent)(count > 0 ? Sns::ChallengeSuccess : Sns::ChallengeFailed, count);
                           }),
      GoogleMessage<Hub::OnSilentLoginGoogleEvent, G::SilentLoginSuccess, G::SilentLoginFailed>("onSilentLoginGoogle"),
      GoogleMessage<Hub::OnLoginGoogleEvent, G::LoginSuccess, G::LoginFailed>("onLoginGoogle"),
      GoogleMessage<Hub::OnLogoutGoogleEvent, G::LogoutSuccess, G::LogoutFailed>("onLogoutGoogle"),
      GoogleMessageWithId<Hub::OnUpdateLeaderBoardEvent, G::UpdateLeaderBoardSuccess, G::UpdateLeaderBoardFailed>(
          "onUpdateLeaderBoard"),
      GoogleMessageWithId<Hub::OnUpdateAchievementEvent, G::UpdateAchievementSuccess, G::UpdateAchievementFailed>(
          "onUpdateAchievement"),

      LeaderBoardMessage<true, true>("onSubmitSuccess"),
      LeaderBoardMessage<true, false>("onSubmitFailure"),
      LeaderBoardMessage<false, false>("onLoadFailure"),
      For<Hub::OnLeaderBoardEvent>(
          "onLoadSuccess",
          [](PayloadRef payload) { (*Hub::OnLeaderBoardEvent)(false, true, payload.Words(0), payload.Words(1)); }),
      For<Hub::OnReceiveServerResult>("onServerResult",
                                      [](PayloadRef payload) {
                                        (*Hub::OnReceiveServerResult)(payload.Number(0), payload.Succeeded(1),
                                                                      payload.Words(2));
                                      }),
      For<Hub::OnCacheUrlResult>("onCacheUrlResult", Cached),
      For<Hub::OnReceiveServerExtra>("onReceiveServerExtra",
                                     [](PayloadRef payload) { (*Hub::OnReceiveServerExtra)(payload.all); }),
      For<Hub::OnReceiveNotificationData>("onReceiveNotificationData",
                                          [](PayloadRef payload) { (*Hub::OnReceiveNotificationData)(payload.all); }),
  };
  return messages;
}

}  // namespace

TavroSdkListener& TavroSdkListener::Instance() {
  static Global<Ref<TavroSdkListener>> instance;
  if (!*instance) *instance = MakeObject("TavroSdkListener").Add<TavroSdkListener>();
  return **instance;
}

void TavroSdkListener::Created() {
  sdk().message.Add(this, &TavroSdkListener::Receive);
  application->pauseChanged.Add(this, &TavroSdkListener::ChangePause);
  application->focusChanged.Add(this, &TavroSdkListener::ChangeFocus);
  application->quitting.Add(this, &TavroSdkListener::Quit);
  TavroSdk::Instance().OnStart();
}

void TavroSdkListener::Receive(std::string_view handler, std::string_view payload) {
  if (handler == "onLoginGoogle") LogInfo("onLoginGoogle:" + std::string(payload));
  for (const Message& message : Messages()) {
    if (message.name != handler) continue;
    if (!message.wanted()) return;
    try {
      message.raise(Payload(payload));
    } catch (const std::exception& error) {
      LogError(Format("The SDK's message {0}(\"{1}\") can't be read: {2}", handler, payload, error.what()), this);
    }
    return;
  }
  LogWarning(Format("The SDK has sent the unknown message {0}", handler), this);
}

void TavroSdkListener::ChangePause(bool paused) {
  if (paused) TavroSdk::Instance().OnPause();
}
void TavroSdkListener::ChangeFocus(bool focus) {
  if (focus) TavroSdk::Instance().OnResume();
}
void TavroSdkListener::Quit() {
  TavroSdk::Instance().OnStop();
  TavroSdk::Instance().OnDestroy();
}

}  // namespace play
