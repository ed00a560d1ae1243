#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

namespace play {

// Bytes are kept in a std::string. An int takes four bytes, in little-endian order. A text is written as its length in
// bytes, followed by its UTF-8. This length has seven bits in each byte, the lowest first; the eighth bit says that
// more bytes follow.

class BinaryWriter {
 public:
  void WriteInt(int number);
  void WriteText(std::string_view text);
  void WriteBytes(std::string_view bytes);  // as they are, without their length

  const std::string& bytes() const { return bytes_; }

 private:
  std::string bytes_;
};

/// The data ends too early, or a length in it is impossible.
class DamagedData : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Reads what a BinaryWriter has written. The bytes must outlive the reader. Throws DamagedData.
class BinaryReader {
 public:
  explicit BinaryReader(std::string_view bytes) : remaining_(bytes) {}

  int ReadInt();
  std::string ReadText();
  std::string ReadBytes(int count);

  std::size_t remaining() const { return remaining_.size(); }

 private:
  std::string_view Take(std::size_t count);
  std::string_view remaining_;
};

}  // namespace play
