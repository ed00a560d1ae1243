/*
 * Plays the part of the mobile SDK on a desktop. Call finds a method in a table by its name and
 * argument types, then returns a fixed answer or runs an action. Actions for videos, purchases and
 * logins open a page with Show, which suspends the game. DrawPage then runs in the paused frames
 * until EndPage sends the page's messages and resumes the game. Banners and icons are panels drawn
 * over the running game. Purchases, logins and achievements are kept in a file. The story commands
 * at the end plan answers and page ends beforehand, and a condition checks the recorded calls.
 */
#include "standins/sdk/desktop_sdk.h"

#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/content/assets.h"
#include "engine/content/folder.h"
#include "engine/content/records.h"
#include "engine/core/enumeration.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/back_key.h"
#include "engine/device/disk.h"
#include "engine/device/files.h"
#include "engine/device/image.h"
#include "engine/device/overlay.h"
#include "engine/device/system_info.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/draw/image_file.h"
#include "engine/stories/screen_inspector.h"
#include "engine/stories/story_player.h"
#include "standins/server/local_server.h"

namespace play {

// The kinds for which a story can plan an end. Sharing, rating, store pages and achievements are
// all `other`, so a plan for `other` applies to whichever of them comes next.
ENUMERATION(SdkPage, video, full, login, purchase, other)
/// How a page ends. When a story asks for `failed`, no page appears. After `silent`, no message comes.
ENUMERATION(PageEnd, finished, failed, closed, silent)

namespace {

/// A product that has been paid for, but that the game hasn't finished granting.
struct Purchase {
  // `bill` is the product as it was passed to "buy". `id` is unique to one purchase, and
  // "finishPurchase" looks for it.
  std::string id, bill;
  RECORD(Purchase, id, bill)
};

/// What the SDK and its servers remember from one start to the next.
struct SavedState {
  std::vector<Purchase> openPurchases;
  // It isn't lowered when a purchase is finished, so no id is used twice: after purchase-1 is
  // finished, the next one is still purchase-2.
  int purchases = 0;  // the number of all purchases so far, for their ids
  OrderedMap<std::string, int> achievements;
  bool signedIn = false;
  bool signedInToGoogle = false;
  RECORD(SavedState, openPurchases, purchases, achievements, signedIn, signedInToGoogle)
};
constexpr const char* stateFile = "sdk.json";

/// A user of the social network. The server's stand-in has the users' pictures, and its rivals include the player's
/// friends.
struct Person {
  std::string id, name, picture;
  RECORD(Person, id, name, picture)
};
Person MakePerson(std::string id, std::string name) {
  // This must come before the return, which moves `name` away. "Bo" leads to the file bo.png.
  std::string picture = Format("{0}/pictures/{1}.png", localServerOrigin, ToLower(name));
  return {std::move(id), std::move(name), std::move(picture)};
}
std::vector<Person> Friends() {
  return {MakePerson("101", "Alva"), MakePerson("102", "Bo"), MakePerson("103", "Cleo")};
}

constexpr glm::vec4 paper{0.13f, 0.15f, 0.2f, 1}, ink{1, 1, 1, 1}, faint{0.3f, 0.33f, 0.4f, 1},
    lit{0.35f, 0.75f, 0.45f, 1};

/// The icon of the game that the SDK advertises.
DecodedImage PromotedIcon() {
  constexpr int maxSide = 256;
  return DecodeImage(ReadContent("standins/server/pictures/sock_icon.png"), maxSide);
}

/// The overlay can only draw boxes, so each run of equal pixels in a row becomes a box.
void DrawPicture(const DecodedImage& picture, const ScreenInspector::Area& area) {
  const glm::ivec2 size(area.size);
  const auto colorAt = [&](int x, int y) {
    // Takes the nearest pixel of the picture. Multiplying before dividing keeps the precision of
    // whole numbers: for a picture 256 wide in an area 100 wide, column 50 reads 128, and the last
    // column, 99, reads 253, which is still inside.
    const glm::ivec2 from = glm::ivec2(x, y) * picture.size / size;
    const std::uint8_t* pixel = &picture.pixels[4 * static_cast<std::size_t>(from.y * picture.size.x + from.x)];
    return glm::vec4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255.0f;
  };
  // Each box starts where the one before it ended. `end` moves by at least one, since the pixel at
  // x equals its own colour. An area without width or height draws nothing, so there is no
  // division by zero.
  for (int y = 0; y < size.y; ++y)
    for (int x = 0, end = 0; x < size.x; x = end) {
      const glm::vec4 color = colorAt(x, y);
      while (end < size.x && colorAt(end, y) == color) ++end;
      overlay->DrawBox(area.corner + glm::vec2(x, y), {end - x, 1}, color);
    }
}

void DrawTag(std::string_view text, const ScreenInspector::Area& area) {
  const float height = area.size.y / 4;
  const glm::vec2 size = Overlay::TextSize(text, height), margin(3, 0);
  // The box around the text is wider by the margin on both sides, so it ends exactly at the area's
  // lower right corner.
  const glm::vec2 corner = area.corner + area.size - size - margin;
  overlay->DrawBox(corner - margin, size + 2.0f * margin, ink);
  overlay->DrawText(corner, text, paper, height);
}

// Both the SDK that the game calls and an inspector that tells stories what covers the game. It is
// in the list of inspectors only while it has a page.
class DesktopSdk : public Sdk, public ScreenInspector {
 public:
  using Arguments = std::span<const Value>;

