#pragma once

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

  std::string front() const { return names_.empty() ? std::string() : names_.front(); }
  const std::vector<std::string>& names() const { return names_; }
  const std::string& leaving() const { return leaving_; }  // the last one that is closing; empty when it has
  bool Contains(std::string_view name) const;

  void Push(const std::string& name);
  void Queue(const std::string& name);
  void QueueNext(const std::string& name);
  void Remove(const std::string& name);  // a name that isn't there changes nothing
  void SaveAndDelay();
  void RequeueDelayed();

 private:
  void ActivateNext(const std::string& pushedOver = {});
  void ShareFocus() const;
  void PutInFront(const std::string& name, const UIBaseScreen& popup);
  void ShadeBehindFront() const;
  void Closed(const std::string& name);

  UIScreenController& owner_;
  std::vector<std::string> names_, delayed_;
  std::string leaving_;
  bool active_ = false;  // one is open, or still leaves

  /// A panel that stands higher than its layout says, until its popup has closed.
  struct Raised {
    std::string popup;
    Ref<Panel> panel;
    int depth = 0;  // as its layout says
  };
  std::vector<Raised> raised_;
};

}  // namespace play
