/*
 * Lays out a row of tabs at creation and shows the page of the selected one. Taps and code both go
 * through Select, which checks the number, stores it, updates marks and pages, and then runs the
 * changed actions. Created shows the first tab without running them.
 */
#include "game/ui/kit/tabs.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(Tabs)

int Tabs::count() const { return static_cast<int>(std::min(captions.size(), tab.size())); }

// Returns tab.size() for an unknown object, which Select rejects because count() is never larger.
int Tabs::IndexOf(const Object* wanted) const {
  return static_cast<int>(std::ranges::find(tab, wanted, &Ref<Object>::get) - tab.begin());
}

void Tabs::Created() {
  if (captions.size() > tab.size()) LogError(Format("{0} only has room for {1} captions", Path(), tab.size()));
  constexpr int gap = 4;
  // The max avoids a division by zero when there are no captions.
  const int pitch = Get<Widget>()->width() / std::max(count(), 1);
  for (int i = 0; i < std::ssize(tab); ++i) {
    Object& each = *tab[static_cast<std::size_t>(i)];
    each.SetActive(i < count());
    if (i >= count()) continue;
    // Centers the row on 0: with four tabs and a pitch of 100, the positions are -150, -50, 50 and
    // 150.
    each.SetLocalPosition({static_cast<float>(pitch * (2 * i + 1 - count())) / 2, 0, 0});
    each.Get<Widget>()->SetWidth(pitch - gap);
    for (const char* caption : {"text", "mark/text"})
      each.Child(caption)->Get<Label>()->SetKey(captions[static_cast<std::size_t>(i)]);
  }
  ShowSelected();
}

void Tabs::Select(int index) {
  if (index < 0 || index >= count()) return LogError(Format("{0} has no tab {1}", Path(), index));
  if (index == selected_) return;
  selected_ = index;
  ShowSelected();
  changed(Argument(static_cast<double>(index)));
}

void Tabs::ShowSelected() {
  const auto chosen = static_cast<std::size_t>(selected_);
  for (std::size_t i = 0; i < tab.size(); ++i) tab[i]->Child("mark")->SetActive(i == chosen);
  for (std::size_t i = 0; i < pages.size(); ++i)
    if (i != chosen) pages[i]->SetActive(false);
  if (chosen < pages.size()) pages[chosen]->SetActive(true);  // after the other pages have been switched off
}

}  // namespace play