  explicit DesktopSdk(std::string profileId);
  // Fails after SetAbsent, so a story has to make the SDK absent before the game opens it.
  bool Open() override { return open_ = !absent_; }
  bool IsOpen() const override { return open_; }
  Value Call(std::string_view method, Arguments arguments) override;

  // For stories
  void SetAbsent() { absent_ = true; }
  // Plans are kept in order, and each one is used up by a single page of its kind.
  void PlanEnd(SdkPage kind, PageEnd end, double delay) { plannedEnds_.push_back({kind, end, delay}); }
  /// From now on, a call with these arguments only returns this answer. Without arguments, that applies to every call.
  void SetAnswer(const std::string& method, std::vector<std::string> arguments, Value answer);
  /// Converts the text to the type that the method returns. Throws StoryError if that isn't possible.
  static Value ReadAnswer(const std::string& method, const std::string& text);
  static void CheckMethod(const std::string& method);
  bool WasCalled(std::string_view method, const std::vector<std::string>& arguments) const;

  std::optional<std::string> Front() override {
    return pages_.empty() ? std::nullopt : std::optional(pages_.front().text);
  }
  // A page fills the whole window, so it covers every object, wherever that is.
  std::string CoverOf(const Object&, glm::vec2) override {
    return pages_.empty() ? std::string() : Format("the page \"{0}\"", pages_.front().text);
  }

 private:
  /// `parameters` has the first letter of each argument's type: text, int, long, float, double or bool. "*" accepts any
  /// arguments.
  struct Method {
    // Methods with the same name but other parameters are separate entries: "tii" stands for a
    // text and two whole numbers.
    std::string_view name, parameters;
    // Returned if there is no action. Its type also tells ReadAnswer how to read a story's answer,
    // so it must have the right type even in entries with an action.
    Value answer;
    // A plain function pointer, so the actions can't capture anything and get the SDK as a
    // parameter.
    Value (*action)(DesktopSdk& sdk, Arguments arguments) = nullptr;
  };
  static const std::vector<Method>& Methods();

  /// How the next page of this kind ends.
  struct PlannedEnd {
    SdkPage kind;
    PageEnd end;
    double delay;  // seconds from the end of the page to its messages
  };
  using OnEnded = std::function<void(PageEnd end, bool shown)>;  // sends the page's messages
  struct Page {
    std::string text;
    PageEnd end;  // how it ends once its bar is full
    double delay;
    OnEnded onEnded;
    // Seconds for which it has been in front. It doesn't grow while the page waits behind another
    // one.
    double elapsed = 0;
  };
  void Show(SdkPage kind, std::string text, OnEnded onEnded = [](PageEnd, bool) {});
  void DrawPage(double seconds);
  // Removes the first page, so references to it are invalid afterwards.
  void EndPage(PageEnd end);
  /// Sends a message of the page that is ending.
  void SendResult(const char* handler, std::string payload) { Send(handler, std::move(payload), resultDelay_); }

  void ShowVideo(const std::string& tag, int reward);
  void ShowFullScreenAd(const std::string& tag);
  void ShowLogin(const char* handler, bool SavedState::* signedIn);
  void Buy(const std::string& bill);
  std::string Config(int id) const;
  Value Remote(const std::string& key, const Value& defaultValue);  // from content/remote_settings.json

  /// An advertisement that is shown while the game goes on.
  struct AdPanel {
    Area area;
    std::string text;
    DecodedImage picture{};  // instead of a plain box; the text becomes a tag in its corner
  };
  void DrawPanels();
  void CheckIconTap();

  SavedState LoadState() const;
  // Reads the file, changes the state and writes it back. Nothing is cached between calls, so a
  // change is on the disk before the next message is sent. If LoadState throws, nothing is
  // written.
  template <class Change> void UpdateState(Change change) {
    SavedState state = LoadState();
    change(state);
    files->Write(stateFile, ToJson(state));
  }

  void Record(std::string_view method, Arguments arguments);

