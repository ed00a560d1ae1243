#pragma once

#include <any>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ref_target.h"

namespace play {

class Object;
class Panel;
class UIBaseScreen;
class UIScreenController;

/// The popups that are open, and those that wait for their turn. The first one is in front and takes the touches. If a
/// popup was pushed over another one, the other one stays visible behind it.
class PopupQueue {
 public:
  explicit PopupQueue(UIScreenController& owner) : owner_(owner) {}

  /// A popup is loaded only once, and shows all requests for it in turn.
  struct PopupRequest {
    std::string name;
    std::any arguments = {};
    std::function<void()> onClosed = {};
    bool shown = false;  // its turn has come, and the popup is showing it
  };

  bool empty() const { return requests_.empty(); }
  std::string front() const { return empty() ? std::string() : requests_.front().name; }
  std::vector<std::string> names() const;
  const std::string& closing() const { return closing_; }  // the popup that is closing (of several, the last one)
  bool Contains(std::string_view name) const;
  bool hidesModels() const { return hidesModels_; }

  void Push(PopupRequest request);
  void Queue(PopupRequest request);
  void QueueNext(PopupRequest request);
  void Close(const std::string& name);       // ends the popup's first request; does nothing if it has none
  void CloseShown(const std::string& name);  // does nothing if that request hasn't been shown yet
  void DelayAll();                           // puts all requests aside
  void DelayWaiting();                       // puts aside only the requests that haven't been shown yet
  void RequeueDelayed();                     // puts them back into the queue
  /// Whether the view stays dim after the last popup has closed, because a screen is about to cover it.
  void KeepDim(bool dim);

 private:
  void ActivateNext(const std::string& pushedOver = {});
  void UpdateFocus() const;
  void PutInFront(const std::string& name, const UIBaseScreen& popup);
  std::string ShadedPopup() const;
  Object* Shade() const;  // the queue's own; null if the scene has none
  void PutShadeBehind(const UIBaseScreen& popup) const;
  void TakeOverShade(const UIBaseScreen& popup);
  void Fade(Object* shade, bool on) const;
  void ShadeBehindFront() const;
  void OnClosed(const PopupRequest& request);
  void ShowModels();

  UIScreenController& owner_;
  std::vector<PopupRequest> requests_, delayed_;
  std::string closing_;
  bool active_ = false;       // a popup is open, or still closing
  bool frontCloses_ = false;  // the popup in front is closing, and no other one has opened since
  bool hidesModels_ = false;
  bool keepsDim_ = false;

  /// A panel that has been raised. It gets its old depth back when its popup has closed.
  struct RaisedPanel {
    std::string popup;
    Ref<Panel> panel;
    int depth = 0;  // before it was raised
  };
  std::vector<RaisedPanel> raisedPanels_;
};

}  // namespace play
