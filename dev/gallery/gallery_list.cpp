/*
 * Fills a list with a hundred rows, each of which works out its rank, name, icon and bar from its
 * position and a season number. The list opens with season 0, and the season shifts names and
 * icons but not ranks or bars.
 */
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/kit/list.h"

// The code behind content/Prefabs/gallerylist.json: a list of a hundred made-up runners.

namespace play {

namespace {

constexpr const char* names[] = {"Zoë",         "Jürgen",    "Мария",  "さくら", "小明",     "Çağla",
                                 "[FF0000]Max", "Ana Sofía", "林美玲", "Søren",  "Владимир", "Bea"};
constexpr const char* icons[] = {"medal", "trophy", "star", "heart", "board", "jetpack", "magnet"};

}  // namespace

/// One runner in the list.
class GalleryRow : public Component {
 public:
  COMPONENT(GalleryRow, rank, text, icon, progress)
  Ref<Label> rank, text;
  Ref<Sprite> icon;
  Ref<Bar> progress;

  void Show(int number, int season) {
    rank->SetText(ToString(number));
    // Twelve rows in succession get twelve different names, because 7 and 12 share no factor. In
    // season 0, number 1 takes index 7 and number 2 takes 14 % 12 = 2.
    text->SetText(names[(number * 7 + season) % std::size(names)]);
    icon->SetSprite(icons[(number + season * 3) % std::size(icons)]);
    // Number 1 fills the bar, 51 gives 0.5 and 100 still leaves 0.01.
    progress->SetValue(1 - static_cast<float>(number - 1) / 100);
  }
};
DEFINE(GalleryRow)

class GalleryList : public Component {
 public:
  COMPONENT(GalleryList, runners)
  ACTIONS(GalleryList, Show)
  Ref<List> runners;

  void Started() override { Show(0); }

  void Show(int season) {
    runners->Show<GalleryRow>(100, [season](GalleryRow& row, int index) { row.Show(index + 1, season); });
  }
};
DEFINE(GalleryList)

}  // namespace play
