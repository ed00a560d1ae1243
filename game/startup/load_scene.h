#pragma once

#include <string>
#include <vector>

#include "engine/content/scenes.h"
#include "engine/core/component.h"
#include "engine/core/global.h"

namespace play {

class Anchor;
class Bar;
class Label;
class Object;
class Picture;

/// The loading screen: brings in the shared scene and the cities while the player reads a tip, then removes itself.
class LoadScene : public Component {
 public:
  COMPONENT(LoadScene, slider, background, particle, tipLabel, tipLabelKeys, delayTime, failure, failureText, goOnBtn,
            againBtn)
  ACTIONS(LoadScene, TryAgain, GoOn)
  Ref<Bar> slider;
  Ref<Picture> background;
  Ref<Object> particle;  // appears once the bar has got going
  Ref<Label> tipLabel;
  std::vector<std::string> tipLabelKeys;
  float delayTime = 3;  // seconds for each tip

  // What the player sees when a scene can't be loaded
  Ref<Object> failure;
  Ref<Label> failureText;
  Ref<Anchor> goOnBtn, againBtn;
  void TryAgain() { answer_ = Answer::TryAgain; }
  void GoOn() { answer_ = Answer::GoOn; }  // without that city

  static inline Global<bool> finished;  // everything is there and active, for good

  void Enabled() override;
  void Disabled() override;
  void Started() override;

 private:
  struct Loading {
    std::string name;
    SceneRequest request;
    bool HasFailed() const { return request.done() && !request.succeeded(); }
    bool IsReady() const;  // only waits to become active
  };
  Routine Load();
  Routine Begin();
  Routine AskAboutFailures();
  Routine FollowUntil(bool (*isOver)(const Loading& loading));
  Routine ShowTips();
  void ShowFailure(const std::string& scene, bool canGoOn);
  void Advance(float by);

  std::vector<Loading> loadings_;  // in the order in which they began
  float shown_ = 0, total_ = 0;    // by the bar, in hundredths of a scene
  int looks_ = 0;                  // at how far the scenes are

  enum class Answer { None, TryAgain, GoOn };
  Answer answer_ = Answer::None;
};

}  // namespace play
