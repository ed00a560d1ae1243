/*
 * Counts the starts in the preferences, then in each frame refreshes the clocks, lets back stop or
 * resume game time, and turns finished touches into marker moves, button taps or crates. Videos
 * and purchases are asked for through the SDK, and their results arrive later in HearSdk, which
 * hands a successful purchase to Grant. The remaining methods tell a story where a box is, what it
 * says and what covers it.
 */
#include "dev/yard/yard.h"

#include "dev/yard/yard_box.h"
#include "dev/yard/yard_marker.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/back.h"
#include "engine/device/preferences.h"
#include "engine/device/sdk.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"

namespace play {

DEFINE(Yard)

void Yard::Created() {
  sights->push_back(this);
  preferences->Write("starts", preferences->ReadInt("starts") + 1);
  starts->text = Format("Started {0} times", preferences->ReadInt("starts"));
  goods->text = Format("Goods: {0}", preferences->ReadInt("goods"));

  application->pauseChanged.Add(this, &Yard::ChangePause);
  // It listens before it opens the SDK, so that a message sent right away is heard.
  sdk().message.Add(this, &Yard::HearSdk);
  sdk().Open();
  sdk().Tell("reportPurchases");
}

void Yard::ChangePause(bool paused) {
  if (!paused) sdk().Tell("reportPurchases");
}

/// Each line is only written when it changes, so that the other frames allocate nothing.
void Yard::ShowClocks() {
  if (const DateTime today = clock.local().midnight(); std::exchange(shownDay_, today) != today)
    date->text = Split(Text(today), ' ').front();
  // Whole tenths are compared because that is what is shown: 12.34 seconds give 123, and the text
  // stays "Game 12.3" until 124.
  if (const int tenths = Truncate(clock.gameTime * 10); std::exchange(shownGameTime_, tenths) != tenths)
    gameTime->text = Format("Game {0:F1}", tenths / 10.0);
  if (const int tenths = Truncate(clock.realTime * 10); std::exchange(shownRealTime_, tenths) != tenths)
    realTime->text = Format("Real {0:F1}", tenths / 10.0);
}

void Yard::Step() {
  ShowClocks();
  if (TakeBack()) clock.timeScale = clock.timeScale > 0 ? 0 : 1;

  for (const Touch& touch : touches->all()) {
    // Kept by the finger's id, since several fingers can be down at once.
    if (touch.phase == TouchPhase::Began) began_[touch.id] = touch.position;
    if (touch.phase != TouchPhase::Ended) continue;
    const glm::vec2 way = touch.position - began_[touch.id];
    const float swipe = static_cast<float>(window->size().x) / 8;
    // The limit is an eighth of the width, 90 pixels on a screen of 720. Going further sideways is
    // a swipe, staying within it both ways is a tap, and a mainly vertical pull does nothing.
    if (std::abs(way.x) > swipe) marker->Move(way.x > 0 ? 1 : -1);
    else if (std::abs(way.y) < swipe) Tap(touch.position);
  }
}

void Yard::Tap(glm::vec2 pixel) {
  // Touches count from the bottom and boxes from the top, so y is turned around. A button uses up
  // the tap, and no crate falls behind it.
  if (const YardBox* button = ButtonAt({pixel.x, static_cast<float>(window->size().y) - pixel.y}))
    return button->onTap();
  CopyAt(*crate->root, glm::vec3(ToYard(pixel), 0), {1, 0, 0, 0}, &*crates);
}

// ---- the SDK

void Yard::ShowVideo(int reward) {
  if (!sdk().Ask("hasRewardAd", false)) {
    outcome->text = "There is no video";
    return;
  }
  // Written before the SDK is told, or it could overwrite a result that comes back at once.
  outcome->text = "Video...";
  sdk().Tell("showRewardAd", reward);
}

void Yard::Buy(int bill) { sdk().Ask("buy", false, bill); }

void Yard::HearSdk(std::string_view handler, std::string_view payload) {
  const std::vector<std::string> parts = Split(payload, '|');
  // The first part is 0 on success: "0|25" shows "Reward 25". A purchase brings its product and
  // its own name as second and third part; at() throws if a part that is needed is absent.
  if (handler == "onReceiveReward") outcome->text = parts.at(0) == "0" ? "Reward " + parts.at(1) : "No reward";
  if (handler == "onPurchase" && parts.at(0) == "0") Grant(parts.at(1), parts.at(2));
}

/// First the goods are safe, then the purchase is over; one that is reported again in between grants nothing more.
void Yard::Grant(const std::string& bill, const std::string& purchase) {
  if (preferences->ReadText("granted") != purchase) {
    preferences->Write("granted", purchase);
    preferences->Write("goods", preferences->ReadInt("goods") + 1);
    preferences->Save();
    goods->text = Format("Goods: {0}", preferences->ReadInt("goods"));
    LogInfo("Granted product " + bill, this);
  }
  // This is also sent when nothing was granted, so that a purchase reported a second time still
  // comes to its end.
  sdk().Tell("finishPurchase", purchase);
}

// ---- what a story asks

std::optional<Sight::Area> Yard::AreaOf(const Object& object) {
  const YardBox* box = object.Get<YardBox>();
  return box ? std::optional(box->AreaOnScreen()) : std::nullopt;
}

std::optional<std::string> Yard::TextOf(const Object& object) {
  const YardBox* box = object.Get<YardBox>();
  return box ? std::optional(box->text) : std::nullopt;
}

std::string Yard::CoverOf(const Object& object, glm::vec2 point) {
  const YardBox* button = ButtonAt(point);
  // A button doesn't cover itself; for it, and where there is no button, the answer is empty.
  return button && &button->object() != &object ? button->Path() : std::string();
}

YardBox* Yard::ButtonAt(glm::vec2 pixel) const {
  // Where buttons overlap, the first one found gets the tap. Boxes without an action are passed
  // over, so a mere text doesn't block what is behind it.
  for (YardBox* box : GetAllBelow<YardBox>())
    if (!box->onTap.empty() && box->Contains(pixel)) return box;
  return nullptr;
}

}  // namespace play
