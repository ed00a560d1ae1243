#pragma once

#include <string>
#include <vector>

#include "engine/core/calls.h"
#include "engine/core/component.h"

namespace play {

/// A row of up to four tabs that share its width, of which one is chosen: kit/Tabs. Each has a badge, "news".
class Tabs : public Component {
 public:
  COMPONENT(Tabs, captions, pages, changed, tab)
  ACTIONS(Tabs, Select, Tap)
  std::vector<std::string> captions;  // keys of texts, one for each tab
  std::vector<Ref<Object>> pages;     // only that of the chosen tab is active; none where one page is filled anew
  Calls changed;                      // with the tab's number, on real changes only, also when code makes them
  std::vector<Ref<Object>> tab;

  int selected() const { return selected_; }  // from 0
  void Select(int index);
  void Tap(Object* tapped) { Select(IndexOf(tapped)); }

  void Created() override;

 private:
  int count() const;
  int IndexOf(const Object* wanted) const;
  void Draw();

  int selected_ = 0;
};

}  // namespace play
