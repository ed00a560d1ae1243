#include "engine/device/options.h"

#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "tests/support/guide.h"

namespace play {
namespace {

Options Read(const std::string& line) {
  std::vector<std::string> words = Split("play " + line, ' ');
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  return ReadOptions(arguments);
}

TEST(Options, AStoryIsPlayedTheSameWayEachTime) {
  const Options driven = Read("--drive a.drive --offscreen");
  EXPECT_EQ(driven.size, glm::ivec2(720, 1280));
  EXPECT_EQ(driven.seed, 1u);
  EXPECT_EQ(driven.speed, 0);
  EXPECT_EQ(ToString(driven.clock->utc), "01/02/2030 12:00:00");
  EXPECT_EQ(driven.clock->zone, Duration());
  EXPECT_EQ(Read("--drive a.drive").speed, 1);

  const Options given = Read("--drive a.drive --size 540x960 --seed 7 --speed 2.5 --clock 2031-01-01T00:30:00+02:00");
  EXPECT_EQ(given.size, glm::ivec2(540, 960));
  EXPECT_EQ(given.seed, 7u);
  EXPECT_EQ(given.speed, 2.5);
  EXPECT_EQ(ToString(given.clock->utc), "12/31/2030 22:30:00");
  EXPECT_EQ(given.clock->zone, Duration::Hours(2));
}

TEST(Options, WhatIsWrongIsSaidInASentence) {
  for (const char* line : {"--fly", "--drive", "--size 720", "--size 0x5", "--speed -1", "--seed x", "--clock noon",
                           "--offscreen", "yard"})
    EXPECT_THROW(Read(line), std::runtime_error) << line;
}

TEST(Options, EachHasItsLineInTheGuideThatHelpPrints) {
  const std::string guide = ReadProjectFile("docs/stories.md");
  std::string known;
  try {
    Read("--fly");
  } catch (const std::runtime_error& error) {
    known = error.what();  // ends with ": --drive FILE, --offscreen, …"
  }
  for (const std::string& option : Split(known.substr(known.find(": ") + 2), ", "))
    EXPECT_NE(guide.find("\n| `" + option.substr(0, option.find(' '))), std::string::npos) << option;
}

}  // namespace
}  // namespace play
