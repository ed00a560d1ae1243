/*
 * Fills a carousel with stamps and a recycling list with 110 rows: 100 ranks, with a band heading
 * before every ten. The list starts with a few real cells of each type, and its refresh event
 * fills cells through the same FillCell that filled the first ones. At each step the label takes
 * the name of the centred stamp.
 */
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/widgets/lists/center_on_child.h"
#include "game/ui/widgets/lists/scroll_view_recyclel.h"

// The code behind content/Prefabs/galleryranks.json: a carousel of stamps, and a list of 100 ranks in bands of ten.

namespace play {

namespace {

struct Stamp {
  const char *name, *sprite;
};
// Looked up by sibling index, so the carousel's children must stand in this order and number no
// more than these entries.
constexpr Stamp allStamps[] = {{"Magnet", "magnet"}, {"Jetpack", "jetpack"}, {"Board", "board"},
                               {"Key", "key"},       {"Gift", "gift"},       {"Map", "map"},
                               {"Wheel", "wheel"},   {"Heart", "heart"},     {"Trophy", "trophy"}};

constexpr int bandRow = 0, rankRow = 1;
constexpr int rankCount = 100, ranksPerBand = 10;
// Indexed by row type: 4 cells for bands and 11 for ranks.
constexpr int poolSizes[] = {4, 11};

}  // namespace

class GalleryRankCell : public RankCell {
 public:
  COMPONENT(GalleryRankCell, text)
  Ref<Label> text;
};
DEFINE(GalleryRankCell)

class GalleryRanks : public Component {
 public:
  COMPONENT(GalleryRanks, strip, stamps, chosen, ranks, band, rank)
  Ref<TouchArea> strip;
  Ref<CenterOnChild> stamps;
  Ref<Label> chosen;
  Ref<ScrollViewRecyclel> ranks;
  Ref<RankCell> band, rank;

  void Created() override {
    FillCarousel();
    FillRanks();
  }
  void Step() override {
    // The pointer is null while no stamp is centred, and the label then keeps its last text.
    if (const Object* stamp = stamps->centeredObject()) chosen->SetText(allStamps[stamp->siblingIndex()].name);
  }

 private:
  void FillCarousel() {
    for (Object* stamp : stamps->object().children()) {
      stamp->Child("name")->Get<Label>()->SetText(allStamps[stamp->siblingIndex()].name);
      stamp->Child("icon")->Get<Sprite>()->SetSprite(allStamps[stamp->siblingIndex()].sprite);
    }
    strip->clicked.Add(this, [this](Object&) { stamps->CenterOnClosestChildAtPosition(Pointer::Current().position); });
  }

  void FillRanks() {
    ranks->OnRefreshUI.Add(this, &GalleryRanks::FillCell);
    ranks->InitOriginPos(ranks->object().localPosition());
    for (int number = 0; number < rankCount; ++number) {
      // The heading goes in before the first rank of its band: number 0 adds band 0, number 10
      // adds band 1.
      if (number % ranksPerBand == 0) AddRow(bandRow, number / ranksPerBand);
      AddRow(rankRow, number);
    }
  }
  void AddRow(int type, int number) {
    // Numbers count separately for each type. Bands 0 to 3 and ranks 0 to 10 get a copied cell,
    // while later rows are announced by type alone.
    if (number >= poolSizes[type]) return ranks->AddItem(type);
    RankCell& cell = Copy(type == bandRow ? *band : *rank, &ranks->object());
    cell.object().SetActive(true);
    FillCell(type, number, cell);
    ranks->AddItem(type, &cell);
  }
  void FillCell(int type, int number, RankCell& cell) {
    // Only bands use this: band 3 starts at 3 * 10 + 1 = 31 and reads "Places 31 to 40".
    const int first = number * ranksPerBand + 1;
    cell.object().name = (type == bandRow ? "band" : "rank") + ToString(number);
    cell.Get<GalleryRankCell>()->text->SetText(type == bandRow
                                                   ? Format("Places {0} to {1}", first, first + ranksPerBand - 1)
                                                   : "Place " + ToString(number + 1));
  }
};
DEFINE(GalleryRanks)

}  // namespace play
