/*
 * Checks that EnumArray has a value for each member of an enumeration, even if their numbers have
 * gaps, and throws for indexes beyond them.
 */
#include "engine/core/enum_array.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>

namespace play {
namespace {

// The members are 0, 5 and 6, so 7 is the first number past the end.
ENUMERATION(Fruit, Apple, Pear = 5, Plum)

TEST(EnumArray, HasAValueForEachMemberAndNoOthers) {
  EnumArray<Fruit, int> eaten;
  for (const Fruit each : EnumValues<Fruit>()) ++eaten[each];
  eaten[Fruit::Plum] += 2;
  EXPECT_EQ(eaten[Fruit::Pear], 1);
  EXPECT_EQ(eaten[Fruit::Plum], 3);
  EXPECT_THROW(eaten[Fruit{7}], std::out_of_range);
  EXPECT_THROW(eaten[Fruit{-1}], std::out_of_range);

  EnumArray<Fruit, bool> ripe;
  ripe[Fruit::Plum] = true;
  EXPECT_TRUE(std::as_const(ripe)[Fruit::Plum]);
  std::fill(ripe.begin(), ripe.end(), false);
  EXPECT_FALSE(ripe[Fruit::Plum]);
}

ENUMERATION(Nut, Hazel, Walnut, Pecan)

TEST(EnumArray, ATableNeedsAValueForEachMember) {
  using Weights = EnumArray<Nut, int>;
  EXPECT_EQ((Weights{2, 9, 5})[Nut::Walnut], 9);
  // A value for Pecan is missing, which throws instead of leaving a default unnoticed.
  EXPECT_THROW((Weights{2, 9}), std::logic_error);
}

}  // namespace
}  // namespace play
