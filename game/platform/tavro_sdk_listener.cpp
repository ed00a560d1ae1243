/*
 * Turns the SDK's text messages into typed events, and passes pause, focus and quitting on to
 * TavroSdk. OnMessage looks up the handler's name in the table from Messages(), where each entry
 * joins a name to a test for listeners and a function that raises the event. That function reads
 * its fields through Payload, whose strict readers throw when a field is missing or isn't a
 * number. OnMessage catches this and logs it, so a message that can't be read raises no event.
 */
#include "game/platform/tavro_sdk_listener.h"

#include <optional>
#include <span>
#include <stdexcept>

#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/the_one.h"
#include "engine/device/application.h"
#include "engine/device/sdk.h"
#include "game/platform/tavro_sdk.h"

namespace play {

DEFINE(TavroSdkListener)

namespace {

using Listener = TavroSdkListener;

/// The content of a message: texts and numbers, separated by "|".
struct Payload {
  explicit Payload(std::string_view text) : all(text), fields(Split(text, '|')) {}
  // The unsplit text is kept for messages that are handed on whole or hold JSON, where a "|" may
  // be part of the content.
  std::string all;
  std::vector<std::string> fields;

  // An empty text has no fields here, whatever Split returns for it.
  bool HasFields(std::size_t count) const { return !all.empty() && fields.size() >= count; }
  // The reference points into this object, which OnMessage keeps only until the event has been
  // raised. A listener that needs the text later must copy it. An empty field is returned as it
  // is; only a missing one throws.
  const std::string& Text(std::size_t index) const {
    if (index >= fields.size()) throw std::runtime_error("a field is missing");
    return fields[index];
  }
  int Number(std::size_t index) const {
    if (const std::optional<int> number = ParseInt(Text(index))) return *number;
    throw std::runtime_error('"' + Text(index) + "\" isn't a number");
  }
  // Milder than Number: a text that isn't a number gives 0, which matches none of the ADTYPE
  // constants. A missing field still throws.
  int Kind(std::size_t index) const { return ParseInt(Text(index)).value_or(0); }
  std::string Tag(std::size_t index) const {
    return index < fields.size() && !fields[index].empty() ? fields[index] : "Default";
  }
  bool Succeeded(std::size_t index) const { return Number(index) == 0; }
  /// For the messages that raise a GoogleEventType: "1" means failure, any other text success.
  bool GoogleSucceeded(std::size_t index) const {
    // A missing or empty field counts as failure too. Note the difference from Succeeded: "2" is a
    // success here and a failure there.
    return index < fields.size() && !fields[index].empty() && fields[index] != "1";
  }
};

// Both functions are plain pointers, so the lambdas stored here can't capture anything. What they
// need has to come in as template arguments. The name is a view and must refer to text that lives
// as long as the table, such as a literal.
struct Message {
  std::string_view name;
  bool (*hasListeners)();
  void (*raise)(const Payload&);
};

template <auto& event> Message MessageFor(std::string_view name, void (*raise)(const Payload&)) {
  return {name, [] { return !event->empty(); }, raise};
}

// ---- messages that share a format

template <AdEventType type, int kind> Message AdMessage(std::string_view name) {
  // The first field is the tag, and -1 stands for "no reward id".
  return MessageFor<Listener::OnAdEvent>(
      name, [](const Payload& payload) { (*Listener::OnAdEvent)(type, -1, payload.Tag(0), kind); });
}
template <SnsEventType success, SnsEventType failure> Message SnsMessage(std::string_view name) {
  // "0" raises the success event and any other number the failure event; a text that isn't a
  // number raises neither, because Succeeded throws.
  return MessageFor<Listener::OnSNSEvent>(
      name, [](const Payload& payload) { (*Listener::OnSNSEvent)(payload.Succeeded(0) ? success : failure, 0); });
}
template <auto& event, GoogleEventType success, GoogleEventType failure> Message GoogleMessage(std::string_view name) {
  return MessageFor<event>(name,
                           [](const Payload& payload) { (*event)(payload.GoogleSucceeded(0) ? success : failure); });
}
template <auto& event, GoogleEventType success, GoogleEventType failure>
Message GoogleMessageWithId(std::string_view name) {
  return MessageFor<event>(name, [](const Payload& payload) {
    // The id comes before the result: "abc|0" is a success for "abc", and "abc|1" a failure for
    // it. With a single field the failure is still reported, but with the id "-1".
    if (payload.HasFields(2)) (*event)(payload.GoogleSucceeded(1) ? success : failure, payload.Text(0));
    else (*event)(failure, "-1");
  });
}
template <bool submission, bool success> Message LeaderBoardMessage(std::string_view name) {
  return MessageFor<Listener::OnLeaderBoardEvent>(
      name, [](const Payload& payload) { (*Listener::OnLeaderBoardEvent)(submission, success, payload.Tag(0), ""); });
}

// ---- messages with a format of their own

void RaiseReward(const Payload& payload) {
  // The format is result, id, tag. "0|7|pause" reports a finished video with id 7 and tag "pause";
  // "1|7" a failed one with tag "Default". A lone "0" counts as failed with id -1, since no
  // request can be matched to it.
  const bool hasId = payload.HasFields(2), finished = hasId && payload.Succeeded(0);
  (*Listener::OnAdEvent)(finished ? AdEventType::RewardAdShowFinished : AdEventType::RewardAdShowFailed,
                         hasId ? payload.Number(1) : -1, payload.Tag(2), TavroSdk::ADTYPE_VIDEO);
}

void RaiseAdShown(const Payload& payload) {
  // The format is kind, tag: "2|pause" gives RewardAdShown. With fewer than two fields the kind is
  // an interstitial and the tag "Default", even if the single field holds text. Kinds other than
  // interstitial and video become AdShown.
  const int kind = payload.HasFields(2) ? payload.Kind(0) : TavroSdk::ADTYPE_INTERTITIAL;
  const AdEventType type = kind == TavroSdk::ADTYPE_INTERTITIAL ? AdEventType::FullAdShown
                           : kind == TavroSdk::ADTYPE_VIDEO     ? AdEventType::RewardAdShown
                                                                : AdEventType::AdShown;
  (*Listener::OnAdEvent)(type, -1, payload.Tag(1), kind);
}

void RaiseAdClicked(const Payload& payload) {
  const int kind = payload.HasFields(2) ? payload.Kind(0) : TavroSdk::ADTYPE_INTERTITIAL;
  // Kinds not listed below keep this type, while the event still carries the kind that was
  // received.
  AdEventType type = AdEventType::FullAdClicked;
  if (kind == TavroSdk::ADTYPE_VIDEO) type = AdEventType::RewardAdClicked;
  if (kind == TavroSdk::ADTYPE_BANNER) type = AdEventType::BannerAdClicked;
  if (kind == TavroSdk::ADTYPE_ICON) type = AdEventType::IconAdClicked;
  if (kind == TavroSdk::ADTYPE_NATIVE) type = AdEventType::NativeAdClicked;
  (*Listener::OnAdEvent)(type, -1, payload.Tag(1), kind);
}

// Here the tag comes first and the kind second, the reverse of the two functions above: "pause|1"
// is an interstitial, and "pause" alone has the kind ADTYPE_OTHER.
void RaiseAdLoaded(const Payload& payload) {
  (*Listener::OnAdEvent)(AdEventType::AdLoadCompleted, -1, payload.Tag(0),
                         payload.HasFields(2) ? payload.Kind(1) : TavroSdk::ADTYPE_OTHER);
}

void RaisePurchase(const Payload& payload) {
  using enum PurchaseResult;
  // The format is result, bill, purchase id: 0 is Paid, 2 is Closed, any other number Failed.
  // "2|5" gives Closed for bill "5" with an empty purchase id, since the third field is read only
  // for Paid.
  const PurchaseResult result = payload.Succeeded(0) ? Paid : payload.Number(0) == 2 ? Closed : Failed;
  // A Paid event thus always carries an id. Text(2) itself throws if the field is missing; this
  // line also rejects an empty one.
  if (result == Paid && payload.Text(2).empty()) throw std::runtime_error("the purchase has no id");
  (*Listener::OnPurchaseEvent)(result, payload.Text(1), result == Paid ? payload.Text(2) : "");
}

struct Icon {
  std::string filePath, storeUrl;
  RECORD(Icon, filePath, storeUrl)
};
void RaiseIconClick(const Payload& payload) {
  LogInfo("onGlimbetIconClicked:" + payload.all);
  Icon icon;
  try {
    // If this throws, both texts remain empty and the test below drops the message, so OnMessage
    // logs no error for it.
    icon = FromJson<Icon>(payload.all);
  } catch (const std::exception&) {  // without an address there is nothing to open
  }
  if (!icon.filePath.empty() && !icon.storeUrl.empty())
    (*Listener::OnGlimbetIconClickEvent)(icon.filePath, icon.storeUrl);
}

void RaiseCacheResult(const Payload& payload) {
  // The format is tag, result, path, whereas the event takes success first. "12|0|pic.png" gives
  // true, 12, "pic.png"; "12|1" gives false, 12 and an empty path. A success without a path field
  // throws.
  const bool success = payload.Succeeded(1);
  (*Listener::OnCacheUrlResult)(success, payload.Number(0), success ? payload.Text(2) : "");
}

std::span<const Message> Messages() {
  using Ad = AdEventType;
  using Sns = SnsEventType;
  using G = GoogleEventType;
  // Being static, the table is built at the first call and the returned span stays valid. Names
  // must be unique, because OnMessage stops at the first match.
  static const Message messages[] = {
      MessageFor<Listener::OnAdEvent>("onReceiveReward", RaiseReward),
      MessageFor<Listener::OnAdEvent>("onAdShow", RaiseAdShown),
      MessageFor<Listener::OnAdEvent>("onAdClicked", RaiseAdClicked),
      MessageFor<Listener::OnAdEvent>("adLoaded", RaiseAdLoaded),
      AdMessage<Ad::FullAdClosed, TavroSdk::ADTYPE_INTERTITIAL>("onFullAdClosed"),
      AdMessage<Ad::FullAdClicked, TavroSdk::ADTYPE_INTERTITIAL>("onFullAdClicked"),
      AdMessage<Ad::RewardAdClosed, TavroSdk::ADTYPE_VIDEO>("onVideoAdClosed"),
      AdMessage<Ad::BannerAdClicked, TavroSdk::ADTYPE_BANNER>("onBannerAdClicked"),
      AdMessage<Ad::CrossAdClicked, TavroSdk::ADTYPE_OTHER>("onCrossAdClicked"),
      MessageFor<Listener::OnResumeAdEvent>("OnResumeAd", [](const Payload&) { (*Listener::OnResumeAdEvent)(); }),
      MessageFor<Listener::OnGlimbetIconClickEvent>("onGlimbetIconClicked", RaiseIconClick),
      MessageFor<Listener::OnPurchaseEvent>("onPurchase", RaisePurchase),

      SnsMessage<Sns::LoginSuccess, Sns::LoginFailed>("onReceiveLoginResult"),
      SnsMessage<Sns::InviteSuccess, Sns::InviteFailed>("onReceiveInviteResult"),
      SnsMessage<Sns::LikeSuccess, Sns::LikeFailed>("onReceiveLikeResult"),
      MessageFor<Listener::OnSNSEvent>("onReceiveChallengeResult",
                                       [](const Payload& payload) {
                                         // This field is a count, not a result code, so "0" means
                                         // failure here and "3" a success with 3.
                                         const int count = payload.Number(0);
                                         (*Listener::OnSNSEvent)(
                                             count > 0 ? Sns::ChallengeSuccess : Sns::ChallengeFailed, count);
                                       }),
      GoogleMessage<Listener::OnSilentLoginGoogleEvent, G::SilentLoginSuccess, G::SilentLoginFailed>(
          "onSilentLoginGoogle"),
      GoogleMessage<Listener::OnLoginGoogleEvent, G::LoginSuccess, G::LoginFailed>("onLoginGoogle"),
      GoogleMessage<Listener::OnLogoutGoogleEvent, G::LogoutSuccess, G::LogoutFailed>("onLogoutGoogle"),
      GoogleMessageWithId<Listener::OnUpdateLeaderBoardEvent, G::UpdateLeaderBoardSuccess, G::UpdateLeaderBoardFailed>(
          "onUpdateLeaderBoard"),
      GoogleMessageWithId<Listener::OnUpdateAchievementEvent, G::UpdateAchievementSuccess, G::UpdateAchievementFailed>(
          "onUpdateAchievement"),

      LeaderBoardMessage<true, true>("onSubmitSuccess"),
      LeaderBoardMessage<true, false>("onSubmitFailure"),
      LeaderBoardMessage<false, false>("onLoadFailure"),
      MessageFor<Listener::OnLeaderBoardEvent>("onLoadSuccess",
                                               [](const Payload& payload) {
                                                 (*Listener::OnLeaderBoardEvent)(false, true, payload.Text(0),
                                                                                 payload.Text(1));
                                               }),
      MessageFor<Listener::OnReceiveServerResult>("onServerResult",
                                                  [](const Payload& payload) {
                                                    (*Listener::OnReceiveServerResult)(
                                                        payload.Number(0), payload.Succeeded(1), payload.Text(2));
                                                  }),
      MessageFor<Listener::OnCacheUrlResult>("onCacheUrlResult", RaiseCacheResult),
      MessageFor<Listener::OnReceiveServerExtra>(
          "onReceiveServerExtra", [](const Payload& payload) { (*Listener::OnReceiveServerExtra)(payload.all); }),
      MessageFor<Listener::OnReceiveNotificationData>(
          "onReceiveNotificationData",
          [](const Payload& payload) { (*Listener::OnReceiveNotificationData)(payload.all); }),
  };
  return messages;
}

}  // namespace

TavroSdkListener& TavroSdkListener::Instance() { return PersistentInstance<TavroSdkListener>(); }

void TavroSdkListener::Created() {
  sdk().message.Add(this, &TavroSdkListener::OnMessage);
  application->pauseChanged.Add(this, &TavroSdkListener::OnPauseChanged);
  application->focusChanged.Add(this, &TavroSdkListener::OnFocusChanged);
  application->quitting.Add(this, &TavroSdkListener::OnQuitting);
  // In TavroSdk::Init this runs before the SDK is opened, so OnStart finds no lruCache_ and sends
  // nothing.
  TavroSdk::Instance().OnStart();
}

void TavroSdkListener::OnMessage(std::string_view handler, std::string_view payload) {
  if (handler == "onLoginGoogle") LogInfo("onLoginGoogle:" + std::string(payload));
  for (const Message& message : Messages()) {
    if (message.name != handler) continue;
    // This comes before the payload is split, so a malformed message that nobody listens to is
    // dropped without an error.
    if (!message.hasListeners()) return;
    try {
      message.raise(Payload(payload));
    } catch (const std::exception& error) {
      LogError(Format("The SDK's message {0}(\"{1}\") can't be read: {2}", handler, payload, error.what()), this);
    }
    return;
  }
  LogWarning(Format("The SDK has sent the unknown message {0}", handler), this);
}

void TavroSdkListener::OnPauseChanged(bool paused) {
  // The end of a pause is ignored here; OnResume is driven by the focus below.
  if (paused) TavroSdk::Instance().OnPause();
}
void TavroSdkListener::OnFocusChanged(bool focus) {
  // Focus can also return without a pause before it. The SDK is told "onResume" even then, but
  // playerLeft_ is false, so no advertisement follows.
  if (focus) TavroSdk::Instance().OnResume();
}
void TavroSdkListener::OnQuitting() {
  TavroSdk::Instance().OnStop();
  TavroSdk::Instance().OnDestroy();
}

}  // namespace play
