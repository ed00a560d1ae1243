#pragma once

namespace play {

/// A graphics context that needs no display and no graphics card: the processor draws.
class OffscreenContext {
 public:
  explicit OffscreenContext(bool live);  // throws std::runtime_error with a message for the user
  ~OffscreenContext();
  OffscreenContext(const OffscreenContext&) = delete;

 private:
  void* display_ = nullptr;
  void* context_ = nullptr;
};

}  // namespace play
