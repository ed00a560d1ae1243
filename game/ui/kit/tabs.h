#pragma once

#include <string>
#include <vector>

#include "engine/core/action_list.h"
#include "engine/core/component.h"

namespace play {

/// A row of up to four tabs that share its width (template kit/Tabs). One of them is selected. Each tab has a badge,
/// "news".
class Tabs : public Component {
 public:
  COMPONENT(Tabs, captions, pages, changed, tab)
  ACTIONS(Tabs, Select, Tap)
  std::vector<std::string> captions;  // text keys, one for each tab
  std::vector<Ref<Object>> pages;     // only the selected tab's page is active; empty if all tabs share one page
  ActionList changed;                 // called with the tab's number whenever another tab is selected, even by code
  std::vector<Ref<Object>> tab;

  int selected() const { return selected_; }  // from 0
  void Select(int index);
  void Tap(Object* tapped) { Select(IndexOf(tapped)); }

  void Created() override;

 private:
  int count() const;
  int IndexOf(const Object* wanted) const;
  void ShowSelected();

  int selected_ = 0;
};

}  // namespace play
