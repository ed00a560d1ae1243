#pragma once

#include <functional>

#include "engine/core/component.h"

namespace play {

class ScaleTween;
class TouchLock;

/// A ticket in front of its popup's own ticket, such as a field for the player's name (template kit/Sheet). It fades in
/// when it is switched on.
class Sheet : public Component {
 public:
  COMPONENT(Sheet, card)
  ACTIONS(Sheet, Close)
  Ref<ScaleTween> card;

  void Close() { CloseThen({}); }
  /// Fades out, switches the sheet off, and calls `then`. Meanwhile the sheet's buttons take no touches. Does nothing
  /// unless the sheet is open.
  void CloseThen(std::function<void()> then);
  bool isOpen() const;  // it is switched on, and isn't fading out

  void Created() override;
  void Enabled() override;

 private:
  Ref<TouchLock> lock_;
};

}  // namespace play
