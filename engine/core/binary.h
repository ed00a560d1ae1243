#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

namespace play {

// Bytes are kept in a std::string. Numbers are little-endian; a text is its length in bytes, seven bits at a
// time with the lowest first, and then its UTF-8.

class BinaryWriter {
 public:
  void WriteInt(int number);
  void WriteText(std::string_view text);
  void WriteBytes(std::string_view bytes);  // as they are, without their length

  const std::string& bytes() const { return bytes_; }

 private:
  std::string bytes_;
};

/// The data ends too early or holds a length that can't be.
class DamagedData : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Reads what a BinaryWriter wrote; the bytes must outlive it. Throws DamagedData.
class BinaryReader {
 public:
  explicit BinaryReader(std::string_view bytes) : left_(bytes) {}

  int ReadInt();
  std::string ReadText();
  std::string ReadBytes(int count);

  std::size_t left() const { return left_.size(); }

 private:
  std::string_view Take(std::size_t count);
  std::string_view left_;
};

}  // namespace play
