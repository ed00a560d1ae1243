/*
 * Turns ints, texts and raw bytes into a byte string and back. The reader has to ask for the same
 * kinds in the same order, since the data doesn't say what comes next. All its reads go through
 * Take, which checks the length.
 */
#include "engine/core/binary.h"

#include <cstdint>

#include "engine/core/text.h"

namespace play {

void BinaryWriter::WriteInt(int number) {
  const auto bits = static_cast<std::uint32_t>(number);
  // The lowest byte goes first: 258 becomes 2, 1, 0, 0.
  for (int shift = 0; shift < 32; shift += 8) bytes_ += static_cast<char>(bits >> shift);
}

void BinaryWriter::WriteText(std::string_view text) {
  std::size_t length = text.size();
  // 300 becomes 172, 2: its low seven bits are 44, plus 128 because another byte follows, and 300
  // >> 7 is 2.
  for (; length > 127; length >>= 7) bytes_ += static_cast<char>(128 | (length & 127));
  bytes_ += static_cast<char>(length);
  bytes_ += text;
}

void BinaryWriter::WriteBytes(std::string_view bytes) { bytes_ += bytes; }

std::string_view BinaryReader::Take(std::size_t count) {
  // Checked before anything is removed, so a failed read leaves the remaining bytes as they were.
  if (count > remaining_.size()) throw DamagedData("the data ends too early");
  const std::string_view taken = remaining_.substr(0, count);
  remaining_.remove_prefix(count);
  return taken;
}

int BinaryReader::ReadInt() {
  std::uint32_t bits = 0;
  int shift = 0;
  for (const char byte : Take(4)) {
    // Without the cast to unsigned char, a byte above 127 could be negative and set all higher
    // bits.
    bits |= std::uint32_t{static_cast<unsigned char>(byte)} << shift;
    shift += 8;
  }
  return static_cast<int>(bits);
}

std::string BinaryReader::ReadText() {
  std::uint64_t length = 0;
  for (int shift = 0;; shift += 7) {
    // A shift of 28 belongs to the fifth byte, the last one allowed. Five bytes hold up to 35
    // bits, hence the 64-bit length.
    if (shift > 28) throw DamagedData("the length of a text is not a number");
    const auto byte = static_cast<unsigned char>(Take(1)[0]);
    length |= std::uint64_t{byte & 127u} << shift;
    if (byte < 128) return ToValidUtf8(Take(length));
  }
}

std::string BinaryReader::ReadBytes(int count) {
  // Cast to std::size_t, a negative count would become a huge one.
  if (count < 0) throw DamagedData("a length is negative");
  return std::string(Take(static_cast<std::size_t>(count)));
}

}  // namespace play
