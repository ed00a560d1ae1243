#pragma once

#include <any>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/listener.h"

namespace play {

class Panel;
class UIBaseScreen;
class UIScreenController;

/// The popups that are open, and those that wait for their turn. The first one is in front and takes the touches. If a
/// popup was pushed over another one, the other one stays visible behind it.
class PopupQueue {
 public:
  explicit PopupQueue(UIScreenController& owner) : owner_(owner) {}

  /// One request to show a popup. The popup itself is loaded only once, and shows all its openings in turn.
  struct Opening {
    std::string name;
    std::any arguments = {};
    std::function<void()> closed = {};
    bool shown = false;  // its turn has come, and the popup is showing it
  };

  bool empty() const { return openings_.empty(); }
  std::string front() const { return empty() ? std::string() : openings_.front().name; }
  std::vector<std::string> names() const;
  const std::string& leaving() const { return leaving_; }  // the popup that is closing (of several, the last one)
  bool Contains(std::string_view name) const;

  void Push(Opening opening);
  void Queue(Opening opening);
  void QueueNext(Opening opening);
  void Remove(const std::string& name);  // does nothing if the popup isn't in the queue
  void RemoveShown(const std::string& name);
  void SaveAndDelay();
  void DelayWaiting();  // puts aside only the openings that haven't been shown yet
  void RequeueDelayed();
  /// Whether the view stays dim after the last popup has closed, because a screen is about to cover it.
  void KeepDim(bool dim);

 private:
  void ActivateNext(const std::string& pushedOver = {});
  void ShareFocus() const;
  void PutInFront(const std::string& name, const UIBaseScreen& popup);
  std::string ShadedPopup() const;
  void ShadeBehindFront() const;
  void Closed(const Opening& opening);
  void ShowModels();

  UIScreenController& owner_;
  std::vector<Opening> openings_, delayed_;
  std::string leaving_;
  bool active_ = false;  // a popup is open, or still closing
  bool hidesModels_ = false;
  bool keepsDim_ = false;

  /// A panel that has been raised. It gets its old depth back when its popup has closed.
  struct Raised {
    std::string popup;
    Ref<Panel> panel;
    int depth = 0;  // before it was raised
  };
  std::vector<Raised> raised_;
};

}  // namespace play
