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

/// The loading screen. It loads the shared scene and the cities while the player reads tips, then removes itself.
class LoadScene : public Component {
 public:
  COMPONENT(LoadScene, slider, background, particle, tipLabel, tipLabelKeys, delayTime, failure, failureText, goOnBtn,
            againBtn)
  ACTIONS(LoadScene, TryAgain, GoOn)
  Ref<Bar> slider;
  Ref<Picture> background;
  Ref<Object> particle;  // appears when the bar has passed 20%
  Ref<Label> tipLabel;
  std::vector<std::string> tipLabelKeys;
  float delayTime = 3;  // seconds for each tip

  // What the player sees when a scene can't be loaded
  Ref<Object> failure;
  Ref<Label> failureText;
  Ref<Anchor> goOnBtn, againBtn;
  void TryAgain() { answer_ = Answer::TryAgain; }
  void GoOn() { answer_ = Answer::GoOn; }  // continues without the city that has failed

  static inline Global<bool> finished;  // everything is loaded and active; stays true

  void Enabled() override;
  void Disabled() override;
  void Started() override;

 private:
  struct Loading {
    std::string name;
    SceneRequest request;
    bool HasFailed() const { return request.done() && !request.succeeded(); }
    bool IsReady() const;  // it is loaded, and waits to be activated
  };
  Routine Load();
  Routine BeginLoading();
  Routine AskAboutFailures();
  Routine MoveBarUntil(bool (*isOver)(const Loading& loading));
  Routine ShowTips();
  void ShowFailure(const std::string& scene, bool canGoOn);
  void MoveBar(float by);

  std::vector<Loading> loadings_;    // in the order in which they began
  float barValue_ = 0, barMax_ = 0;  // the end of the bar is 100 for each scene
  int checkCount_ = 0;               // how often the progress of a scene was checked

  enum class Answer { None, TryAgain, GoOn };
  Answer answer_ = Answer::None;
};

}  // namespace play
