/*
 * Checks enumerations that are declared with ENUMERATION: lookups by name, number and description,
 * and the way back to text. Enumeration reads a member list from text, so the last test can give
 * it lists directly.
 */
#include "engine/core/enumeration.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace play {
namespace {

// Plumm follows 7 and becomes 8. Pear and pear differ only in case, and Apple and Cherry share a
// description, to show which member a lookup prefers.
ENUMERATION(Fruit,
  NULL_ = 0,
  Pear = 7 DESCRIBED("green, sweet"),
  Plumm,                                // misspelt on purpose, like some names in real saves
  Apple DESCRIBED("red") = 3,
  Cherry = 5 DESCRIBED("red"),
  pear = 9)

TEST(Enumeration, FindsMembersByName) {
  EXPECT_EQ(FromName<Fruit>("Plumm"), Fruit::Plumm);
  EXPECT_EQ(FromName<Fruit>("plumm"), std::nullopt);
  // The underscore at the end isn't part of the name; NULL itself is a macro and can't name a
  // member.
  EXPECT_EQ(FromName<Fruit>("NULL"), Fruit::NULL_);
  EXPECT_EQ(FromNameIgnoringCase<Fruit>("pLUMM"), Fruit::Plumm);
  EXPECT_EQ(FromNameIgnoringCase<Fruit>("pear"), Fruit::pear);
  // Neither member matches exactly, so Pear wins, while "pear" above finds its exact match.
  EXPECT_EQ(FromNameIgnoringCase<Fruit>("PEAR"), Fruit::Pear);
  EXPECT_EQ(FromNameIgnoringCase<Fruit>("8"), std::nullopt);
  EXPECT_EQ(FromNameOrNumber<Fruit>("Pear"), Fruit::Pear);
  EXPECT_EQ(FromNameOrNumber<Fruit>("8"), Fruit::Plumm);
  // A whole number is accepted even if no member has it.
  EXPECT_EQ(FromNameOrNumber<Fruit>("77"), Fruit{77});
  EXPECT_EQ(FromNameOrNumber<Fruit>("7.5"), std::nullopt);
}

TEST(Enumeration, WritesNamesAndDescriptions) {
  EXPECT_EQ(ToString(Fruit::Plumm), "Plumm");
  EXPECT_EQ(static_cast<int>(Fruit::Plumm), 8);
  EXPECT_EQ(ToString(Fruit{77}), "77");
  EXPECT_EQ(Description(Fruit::Pear), "green, sweet");
  EXPECT_EQ(Description(Fruit::Plumm), std::nullopt);
  EXPECT_EQ(FromDescription<Fruit>("red"), Fruit::Apple);
  EXPECT_EQ(FromDescription<Fruit>("blue"), std::nullopt);
  // The order is that of the values, not of the declaration.
  EXPECT_EQ(EnumValues<Fruit>(),
            (std::vector{Fruit::NULL_, Fruit::Apple, Fruit::Cherry, Fruit::Pear, Fruit::Plumm, Fruit::pear}));
}

TEST(Enumeration, RefusesValuesThatItCannotRead) {
  for (const char* written : {"A = 1 << 3", "A = B", "A = 0x10", "A B", "= 3", "A = 1 DESCRIBED(red)"})
    EXPECT_THROW(Enumeration{written}, std::logic_error) << written;
  // B continues from -2, and the comma at the end adds no member.
  EXPECT_EQ(Enumeration("A = -2, B,").WithName("B")->value, -1);
}

}  // namespace
}  // namespace play