  struct ScriptedAnswer {
    // Empty if the answer applies to calls with any arguments.
    std::vector<std::string> arguments;
    Value answer;
  };
  std::string profileId_;
  bool absent_ = false, open_ = false;
  Asset<Json> remote_;
  // The transparent comparison lets Call search with a string_view, without making a string.
  std::map<std::string, std::vector<std::vector<Value>>, std::less<>> calls_;  // the arguments of all calls, by method
  std::map<std::string, std::vector<ScriptedAnswer>, std::less<>> scriptedAnswers_;
  std::vector<PlannedEnd> plannedEnds_;
  std::vector<Page> pages_;  // the first one is shown
  // The delay of the page that is ending, for SendResult.
  double resultDelay_ = 0;
  // A panel that is shown again replaces the one of the same kind, so there is one banner at most.
  std::map<std::string, AdPanel> panels_;  // by kind
};

DesktopSdk::DesktopSdk(std::string profileId) : profileId_(std::move(profileId)) {
  // Pages are drawn from the paused frames, because the game is suspended as long as there is one.
  // Panels and the icon's taps belong to the frames of the running game.
  application->pausedFrame.Add(this, &DesktopSdk::DrawPage);
  frame->input.Add(this, &DesktopSdk::CheckIconTap);
  frame->beforeDraw.Add(this, &DesktopSdk::DrawPanels);
}

// ---- calls

std::string TextAt(std::span<const Sdk::Value> arguments, std::size_t index) {
  // std::get throws if the argument has another type. The entry's parameter letters, which Call
  // has compared before, rule that out.
  return std::get<std::string>(arguments[index]);
}
int IntAt(std::span<const Sdk::Value> arguments, std::size_t index) { return std::get<int>(arguments[index]); }

/// Where a banner is. The SDK has numbers from 1 to 9 for the corners, edges and the middle of the screen.
ScreenInspector::Area BannerArea(int position) {
  const glm::vec2 screen(window->size());
  // 320 by 50 units at 160 dots per inch. A density of 480 makes it 960 by 150 pixels. An unknown
  // density counts as twice the base size, and the banner is never larger than the window.
  const glm::vec2 size =
      glm::min(glm::vec2(320, 50) * (systemInfo->density > 0 ? systemInfo->density / 160 : 2), screen);
  // Shares of the free space to the left and above: 0 is the left or upper edge, 1 the right or
  // lower one. Position 4 is the middle of the lower edge. In a window 1000 wide, a banner 640
  // wide then starts at 180. Numbers outside 1 to 9 are moved to the nearest valid one.
  static constexpr glm::vec2 alignments[] = {{0, 0}, {0, 1}, {0.5f, 0}, {0.5f, 1}, {0.5f, 0.5f},
                                             {1, 0}, {1, 1}, {0, 0.5f}, {1, 0.5f}};
  return {(screen - size) * alignments[std::clamp(position, 1, 9) - 1], size};
}

const std::vector<DesktopSdk::Method>& DesktopSdk::Methods() {
  using Self = DesktopSdk&;
  using Args = Arguments;
  static const Value none, no = false, yes = true, noText = std::string();
  // Call uses the first entry that fits the name and the types, but ReadAnswer goes by the first
  // entry of that name alone. So a scripted "cacheUrl" answers with text, even for the form that
  // returns nothing. In the actions, the comma operator does the work first and then yields the
  // returned value.
  static const std::vector<Method> methods{
      {"onCreate", "*", none},
      {"onStart", "", none},
      {"onPause", "", none},
      {"onResume", "", none},
      {"onStop", "", none},
      {"onDestroy", "", none},
      {"onQuit", "", none},

      // Advertisements
      {"hasRewardAd", "", yes},
      {"hasRewardAd", "t", yes},
      {"showRewardAd", "i", none,
       [](Self self, Args args) { return self.ShowVideo("custom", IntAt(args, 0)), Value(); }},
      {"showRewardAd", "ti", none,
       [](Self self, Args args) { return self.ShowVideo(TextAt(args, 0), IntAt(args, 1)), Value(); }},
      {"hasFull", "t", yes},
      {"showFullAd", "t", none, [](Self self, Args args) { return self.ShowFullScreenAd(TextAt(args, 0)), Value(); }},
      {"moreGame", "", none},
      {"hasBanner", "t", yes},
      {"showBanner", "i", none,
       [](Self self, Args args) { return self.panels_["banner"] = {BannerArea(IntAt(args, 0)), "Banner"}, Value(); }},
      {"showBanner", "ti", none,
       [](Self self, Args args) { return self.panels_["banner"] = {BannerArea(IntAt(args, 1)), "Banner"}, Value(); }},
      {"showBanner", "tii", none,
       [](Self self, Args args) { return self.panels_["banner"] = {BannerArea(IntAt(args, 1)), "Banner"}, Value(); }},
      {"closeBanner", "", none, [](Self self, Args) { return self.panels_.erase("banner"), Value(); }},
      {"hasNative", "t", yes},
      {"showNativeBanner", "tiit", yes,
       [](Self self, Args args) {
         // The arguments give only the corner. The size is a fixed share of the window.
         const Area area{{IntAt(args, 1), IntAt(args, 2)}, glm::vec2(window->size()) * glm::vec2(0.8f, 0.2f)};
         return self.panels_["native " + TextAt(args, 0)] = {area, "Native banner"}, Value(true);
       }},
      {"showNativeBanner", "tfffft", yes,
       [](Self self, Args args) {
         // This form passes position and size as floats, and std::get needs exactly that type.
         const auto number = [&](std::size_t index) { return std::get<float>(args[index]); };
         return self.panels_["native " + TextAt(args, 0)] = {{{number(1), number(2)}, {number(3), number(4)}},
                                                             "Native banner"},
                                                      Value(true);
       }},
      {"showNative", "ti", none,
       [](Self self, Args args) {
         // The number is the distance from the top as a percentage of the window's height: 50 puts
         // the upper side halfway down.
         const glm::vec2 screen(window->size());
         const Area area{screen * glm::vec2(0.1f, static_cast<float>(IntAt(args, 1)) / 100),
                         screen * glm::vec2(0.8f, 0.2f)};
         return self.panels_["native " + TextAt(args, 0)] = {area, "Native banner"}, Value();
       }},
      {"closeNativeBanner", "t", none,
       [](Self self, Args args) { return self.panels_.erase("native " + TextAt(args, 0)), Value(); }},
      {"hideNative", "t", none,
       [](Self self, Args args) { return self.panels_.erase("native " + TextAt(args, 0)), Value(); }},
      {"hasGlimbetAd", "", yes},
      {"showGlimbetIconAd", "iiiit", none,
       [](Self self, Args args) {
         // The arguments are x, y, width and height in pixels. This is the only panel with a
         // picture, and CheckIconTap finds it by the key "icon".
         const Area area{{IntAt(args, 0), IntAt(args, 1)}, {IntAt(args, 2), IntAt(args, 3)}};
         return self.panels_["icon"] = {area, "Ad", PromotedIcon()}, Value();
       }},
      {"closeGlimbetIconAd", "", none, [](Self self, Args) { return self.panels_.erase("icon"), Value(); }},
      {"showGlimbetBannerAd", "iiiit", none,
       [](Self self, Args args) {
         return self.panels_["own banner"] = {{{IntAt(args, 0), IntAt(args, 1)}, {IntAt(args, 2), IntAt(args, 3)}},
                                              "Own banner"},
                Value();
       }},
      {"closeGlimbetBannerAd", "", none, [](Self self, Args) { return self.panels_.erase("own banner"), Value(); }},
      {"showGlimbetVideoAd", "t", none},

      // Purchases
      {"buy", "i", yes, [](Self self, Args args) { return self.Buy(ToString(args[0])), Value(true); }},
      {"buy", "t", yes, [](Self self, Args args) { return self.Buy(TextAt(args, 0)), Value(true); }},
      {"finishPurchase", "t", none,
       [](Self self, Args args) {
         // An unknown id removes nothing. Until this call, "reportPurchases" keeps reporting the
         // purchase.
         return self.UpdateState([&](SavedState& state) {
           std::erase_if(state.openPurchases, [&](const Purchase& each) { return each.id == TextAt(args, 0); });
         }),
                Value();
       }},
      {"reportPurchases", "", none,
       [](Self self, Args) {
         // The same message as after a successful purchase, so the game can grant what it didn't
         // finish before. This is also how a purchase that ended with `silent` reaches it.
         for (const Purchase& each : self.LoadState().openPurchases)
           self.Send("onPurchase", "0|" + each.bill + "|" + each.id);
         return Value();
       }},

      // Settings
      {"getConfig", "i", noText, [](Self self, Args args) { return Value(self.Config(IntAt(args, 0))); }},
      {"getConfig", "ti", noText},
      {"getRemoteConfigInt", "t", 1, [](Self self, Args args) { return self.Remote(TextAt(args, 0), 1); }},
      {"getRemoteConfigLong", "t", std::int64_t{0}},
      {"getRemoteConfigDouble", "t", 0.0},
      {"getRemoteConfigBoolean", "t", no},
      {"getRemoteConfigString", "t", noText, [](Self self, Args args) { return self.Remote(TextAt(args, 0), noText); }},
      {"getExtraData", "", noText},

      // Counting
      {"trackEvent", "tt", none},
      {"trackEvent", "ttti", none},
      {"trackEventToOrvel", "tt", none},
      {"logFinishLevel", "t", none},
      {"logFinishAchievement", "t", none},
      {"logFinishTutorial", "t", none},
      {"setUserTag", "t", none},
      {"setUserProperty", "tt", none},
      {"UM_setPlayerLevel", "i", none},
      {"UM_onEvent", "t", none},
      {"UM_onEvent", "tt", none},
      {"UM_onEventValue", "*", none},
      {"UM_onPageStart", "t", none},
      {"UM_onPageEnd", "t", none},
      {"UM_startLevel", "t", none},
      {"UM_failLevel", "t", none},
      {"UM_finishLevel", "t", none},
      {"UM_pay", "dtid", none},
      {"UM_buy", "tid", none},
      {"UM_use", "tid", none},
      {"UM_bonus", "tidi", none},

      // People
      {"login", "", none,
       [](Self self, Args) { return self.ShowLogin("onReceiveLoginResult", &SavedState::signedIn), Value(); }},
      {"isLogin", "", no, [](Self self, Args) { return Value(self.LoadState().signedIn); }},
      {"logout", "", none,
       [](Self self, Args) { return self.UpdateState([](SavedState& state) { state.signedIn = false; }), Value(); }},
      {"me", "", noText,
       [](Self self, Args) {
         // The player's id is that of the profile, and the text is empty while nobody is signed
         // in.
         return Value(self.LoadState().signedIn ? ToJson(MakePerson(self.profileId_, "Robin")) : "");
       }},
      {"friends", "", noText,
       [](Self self, Args) { return Value(self.LoadState().signedIn ? ToJson(Friends()) : ""); }},
      {"invite", "", none},
      {"challenge", "tt", none},
      {"like", "", none},
      {"share", "", none, [](Self self, Args) { return self.Show(SdkPage::other, "Share the game"), Value(); }},
      {"rate", "", none, [](Self self, Args) { return self.Show(SdkPage::other, "Rate the game"), Value(); }},
      {"loginGoogle", "", none,
       [](Self self, Args) { return self.ShowLogin("onLoginGoogle", &SavedState::signedInToGoogle), Value(); }},
      {"isGoogleLogin", "", no, [](Self self, Args) { return Value(self.LoadState().signedInToGoogle); }},
      {"silentLoginGoogle", "", none,
       [](Self self, Args) {
         // No page appears: it only reports whether an earlier login is still remembered, "0" for
         // yes and "1" for no.
         return self.Send("onSilentLoginGoogle", self.LoadState().signedInToGoogle ? "0" : "1"), Value();
       }},
      {"logoutGoogle", "", none,
       [](Self self, Args) {
         // The state is saved first, so that it already holds when the message arrives.
         self.UpdateState([](SavedState& state) { state.signedInToGoogle = false; });
         return self.Send("onLogoutGoogle", "0"), Value();
       }},
      {"updateGoogleAchievement", "ti", none,
       [](Self self, Args args) {
         // The new step replaces the old one, even if it is lower.
         self.UpdateState([&](SavedState& state) { state.achievements[TextAt(args, 0)] = IntAt(args, 1); });
         return self.Send("onUpdateAchievement", TextAt(args, 0) + "|0"), Value();
       }},
      {"showGoogleAchievements", "", none,
       [](Self self, Args) {
         std::string text = "Achievements";
         // One line for each achievement, in the form "id: step".
         for (const auto& [id, step] : self.LoadState().achievements) text += Format("\n{0}: {1}", id, step);
         return self.Show(SdkPage::other, text), Value();
       }},
      {"updateGoogleLeaderBoard", "tl", none},
      {"showGoogleLeaderBoards", "", none},
      {"showGoogleLeaderBoards", "t", none},

      // The device
      {"hasNotch", "", no},
      {"hasApp", "t", no},
      {"launchApp", "t", none},
      {"getApp", "t", none,
       [](Self self, Args args) { return self.Show(SdkPage::other, "Store page of " + TextAt(args, 0)), Value(); }},
      {"isNetworkConnected", "", yes},
      {"hasGDPR", "", yes},
      {"resetGDPR", "", none},
      {"alert", "tt", none},
      {"toast", "t", none},
      {"support", "tt", none},
      {"pushMessage", "tttibtttibtt", none},
      {"pushLocalMessage", "tttiibtt", none},
      {"cacheUrl", "t", noText},
      {"cacheUrl", "it", none},
      {"encodeParams", "t", noText, [](Self, Args args) { return Value(EncodeAsDesktopSdk(TextAt(args, 0))); }},
  };
  return methods;
}

/// Whether the words of a story match these arguments.
bool Matches(const std::vector<std::string>& words, std::span<const Sdk::Value> arguments) {
  // Both ranges are compared to their ends, so a different number of arguments is no match.
  return std::equal(words.begin(), words.end(), arguments.begin(), arguments.end(),
                    [](const std::string& word, const Sdk::Value& argument) {
                      // Texts must match exactly, while other values are compared as text without
                      // regard to case: the word "True" matches the value true.
                      const auto* text = std::get_if<std::string>(&argument);
                      return text ? *text == word : EqualIgnoringCase(ToString(argument), word);
                    });
}

/// Records equal calls only once, since the game makes some calls in every frame.
void DesktopSdk::Record(std::string_view method, Arguments arguments) {
  const auto found = calls_.find(method);
  // The key is copied into a string only at a method's first call.
  auto& calls = found != calls_.end() ? found->second : calls_[std::string(method)];
  if (std::ranges::none_of(calls, [&](Arguments known) { return std::ranges::equal(known, arguments); }))
    calls.emplace_back(arguments.begin(), arguments.end());
}

Sdk::Value DesktopSdk::Call(std::string_view name, Arguments arguments) {
  // Comes before the search, so a story's condition also sees calls that have a scripted answer or
  // that no entry fits.
  Record(name, arguments);
  std::string letters;
  // The index of the type in Value picks its letter, so this string must keep the order of Value's
  // alternatives. A text and two ints give "tii". The dash stands for an empty value, which no
  // entry but one with "*" accepts.
  for (const Value& argument : arguments) letters += "-bilfdt"[argument.index()];

  for (const Method& method : Methods()) {
    if (method.name != name || (method.parameters != letters && method.parameters != "*")) continue;
    // A scripted answer replaces the action too: after one for "buy", no page appears and no
    // purchase is stored.
    if (const auto found = scriptedAnswers_.find(name); found != scriptedAnswers_.end()) {
      const ScriptedAnswer* fitting = nullptr;
      // An answer with matching arguments wins over one for all calls, whichever was set first.
      // With one answer for any "hasFull" and another for "hasFull" with "shop", a call with
      // "shop" gets the second, and other calls get the first.
      for (const ScriptedAnswer& each : found->second)
        if (Matches(each.arguments, arguments) || (each.arguments.empty() && !fitting)) fitting = &each;
      if (fitting) return fitting->answer;  // the method does nothing else
    }
    return method.action ? method.action(*this, arguments) : method.answer;
  }
  std::string call(name);
  for (const Value& argument : arguments) call += ' ' + ToString(argument);
  // The game gets an empty value and goes on. The message contains the arguments, since a wrong
  // type among them also leads here.
  LogError("The SDK has no such method: " + call);
  return {};
}

std::string DesktopSdk::Config(int id) const {
  // "en-US" gives "en" for id 6 and "US" for id 7. Without a region, id 7 is empty.
  const std::vector<std::string> language = Split(systemInfo->language, '-');
  switch (id) {
    case 1: return "1";  // the application's id
    case 3: return "1";  // the version of the SDK's interface
    case 4: return ToString(window->size().x);
    case 5: return ToString(window->size().y);
    case 6: return language.front();
    case 7: return language.size() > 1 ? language.back() : std::string();
    case 8: return ToString(systemInfo->versionNumber);
    case 9: return systemInfo->version;
    case 10: return "play.desktop";
    case 11: return systemInfo->deviceId;
    default: return {};
  }
}

Sdk::Value DesktopSdk::Remote(const std::string& key, const Value& defaultValue) {
  // Loaded at the first request and then kept. While it couldn't be loaded, each request tries
  // again and gets the default value.
  if (!remote_) remote_ = Load<Json>("remote_settings");
  const Json* setting = remote_ ? Member(*remote_, key) : nullptr;
  if (!setting) return defaultValue;
  // The type of the default decides the type of the result. The default itself is only for a
  // missing setting: one that is there but isn't a number gives 0.
  if (std::holds_alternative<int>(defaultValue)) return ParseInt(play::TextOf(*setting)).value_or(0);
  return play::TextOf(*setting);
}

SavedState DesktopSdk::LoadState() const {
  // If the file can't be read now, it may be readable later. So this throws, and the file isn't overwritten.
  const std::optional<std::string> text = ReadFile(files->Resolve(stateFile));
  // There is no file before the first change, which is the same as a fresh state.
  if (!text) return {};
  try {
    return FromJson<SavedState>(*text);
  } catch (const std::exception& damage) {
    // SetAside is called within the arguments of the message. Without it, the damaged file would
    // keep its name and be read again by the next call.
    LogError(Format("The SDK's stand-in starts afresh: {0} is damaged ({1}) and is now called {2}", stateFile,
                    damage.what(), files->SetAside(stateFile)));
    return {};
  }
}

// ---- pages

bool WasTapped(const ScreenInspector::Area& area) {
  for (const Touch& touch : touches->all()) {
    // Touches count y from the bottom, areas from the top. In a window 1000 high, a touch at 900
    // is 100 below the upper edge.
    const glm::vec2 point(touch.position.x, static_cast<float>(window->size().y) - touch.position.y),
        inside = point - area.corner;
    // Only a lifted finger counts, wherever it came down. The right and lower sides are excluded,
    // so areas that adjoin don't share a tap.
    if (touch.phase == TouchPhase::Ended && inside.x >= 0 && inside.y >= 0 && inside.x < area.size.x &&
        inside.y < area.size.y)
      return true;
  }
  return false;
}

void DesktopSdk::Show(SdkPage kind, std::string text, OnEnded onEnded) {
  PlannedEnd planned{kind, PageEnd::finished, 0};
  // Takes the oldest plan for this kind and removes it. Plans for other kinds stay, and without a
  // plan the page finishes normally.
  const auto found =
      std::find_if(plannedEnds_.begin(), plannedEnds_.end(), [&](const PlannedEnd& each) { return each.kind == kind; });
  if (found != plannedEnds_.end()) {
    planned = *found;
    plannedEnds_.erase(found);
  }
  // The messages are sent from within this call, and the game isn't suspended. `shown` is false,
  // so that callers leave out messages about closing a page.
  if (planned.end == PageEnd::failed) {
    resultDelay_ = planned.delay;
    onEnded(PageEnd::failed, false);
    return;
  }
  // Only the first page adds the inspector, and EndPage removes it with the last one. Otherwise it
  // would be in the list several times.
  if (pages_.empty()) screenInspectors->push_back(this);  // stories now see the page in front of the game
  pages_.push_back({std::move(text), planned.end, planned.delay, std::move(onEnded)});
  // Called once for each page, also for those that wait behind another. EndPage calls Resume just
  // as often.
  application->Suspend();
}

void DesktopSdk::EndPage(PageEnd end) {
  // The page is taken out before its callback runs. So the callback may open another page without
  // disturbing this one.
  const Page page = std::move(pages_.front());
  pages_.erase(pages_.begin());
  if (pages_.empty()) std::erase(*screenInspectors, static_cast<ScreenInspector*>(this));
  // Must be set before onEnded, whose messages use it.
  resultDelay_ = page.delay;
  page.onEnded(end, true);
  application->Resume();
}

void DesktopSdk::DrawPage(double seconds) {
  if (pages_.empty()) return;
  Page& page = pages_.front();
  // Only the page in front gets older, so each page in the queue has its full time.
  page.elapsed += seconds;
  const glm::vec2 screen(window->size());
  overlay->DrawBox({0, 0}, screen, paper);

  const float widest = screen.x * 0.86f;
  // Starts at a fourteenth of the window's width and shrinks in steps of 4 until the text fits, or
  // until it is no more than 8 high. A very long text can therefore still be too wide.
  float height = screen.x / 14;
  while (height > 8 && Overlay::TextSize(page.text, height).x > widest) height -= 4;
  // Centred in the upper 70 percent of the window.
  overlay->DrawText((screen * glm::vec2(1, 0.7f) - Overlay::TextSize(page.text, height)) / 2.0f, page.text, ink,
                    height);

  constexpr double length = 2;
  const glm::vec2 bar = screen * glm::vec2(0.1f, 0.6f), barSize = screen * glm::vec2(0.8f, 0.015f);
  overlay->DrawBox(bar, barSize, faint);
  // Half a second of the two fills a quarter of the bar. The minimum keeps a long last frame from
  // drawing beyond its end.
  overlay->DrawBox(bar, barSize * glm::vec2(std::min(page.elapsed / length, 1.0), 1), lit);

  std::optional<PageEnd> end;
  float left = 0.1f;
  // The buttons start at 10 and 55 percent of the width, and each is 35 percent wide.
  for (const auto& [name, meaning] : {std::pair("Fail", PageEnd::failed), std::pair("Close", PageEnd::closed)}) {
    const Area button{screen * glm::vec2(left, 0.8f), screen * glm::vec2(0.35f, 0.08f)};
    overlay->DrawBox(button.corner, button.size, faint);
    overlay->DrawText(button.middle() - Overlay::TextSize(name, screen.x / 18) / 2.0f, name, ink, screen.x / 18);
    if (WasTapped(button)) end = meaning;
    left += 0.45f;
  }
  // If the bar is full in the same frame as a tap, the planned end wins.
  if (page.elapsed >= length) end = page.end;
  // The last step, because `page` refers to the element that EndPage removes.
  if (end) EndPage(*end);
}

void DesktopSdk::ShowVideo(const std::string& tag, int reward) {
  // Captures copies, since the callback runs long after this call has returned.
  Show(SdkPage::video, Format("Video for reward {0}", reward), [this, tag, reward](PageEnd end, bool shown) {
    if (end == PageEnd::silent) return;
    // For a reward of 50 and the tag "shop", a finished video sends "0|50|shop", and one that was
    // closed or failed sends "1|50|shop". The message about closing follows only if there was a
    // page.
    SendResult("onReceiveReward", Format("{0}|{1}|{2}", end == PageEnd::finished ? 0 : 1, reward, tag));
    if (shown) SendResult("onVideoAdClosed", tag);
  });
}

void DesktopSdk::ShowFullScreenAd(const std::string& tag) {
  Show(SdkPage::full, "Advertisement " + tag, [this, tag](PageEnd end, bool shown) {
    // An advertisement that fails without a page sends nothing. Once it has been shown, both
    // messages are sent even if its Fail button was tapped.
    if (!shown || end == PageEnd::silent) return;
    SendResult("onAdShow", "1|" + tag);
    SendResult("onFullAdClosed", tag);
  });
}

// `signedIn` points to the member to set, so both kinds of login share this code. `handler` is
// kept as a bare pointer until the page ends, so it must be a literal or live as long.
void DesktopSdk::ShowLogin(const char* handler, bool SavedState::* signedIn) {
  Show(SdkPage::login, "Sign in", [=, this](PageEnd end, bool) {
    // Saved before the message is sent, so that "isLogin" is already true when the game handles
    // it.
    if (end == PageEnd::finished) UpdateState([=](SavedState& state) { state.*signedIn = true; });
    if (end != PageEnd::silent) SendResult(handler, end == PageEnd::finished ? "0" : "1");
  });
}

void DesktopSdk::Buy(const std::string& bill) {
  Show(SdkPage::purchase, "Buy product " + bill, [this, bill](PageEnd end, bool) {
    // Without a purchase, the last field, its id, is empty: "1|" begins the message of a failure,
    // "2|" that of a cancelled page.
    if (end == PageEnd::failed || end == PageEnd::closed)
      return SendResult("onPurchase", (end == PageEnd::failed ? "1|" : "2|") + bill + "|");
    std::string id;
    // A silent end also stores the purchase: it has been paid for, but the game hears of it only
    // through "reportPurchases". The purchase is stored before the message, so "finishPurchase"
    // can find it.
    UpdateState([&](SavedState& state) {
      id = Format("purchase-{0}", ++state.purchases);
      state.openPurchases.push_back({id, bill});
    });
    if (end == PageEnd::finished) SendResult("onPurchase", "0|" + bill + "|" + id);
  });
}

// ---- advertisements during the game

void DesktopSdk::DrawPanels() {
  // Drawn in the order of their keys, so where two panels overlap, the later key is on top.
  for (const auto& [kind, panel] : panels_) {
    if (!panel.picture.pixels.empty()) {
      DrawPicture(panel.picture, panel.area);
      DrawTag(panel.text, panel.area);
      continue;
    }
    overlay->DrawBox(panel.area.corner, panel.area.size, paper);
    // Half the panel's height, but 32 at most: a panel 50 high has text of 25, and one 100 high
    // has text of 32.
    const float height = std::min(panel.area.size.y / 2, 32.0f);
    overlay->DrawText(panel.area.middle() - Overlay::TextSize(panel.text, height) / 2.0f, panel.text, ink, height);
  }
}

void DesktopSdk::CheckIconTap() {
  const auto icon = panels_.find("icon");
  if (icon == panels_.end() || !WasTapped(icon->second.area)) return;
  constexpr std::string_view picture = "promoted_game.png";
  // Written before the message is sent, because the message tells the game the path of this file.
  files->Write(picture, ReadContent("standins/server/pictures/sock_cover.png"));
  const Json promoted{{"filePath", files->Resolve(picture)}, {"storeUrl", "market://details?id=play.other"}};
  Send("onGlimbetIconClicked", promoted.dump());
}

// ---- for stories

Sdk::Value DesktopSdk::ReadAnswer(const std::string& name, const std::string& text) {
  for (const Method& method : Methods()) {
    if (method.name != name) continue;
    // Stays empty if the text can't be parsed as the method's type, or if the method returns
    // nothing. Both then throw.
    std::optional<Value> answer;
    std::visit(
        [&](const auto& defaultAnswer) {
          using T = std::decay_t<decltype(defaultAnswer)>;
          if constexpr (std::is_same_v<T, bool>) answer = ParseBool(text);
          else if constexpr (std::is_same_v<T, int>) answer = ParseInt(text);
          else if constexpr (std::is_same_v<T, std::int64_t>) answer = ParseLong(text);
          else if constexpr (std::is_same_v<T, double>) answer = ParseDouble(text);
          else if constexpr (std::is_same_v<T, std::string>) answer = text;
        },
        method.answer);
    if (!answer) throw StoryError(Format("{0} can't answer \"{1}\"", name, text));
    return *answer;
  }
  // No entry has this name, so this throws, and the return after it isn't reached.
  CheckMethod(name);
  return {};
}

void DesktopSdk::CheckMethod(const std::string& name) {
  for (const Method& method : Methods())
    if (method.name == name) return;
  throw StoryError(Format("the SDK has no method \"{0}\"", name));
}

void DesktopSdk::SetAnswer(const std::string& method, std::vector<std::string> arguments, Value answer) {
  std::vector<ScriptedAnswer>& all = scriptedAnswers_[method];
  // A new answer for the same arguments replaces the old one. Otherwise both would stay in the
  // list.
  std::erase_if(all, [&](const ScriptedAnswer& each) { return each.arguments == arguments; });
  all.push_back({std::move(arguments), std::move(answer)});
}

bool DesktopSdk::WasCalled(std::string_view method, const std::vector<std::string>& arguments) const {
  const auto calls = calls_.find(method);
  // Without arguments, any call of the method is enough.
  return calls != calls_.end() && std::ranges::any_of(calls->second, [&](Arguments had) {
           return arguments.empty() || Matches(arguments, had);
         });
}

DesktopSdk& StandIn() {
  // Looked up when a command runs, since the program may have been started with another SDK.
  if (auto* standIn = dynamic_cast<DesktopSdk*>(&sdk())) return *standIn;
  throw StoryError("this program has another SDK");
}

template <Enumerated E> E ReadName(Words& words) {
  // The list of names is used both for the hint about the expected word and for the error.
  const std::string all = Join(EnumValues<E>(), ", "), name = words.Text("one of " + all);
  const std::optional<E> value = FromName<E>(name);
  if (!value) throw StoryError(Format("\"{0}\" isn't one of {1}", name, all));
  return *value;
}

// Reads the words after "sdk", such as "next video closed after 1" or "answer hasFull shop =
// false". Names and values are checked while reading, so a mistake is reported before the step
// runs. The returned steps hold copies of what was read.
StoryCommand::Effect ReadSdkCommand(Words& words) {
  if (words.Take("absent"))
    return {.step = StoryCommand::Once([] { StandIn().SetAbsent(); }), .early = true, .lasting = true};
  if (words.Take("answer")) {
    const std::string method = words.Text("a method");
    // The words before "=" are the arguments. If there are none, the answer applies to every call
    // of the method.
    std::vector<std::string> arguments;
    while (!words.Take("=")) arguments.push_back(words.Text("= and the answer"));
    const Sdk::Value answer = DesktopSdk::ReadAnswer(method, words.Text("the answer"));
    return {.step = StoryCommand::Once([=] { StandIn().SetAnswer(method, arguments, answer); }),
            .early = true,
            .lasting = true};
  }
  if (words.Take("next")) {
    const SdkPage kind = ReadName<SdkPage>(words);
    const PageEnd end = ReadName<PageEnd>(words);
    // Without "after", the messages are sent with no delay.
    const double delay = words.TakeNumberAfter("after").value_or(0);
    return {.step = StoryCommand::Once([=] { StandIn().PlanEnd(kind, end, delay); }), .early = true};
  }
  if (words.Take("message")) {
    // The payload may be left out and is then empty. The message is sent without any page or
    // change of the saved state.
    const std::string handler = words.Text("a handler"), payload = words.empty() ? std::string() : words.Text("");
    return {.step = StoryCommand::Once([=] { StandIn().Send(handler, payload); }), .early = true};
  }
  throw StoryError("absent, answer, next or message is missing");
}
const StoryCommand sdkCommand("sdk", ReadSdkCommand);

// True once the method has been called with the given arguments at any time since the SDK was
// made. An unknown method is an error while reading, since the condition could otherwise wait for
// it in vain.
const StoryCondition sdkCondition("sdk", [](Words& words) -> StoryCondition::Check {
  const std::string method = words.Text("a method");
  DesktopSdk::CheckMethod(method);
  std::vector<std::string> arguments;
  while (!words.empty()) arguments.push_back(words.Text(""));
  return [=] { return StoryCondition::Finding{StandIn().WasCalled(method, arguments), "it was not called"}; };
});

}  // namespace

// The class is local to this file, so other code creates it here and knows it only as an Sdk.
std::unique_ptr<Sdk> MakeDesktopSdk(std::string profileId) {
  return std::make_unique<DesktopSdk>(std::move(profileId));
}

std::string EncodeAsDesktopSdk(std::string_view text) {
  // Base64 turns each 3 bytes, or a rest of 1 or 2, into 4 characters: 5 bytes become 8.
  // EVP_EncodeBlock also writes a zero after them, which falls on the string's own terminator, so
  // no extra space is needed.
  std::string encoded((text.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()), reinterpret_cast<const unsigned char*>(text.data()),
                  static_cast<int>(text.size()));
  return encoded;
}

}  // namespace play
