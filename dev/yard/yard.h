#pragma once

#include <map>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "engine/stories/sight.h"

namespace play {

class YardBox;
class YardMarker;

/// The small scene that shows the ground at work: swipes move the marker, a tap drops a crate, back pauses, and the
/// buttons ask the SDK for a video and a purchase.
class Yard : public Component, public Sight {
 public:
  COMPONENT(Yard, marker, crate, crates, date, gameTime, realTime, starts, outcome, goods)
  ACTIONS(Yard, ShowVideo, Buy)
  Ref<YardMarker> marker;
  Asset<Template> crate;
  Ref<Object> crates;  // where they are put
  Ref<YardBox> date, gameTime, realTime, starts, outcome, goods;

  void ShowVideo(int reward);
  void Buy(int bill);

  std::optional<std::string> Front() override { return "Yard"; }
  std::optional<Area> AreaOf(const Object& object) override;
  std::optional<std::string> TextOf(const Object& object) override;
  std::string CoverOf(const Object& object, glm::vec2 point) override;

 private:
  void Created() override;
  void Step() override;
  void ShowClocks();
  void Tap(glm::vec2 pixel);
  void HearSdk(std::string_view handler, std::string_view payload);
  void Grant(const std::string& bill, const std::string& purchase);
  void ChangePause(bool paused);
  YardBox* ButtonAt(glm::vec2 pixel) const;

  std::map<int, glm::vec2> began_;  // where each finger came down
  DateTime shownDay_;
  int shownGameTime_ = -1, shownRealTime_ = -1;  // tenths of a second
};

}  // namespace play
