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

/// The popups that are open or wait for their turn. The first one is in front and has the touches; one that it was
/// pushed over stays visible behind it.
class PopupQueue {
 public:
  explicit PopupQueue(UIScreenController& owner) : owner_(owner) {}

  /// One request to show a popup. The popup itself is loaded once and serves all of them.
  struct Opening {
    std::string name;
    std::any arguments = {};
    std::function<void()> closed = {};
    bool shown = false;  // it has had its turn: the popup shows this one
  };

  bool empty() const { return openings_.empty(); }
  std::string front() const { return empty() ? std::string() : openings_.front().name; }
  std::vector<std::string> names() const;
  const std::string& leaving() const { return leaving_; }  // the last one that is closing; empty when it has
  bool Contains(std::string_view name) const;

  void Push(Opening opening);
  void Queue(Opening opening);
  void QueueNext(Opening opening);
  void Remove(const std::string& name);  // a name that isn't there changes nothing
  void RemoveShown(const std::string& name);
  void SaveAndDelay();
  void DelayWaiting();  // only those that haven't had their turn
  void RequeueDelayed();
  /// Whether the view stays dim without a popup, since a screen is about to cover it.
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
  bool active_ = false;  // one is open, or still leaves
  bool hidesModels_ = false;
  bool keepsDim_ = false;

  /// A panel that stands higher than its layout says, until its popup has closed.
  struct Raised {
    std::string popup;
    Ref<Panel> panel;
    int depth = 0;  // as its layout says
  };
  std::vector<Raised> raised_;
};

}  // namespace play
