#pragma once

namespace play {

/// 32 flags in one number.
class IntMask {
 public:
  IntMask(int mask = 0) : mask_(mask) {}
  operator int() const { return mask_; }

  bool operator[](int bit) const { return (mask_ & Flag(bit)) != 0; }
  void Set(int bit, bool on = true) { mask_ = on ? mask_ | Flag(bit) : mask_ & ~Flag(bit); }

 private:
  static int Flag(int bit) { return static_cast<int>(1u << (bit & 31)); }  // bit 33 is bit 1
  int mask_;
};

}  // namespace play
