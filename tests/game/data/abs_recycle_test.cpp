/*
 * Checks a pool that copies a template object on demand, up to a limit, and hands out copies that
 * aren't in use. The test's item is a plain flag that Retain sets and Release clears, so a test
 * decides when a copy is free again.
 */
#include "game/data/abs_recycle.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/core/fields.h"
#include "tests/support/stage.h"

namespace play {
namespace {

struct Firework : AbsRecycleItem {
  bool burns = false;
  bool IsUsing() const override { return burns; }
  void Release() override { burns = false; }
  void Retain() override { burns = true; }
};
class Fireworks : public AbsRecycle {
 public:
  COMPONENT(Fireworks)

 protected:
  std::unique_ptr<AbsRecycleItem> NewRecycleItem(Object&) override { return std::make_unique<Firework>(); }
};
DEFINE(Fireworks)

class Pool : public testing::Test {
 protected:
  Fireworks& Make(int max) {
    return MakeObject("pool").Add<Fireworks>([&](Fireworks& pool) {
      pool.origGo = rocket;
      pool.max = max;
    });
  }
  Stage stage;
  Object& rocket = MakeObject("rocket");
};

TEST_F(Pool, GrowsBeforeItUsesACopyAgain) {
  Fireworks& pool = Make(3);
  std::set<AbsRecycleItem*> taken;
  AbsRecycleItem* first = nullptr;
  for (int i = 0; i < 3; ++i) {
    // Each copy is free again before the next call, yet the pool makes a new one until it has
    // three.
    AbsRecycleItem* item = pool.Retain();
    ASSERT_TRUE(item && item->IsUsing());
    if (!first) first = item;
    taken.insert(item);
    item->Release();
  }
  EXPECT_EQ(taken.size(), 3u);
  EXPECT_EQ(pool.Retain(), first);
  pool.Retain();
  pool.Retain();
  EXPECT_EQ(pool.Retain(), nullptr) << "all burn";
  EXPECT_EQ(pool.object().children().size(), 3u);
}

TEST_F(Pool, IsFilledFourAFrame) {
  Fireworks& pool = Make(6);
  pool.WarmUp();
  EXPECT_EQ(pool.recycleItems().size(), 4u);
  stage.Frames(3);
  // A batch isn't cut to the limit: 4 is below 6, so a second batch follows, and 8 ends the
  // filling.
  EXPECT_EQ(pool.recycleItems().size(), 8u);
  EXPECT_FALSE(pool.object().children().front()->active());
}

TEST_F(Pool, OnlyUsesWhatItHasWhenNothingIsLeftToCopy) {
  Fireworks& pool = Make(6);
  AbsRecycleItem* only = pool.Retain();
  only->Release();
  Destroy(&rocket);
  EXPECT_EQ(pool.Retain(), only);
  // The limit of 6 isn't reached, but without the template no second copy can be made.
  EXPECT_EQ(pool.Retain(), nullptr);
}

}  // namespace
}  // namespace play
