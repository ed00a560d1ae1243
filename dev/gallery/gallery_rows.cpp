/*
 * Shows 100, 3 or 0 letters, or the list's waiting or failed state. The numbers live in letters_,
 * which the row callback reads by index, so the vector has to change before the list is told.
 */
#include <numeric>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "game/ui/kit/list.h"

// The code behind content/Prefabs/galleryrows.json: the kit's list in each state, with letters that vanish when tapped.

namespace play {

class GalleryRows : public Component {
 public:
  COMPONENT(GalleryRows, list)
  ACTIONS(GalleryRows, ShowMany, ShowFew, ShowNone, ShowWaiting, ShowFailed, ScrollToFifty)
  Ref<List> list;

  void Started() override { ShowMany(); }

  void ShowMany() { ShowLetters(100); }
  void ShowFew() { ShowLetters(3); }
  void ShowNone() { ShowLetters(0); }
  void ShowWaiting() { list->ShowWaiting(); }
  void ShowFailed() { list->ShowFailed(); }
  // Indices count from 0, so 49 is the fiftieth row.
  void ScrollToFifty() { list->ScrollTo(49); }

 private:
  void ShowLetters(std::size_t count) {
    letters_.resize(count);
    // Numbers every letter from 1 again, since resize alone would keep the gaps that taps left.
    std::iota(letters_.begin(), letters_.end(), 1);
    list->Show(count, [this](Object& row, int index) {
      row.Child("text")->Get<Label>()->SetText("Letter " + ToString(letters_[static_cast<std::size_t>(index)]));
      row.Child("read")->Get<TouchArea>()->clicked.Set(this, [this, index](Object&) { Read(index); });
    });
  }
  void Read(int index) {
    // Later letters move down: removing index 1 from 1, 2, 3 leaves 1, 3, so index 1 then reads
    // "Letter 3".
    letters_.erase(letters_.begin() + index);
    list->Refresh(letters_.size());
  }

  std::vector<int> letters_;
};
DEFINE(GalleryRows)

}  // namespace play
