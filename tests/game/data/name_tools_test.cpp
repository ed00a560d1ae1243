#include "game/data/name_tools.h"

#include <gtest/gtest.h>

#include "engine/device/preferences.h"
#include "game/data/alias_method.h"
#include "game/data/int_mask.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

TEST(AliasMethod, DrawsAsOftenAsTheSharesSay) {
  Random chance(7);
  for (const std::vector<double>& shares : {std::vector{0.25, 0.75}, {0.5, 0.5}, {1.0}, {0.1, 0.2, 0.0, 0.7}}) {
    AliasMethod method(shares, chance);
    std::vector<double> drawn(shares.size());
    constexpr int draws = 20000;
    for (int i = 0; i < draws; ++i) drawn[static_cast<std::size_t>(method.next())] += 1.0 / draws;
    for (std::size_t i = 0; i < shares.size(); ++i) EXPECT_NEAR(drawn[i], shares[i], 0.02);
  }
  EXPECT_THROW(AliasMethod({}, chance), std::out_of_range);
}

TEST(NameTools, KeepThePlayersPicture) {
  TestContent fresh;
  const int head = NameTools::GetHeadID();
  for (int i = 0; i < 20; ++i) EXPECT_EQ(NameTools::GetHeadID(), head);
  preferences->Write("HeadSpriteID", 17);
  EXPECT_EQ(NameTools::GetHeadSprite(NameTools::GetHeadID()), "tx_icon17");
  EXPECT_EQ(NameTools::GetHeadSprite(5), "tx_icon05");
  EXPECT_EQ(NameTools::GetHeadSprite(100), "tx_icon100");
}

TEST(IntMask, ChangesOneFlag) {
  IntMask letters = 0b100;
  letters.Set(33);
  letters.Set(31);
  EXPECT_TRUE(letters[1] && letters[2] && letters[31] && !letters[0]);
  letters.Set(31, false);
  EXPECT_EQ(letters, 0b110);
}

}  // namespace
}  // namespace play
