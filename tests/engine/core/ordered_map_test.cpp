#include "engine/core/ordered_map.h"

#include <gtest/gtest.h>

#include <vector>

namespace play {
namespace {

using Map = OrderedMap<std::string, int>;

std::string Keys(const Map& map) {
  std::string keys;
  for (const auto& [key, value] : map) keys += key;
  return keys;
}

TEST(OrderedMap, KeepsTheOrderOfInsertion) {
  Map map{{"c", 1}, {"a", 2}, {"b", 3}, {"c", 4}};
  map["a"] = 5;
  EXPECT_EQ(Keys(map), "cab");
  EXPECT_EQ(map.at("c"), 4);

  EXPECT_EQ(map.erase("c"), 1u);
  EXPECT_EQ(map.erase("c"), 0u);
  map["c"] = map["d"] = 6;
  EXPECT_EQ(Keys(map), "abdc");
  EXPECT_EQ(map.at("c"), 6);

  map.erase(map.find("b"));
  EXPECT_FALSE(map.contains("b"));
  EXPECT_EQ(map.find("b"), map.end());
  EXPECT_THROW(map.at("b"), std::out_of_range);
  EXPECT_EQ(Keys(map), "adc");
}

TEST(OrderedMap, CopiesAndMovesStandAlone) {
  Map map{{"a", 1}, {"a key too long to lie inside the text object itself", 2}};
  Map copy = map;
  copy["a"] = 7;
  copy.erase("a key too long to lie inside the text object itself");
  EXPECT_EQ(map.at("a"), 1);
  EXPECT_EQ(map.size(), 2u);

  const Map moved = std::move(map);
  EXPECT_EQ(moved.at("a key too long to lie inside the text object itself"), 2);
  map = copy;
  copy.clear();
  map["b"] = 8;
  EXPECT_EQ(map, (Map{{"a", 7}, {"b", 8}}));
  EXPECT_NE(map, (Map{{"b", 8}, {"a", 7}}));
}

TEST(OrderedMap, ReferencesOutliveLaterInsertions) {
  OrderedMap<int, std::string> map;
  std::string& first = map[0];
  for (int i = 1; i < 1000; ++i) map[i] = "x";
  first = "changed";
  EXPECT_EQ(map.at(0), "changed");
}

}  // namespace
}  // namespace play
