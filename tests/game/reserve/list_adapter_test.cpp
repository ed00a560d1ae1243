/*
 * Edits a caller's vector through the adapter and checks the vector itself, including the edges.
 */
#include "game/reserve/list_adapter.h"

#include <gtest/gtest.h>

namespace play {
namespace {

TEST(ArrayAdapter, ChangesTheCallersListAndStaysInsideIt) {
  std::vector<int> list;
  ArrayAdapter adapter(list);
  adapter.RemoveItemAt(0);
  adapter.AddMany(std::vector{5, 6, 5});
  adapter.Insert(3, 7);
  // From 5, 6, 5, 7 only the first 5 goes; the missing 9 changes nothing.
  adapter.RemoveItem(5);
  adapter.RemoveItem(9);
  EXPECT_EQ(list, (std::vector{6, 5, 7}));
  EXPECT_EQ(adapter.GetItem(2), 7);
  EXPECT_THROW(adapter.RemoveItemAt(3), std::out_of_range);
  EXPECT_THROW(adapter.Insert(-1, 0), std::out_of_range);
}

}  // namespace
}  // namespace play
