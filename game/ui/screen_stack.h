#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

class UIBaseScreen;
class UIScreenController;

/// The screens through which the player has come. The last one is the current screen.
class ScreenStack {
 public:
  explicit ScreenStack(UIScreenController& owner) : owner_(owner) {}

  std::string top() const { return names_.empty() ? std::string() : names_.back(); }
  const std::vector<std::string>& names() const { return names_; }
  void Add(std::string_view name) { names_.emplace_back(name); }

  UIBaseScreen* Activate(const std::string& name);  // the current screen closes first
  UIBaseScreen* ActivateOver(const std::string& name);
  void Back();

 private:
  UIBaseScreen* AddAndShow(const std::string& name);
  void CloseResultScreen();
  void Trim(const std::string& name);

  UIScreenController& owner_;
  std::vector<std::string> names_;
};

}  // namespace play
