#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/global.h"

namespace play {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };
inline bool IsDown(TouchPhase phase) { return phase != TouchPhase::Ended && phase != TouchPhase::Cancelled; }

struct Touch {
  int id = 0;            // of the finger; reused once it has left the screen
  int number = 0;        // different for every touch
  glm::vec2 position{};  // drawing pixels from the bottom left, y up
  TouchPhase phase = TouchPhase::Began;
  glm::vec2 latest{};  // where the finger is now, or where it was lifted; `position` may be some frames behind
};

/// The fingers on the screen in this frame. A touch has one phase per frame: if more happens in a frame, it is spread
/// over the next ones, so that no quick tap is missed. The left mouse button is the touch -1.
class Touches {
 public:
  static constexpr int mouse = -1;
  static constexpr int simulated = -2;  // a finger that a story or an arrow key moves
  static constexpr int wheel = -3;      // the mouse's wheel: a finger that only drags, and never steers the runner

  const std::vector<Touch>& all() const { return touches_; }
  const Touch* Find(int id) const;
  // The finger that comes down in this frame, and the one that is lifted; null if there is none.
  const Touch* pressed() const;
  const Touch* released() const;

  // Called when the screen reports a touch, or by tests that simulate one. The next frame shows it.
  void Down(int id, glm::vec2 position);
  void Move(int id, glm::vec2 position);
  void Up(int id, glm::vec2 position);

  /// Plays a finger that goes down at `from`, and up at `to` after this many seconds of real time, but at least two
  /// frames later. With 0 seconds, this is a tap. Several gestures are played one after the other.
  void Play(glm::vec2 from, glm::vec2 to, double seconds);
  /// Swipes over a quarter of the screen's width in 0.1 s.
  void Swipe(glm::vec2 direction, glm::vec2 from);
  /// Drags whatever is at `from`, for a notch of the mouse's wheel. Further notches during the drag lengthen it.
  void Scroll(glm::vec2 from, glm::vec2 delta);
  bool playing() const { return !gestures_.empty(); }

  // For Application
  void Advance(double realSeconds);  // fills in `all()` for the next frame
  /// Call this when a page covers the game, and when the page closes. The game and the page never see each other's
  /// touches. Touches that are down at that moment are cancelled when their owner, the game or the page, gets the
  /// touches back.
  void ChangeReceiver();

 private:
  struct Report {
    TouchPhase phase;
    glm::vec2 position;
  };
  struct Finger {
    int id = 0, number = 0;
    glm::vec2 position{};
    bool down = false;            // in the last frame
    std::vector<Report> waiting;  // one for each of the next frames

    bool WillBeDown() const;
    glm::vec2 Latest() const;
  };
  struct Gesture {
    glm::vec2 from, to;
    double seconds;
    int id = simulated;
    double elapsed = 0;
    int frames = 0;
  };
  Finger* FindFinger(int id);
  void StepGesture(double realSeconds);

  std::vector<Touch> touches_;
  std::vector<Finger> fingers_;
  std::vector<Finger> others_;  // the page's fingers while the game gets the touches, otherwise the game's fingers
  std::vector<Gesture> gestures_;
  int lastNumber_ = 0;
};

inline Global<Touches> touches;

}  // namespace play
