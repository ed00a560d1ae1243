#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/global.h"

namespace play {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };
inline bool IsDown(TouchPhase phase) { return phase != TouchPhase::Ended && phase != TouchPhase::Cancelled; }

struct Touch {
  int id = 0;            // comes again once the finger has left
  int number = 0;        // of this touch alone
  glm::vec2 position{};  // drawing pixels from the bottom left, y up
  TouchPhase phase = TouchPhase::Began;
  glm::vec2 latest{};  // where the finger is by now, or was let go: its phases may take frames to tell so
};

/// The fingers on the screen in this frame. A touch has one phase a frame: what happens faster is spread over
/// several, so nobody misses a quick tap. The left mouse button is the touch -1.
class Touches {
 public:
  static constexpr int mouse = -1;
  static constexpr int played = -2;  // the finger of a story or an arrow key
  static constexpr int wheel = -3;   // of the mouse: a finger that only drags, and steers no runner

  const std::vector<Touch>& all() const { return touches_; }
  const Touch* Find(int id) const;
  // A finger that comes down in this frame, or one that leaves, whatever the others do.
  const Touch* pressed() const;
  const Touch* released() const;

  // What the screen reports, or a test in its place. It shows in the next frame.
  void Down(int id, glm::vec2 position);
  void Move(int id, glm::vec2 position);
  void Up(int id, glm::vec2 position);

  /// A finger comes down, and up at the other place so many seconds of real time later, but never sooner than after
  /// two frames: a tap is one that takes no time. Several are played one after the other.
  void Play(glm::vec2 from, glm::vec2 to, double seconds);
  /// A quarter of the screen's width in 0.1 s.
  void Swipe(glm::vec2 direction, glm::vec2 from);
  /// A notch of the mouse's wheel drags what lies there. Those that follow at once lengthen the drag.
  void Scroll(glm::vec2 from, glm::vec2 way);
  bool playing() const { return !gestures_.empty(); }

  // For Application.
  void Advance(double realSeconds);  // makes the list of the next frame
  /// A page comes between the player and the game, or goes away. Whoever had the touches until now finds his
  /// cancelled when he has them again, and never sees the other's.
  void ChangeReceiver();

 private:
  struct Report {
    TouchPhase phase;
    glm::vec2 position;
  };
  struct Finger {
    int id = 0, number = 0;
    glm::vec2 position{};
    bool down = false;            // as the list shows it
    std::vector<Report> waiting;  // for the next frames

    bool WillBeDown() const;
    glm::vec2 Latest() const;
  };
  struct Gesture {
    glm::vec2 from, to;
    double seconds;
    int id = played;
    double passed = 0;
    int frames = 0;
  };
  Finger* FindFinger(int id);
  void StepGesture(double realSeconds);

  std::vector<Touch> touches_;
  std::vector<Finger> fingers_;
  std::vector<Finger> others_;  // of whoever doesn't have the touches at present
  std::vector<Gesture> gestures_;
  int lastNumber_ = 0;
};

inline Global<Touches> touches;

}  // namespace play
