#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/wrap_list.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"

// What content/Prefabs/gallerylist.json needs of code: a hundred runners, made up from their places.

namespace play {

namespace {

constexpr const char* names[] = {"Zoë",         "Jürgen",    "Мария",  "さくら", "小明",     "Çağla",
                                 "[FF0000]Max", "Ana Sofía", "林美玲", "Søren",  "Владимир", "Bea"};
constexpr const char* icons[] = {"medal", "trophy", "star", "heart", "board", "jetpack", "magnet"};

}  // namespace

/// One runner in the list.
class GalleryRow : public Component {
 public:
  COMPONENT(GalleryRow, place, text, icon, progress)
  Ref<Label> place, text;
  Ref<Sprite> icon;
  Ref<Bar> progress;

  void Show(int number, int season) {
    place->SetText(Text(number));
    text->SetText(names[(number * 7 + season) % std::size(names)]);
    icon->SetSprite(icons[(number + season * 3) % std::size(icons)]);
    progress->SetValue(1 - static_cast<float>(number - 1) / 100);
  }
};
DEFINE(GalleryRow)

class GalleryList : public Component {
 public:
  COMPONENT(GalleryList, rows, view, sheet, bar)
  ACTIONS(GalleryList, ShowToday, ShowWeek, ShowEver)
  Ref<WrapList> rows;
  Ref<Panel> view;
  Ref<Widget> sheet, bar;

  void Created() override {
    rows->fill.Add(this, &GalleryList::Fill);
    if (Root* root = Root::Of(object())) root->resized.Add(this, &GalleryList::FitView);
  }
  void Started() override {
    FitView();
    Enter();
  }

  void ShowToday(bool on) { Show(on, 0); }
  void ShowWeek(bool on) { Show(on, 1); }
  void ShowEver(bool on) { Show(on, 2); }

 private:
  /// The list is as high as the sheet, which reaches to the foot of every screen.
  void FitView() {
    constexpr int margin = 16;
    view->clip.w = static_cast<float>(sheet->height() - margin);
    bar->SetHeight(sheet->height() - 4 * margin);
    rows->Reset();
  }
  void Fill(Object& row, int, int index) { row.Get<GalleryRow>()->Show(1 - index, season_); }
  void Show(bool on, int season) {
    if (!on) return;
    season_ = season;
    rows->Reset();
    Enter();
  }
  /// One after another, each from nine tenths of its size.
  void Enter() {
    float delay = 0;
    for (Object* row : rows->object().children()) {
      row->SetLocalScale(0.9f);
      ScaleTween& tween = ScaleTween::Begin(*row, 0.2f, 1);
      tween.delay = delay += 0.04f;
    }
  }
  int season_ = 0;
};
DEFINE(GalleryList)

}  // namespace play
