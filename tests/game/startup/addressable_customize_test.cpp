/*
 * Changes the outfit of a slot by loading models over several frames. ChangeSkin takes an index
 * into the slot's keys, loads the model directly or through the shared dispatcher's queue, and
 * calls back when it is there. The callbacks fill `shown`, so its order tells which outfits really
 * appeared. Frames have to run between a request for a new model and its result.
 */
#include "game/startup/addressable_customize.h"

#include <gtest/gtest.h>

#include "game/startup/addressable_action_dispatcher.h"
#include "tests/support/stage.h"

namespace play {
namespace {

class Outfits : public testing::Test {
 protected:
  // An outfit is an index into these keys. Number 3 has a key but no model, and 9 lies past the
  // end. The coin comes along as a second child of the slot.
  AddressableCustomize& Slot() {
    return MakeObject("slot").Add<AddressableCustomize>([](AddressableCustomize& slot) {
      slot.assetKeyArray = {"models/figures/courier", "models/figures/courier_1", "models/figures/courier_2",
                            "models/figures/nobody"};
      slot.animOtherKey = "models/things/coin";
    });
  }
  /// Asks for an outfit, which is added to `shown` when it comes.
  void Request(AddressableCustomize& slot, int outfit, bool queue = false) {
    // The outfit is captured by value, because the callback can run long after this method has
    // returned.
    slot.ChangeSkin(outfit, [this, outfit](Object&) { shown.push_back(outfit); }, false, true, {}, queue);
  }
  // A queued request may still wait in the dispatcher, so both have to be done. The bound turns a
  // load that doesn't end into a failed test.
  void WaitFor(AddressableCustomize& slot) {
    for (int i = 0; i < 1000000 && (slot.isLoading() || !AddressableActionDispatcher::I().IsFinished()); ++i)
      stage.Frames();
  }

  Stage stage;
  std::vector<int> shown;
};

TEST_F(Outfits, ShowTheLatestThatWasRequested) {
  AddressableCustomize& slot = Slot();
  Request(slot, 0);
  Request(slot, 1);
  Request(slot, 2);
  WaitFor(slot);
  // Outfit 0 was already loading when the others came. Outfit 1 was still waiting and gave way to
  // 2.
  EXPECT_EQ(shown, (std::vector{0, 2}));
  EXPECT_EQ(slot.selectAssetIndex(), 2);
  EXPECT_EQ(slot.model()->parent(), &slot.object());

  Object* model = slot.model();
  Request(slot, 2);  // this outfit is already there
  EXPECT_EQ(shown.back(), 2);
  // The same pointer shows that the model was kept and not loaded again.
  EXPECT_EQ(slot.model(), model);
  // An index outside the keys leaves the selection as it was.
  Request(slot, 9);
  EXPECT_EQ(slot.selectAssetIndex(), 2);

  slot.UnLoadPrefab(false);
  EXPECT_EQ(slot.model(), nullptr);
  // Outfit 2 was the last one selected, but its model is gone, so it has to be loaded anew.
  Request(slot, 2);
  WaitFor(slot);
  EXPECT_NE(slot.model(), nullptr);
}

TEST_F(Outfits, TakeTheirTurnInTheQueue) {
  AddressableCustomize &one = Slot(), &other = Slot();
  Request(one, 1, true);
  Request(other, 2, true);
  std::vector<std::size_t> counts;
  for (int i = 0; i < 6; ++i) {
    stage.Frames();
    counts.push_back(shown.size());
  }
  EXPECT_EQ(shown, (std::vector{1, 2}));
  // The count stays at 1 for exactly two frames, so the second outfit follows two frames after the
  // first.
  EXPECT_EQ(std::ranges::count(counts, 1u), 2) << "both came in one frame";

  Request(one, 2, true);
  // The later request must also win when its model needs no loading; otherwise the queued outfit 2
  // would replace it.
  Request(one, 1, true);  // back to the outfit that is still there
  WaitFor(one);
  EXPECT_EQ(one.selectAssetIndex(), 1);
}

TEST_F(Outfits, GoOnLoadingWhenSwitchedOnAgain) {
  AddressableCustomize& slot = Slot();
  Request(slot, 1);
  slot.object().SetActive(false);
  slot.object().SetActive(true);
  WaitFor(slot);
  // Switching the slot off and on must neither lose the load nor run it twice, which would leave a
  // second model below the slot.
  EXPECT_EQ(shown, std::vector{1});
  EXPECT_EQ(slot.object().children().size(), 2u) << "the model and what goes with it";

  Request(slot, 0);
  slot.object().SetActive(false);
  slot.object().SetActive(true);
  Request(slot, 2);
  WaitFor(slot);
  EXPECT_EQ(slot.selectAssetIndex(), 2);
}

TEST_F(Outfits, LogAMissingModel) {
  AddressableCustomize& slot = Slot();
  // A failed load gives no callback but has to end the loading state, or the request after it
  // would wait forever.
  Request(slot, 3, true);
  WaitFor(slot);
  EXPECT_TRUE(stage.Logged("nobody"));
  Request(slot, 1);
  WaitFor(slot);
  EXPECT_EQ(shown, std::vector{1});
}

TEST_F(Outfits, FaultsDontStopTheQueue) {
  bool went = false;
  // The exception has to be caught and logged for each action on its own, so that the next one
  // gets its turn.
  AddressableActionDispatcher::I().AddToQueue([] { throw std::runtime_error("no model"); });
  AddressableActionDispatcher::I().AddToQueue([&] { went = true; });
  stage.Frames(3);
  EXPECT_TRUE(went);
  EXPECT_TRUE(stage.Logged("no model"));
}

}  // namespace
}  // namespace play
