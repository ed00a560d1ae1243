/*
 * Checks the byte layout that BinaryWriter produces and that BinaryReader takes back in the same
 * order. Integers are four bytes, lowest first. A text is preceded by its length in UTF-8 bytes,
 * while raw bytes carry no length, so the reader has to be told how many to take.
 */
#include "engine/core/binary.h"

#include <gtest/gtest.h>

namespace play {
namespace {

using namespace std::string_literals;

TEST(Binary, HasTheLayoutOfStoredFiles) {
  BinaryWriter writer;
  writer.WriteInt(20);
  writer.WriteInt(-2);
  writer.WriteText("");
  writer.WriteText("é");
  // The s suffix keeps the zero byte, at which a plain literal would end when turned into a
  // std::string.
  writer.WriteBytes("\0\xFF"s);
  EXPECT_EQ(writer.bytes(), "\x14\0\0\0\xFE\xFF\xFF\xFF\0\x02\xC3\xA9\0\xFF"s);

  BinaryReader reader(writer.bytes());
  EXPECT_EQ(reader.ReadInt(), 20);
  EXPECT_EQ(reader.ReadInt(), -2);
  EXPECT_EQ(reader.ReadText(), "");
  EXPECT_EQ(reader.ReadText(), "é");
  EXPECT_EQ(reader.ReadBytes(2), "\0\xFF"s);
  EXPECT_EQ(reader.remaining(), 0u);
}

TEST(Binary, LongTextsHaveLongLengths) {
  for (const std::size_t length : {127u, 128u, 300u, 20'000u, 3'000'000u}) {
    BinaryWriter writer;
    writer.WriteText(std::string(length, 'x'));
    if (length == 300) {
      // 300 is 2 * 128 + 44: the low seven bits, 0x2C, get the continuation bit and become 0xAC,
      // then 2 follows.
      EXPECT_EQ(writer.bytes().substr(0, 3), "\xAC\x02x");
    }
    BinaryReader reader(writer.bytes());
    EXPECT_EQ(reader.ReadText().size(), length);
    EXPECT_EQ(reader.remaining(), 0u);
  }
}

TEST(Binary, DamageThrowsBeforeAnythingIsAllocated) {
  EXPECT_THROW(BinaryReader("\x01\x02\x03").ReadInt(), DamagedData);
  EXPECT_THROW(BinaryReader("").ReadText(), DamagedData);
  EXPECT_THROW(BinaryReader("\x05text").ReadText(), DamagedData);
  // These five length bytes give 0xFFFFFFFF, which is -1 as a signed 32-bit number.
  EXPECT_THROW(BinaryReader("\xFF\xFF\xFF\xFF\x0Ftext").ReadText(), DamagedData);
  EXPECT_THROW(BinaryReader("\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01text").ReadText(), DamagedData);
  EXPECT_THROW(BinaryReader("text").ReadBytes(-1), DamagedData);
  EXPECT_THROW(BinaryReader("text").ReadBytes(0x7FFFFFFF), DamagedData);
  // A byte that isn't UTF-8 is replaced, not refused, since the length itself is right.
  EXPECT_EQ(BinaryReader("\x01\xFF").ReadText(), "\uFFFD");
}

}  // namespace
}  // namespace play
