#pragma once

namespace play {

/// A graphics context that needs no display and no graphics card: the processor draws.
class OffscreenContext {
 public:
  /// `live`: as in Window::OpenOffscreen. Throws std::runtime_error with a message for the user.
  explicit OffscreenContext(bool live);
  ~OffscreenContext();
  OffscreenContext(const OffscreenContext&) = delete;

 private:
  void* display_ = nullptr;
  void* context_ = nullptr;
};

}  // namespace play
