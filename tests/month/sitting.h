#pragma once

#include <filesystem>
#include <functional>
#include <glm/vec2.hpp>
#include <set>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/device/options.h"
#include "tests/month/diary.h"
#include "tests/rules/rules.h"

namespace play {

/// One start of the real game with its stand-ins, in a process of its own, and the eyes and the finger of whoever sits
/// before it. The diary gets what he has "seen", what he "did", each "fault", and what has "broken" a rule.
class Sitting {
 public:
  struct Plan {
    std::filesystem::path folder;  // for the diary, the player's files and the pictures of faults
    ZonedTime time;
    std::uint64_t seed = 1;
    std::string world = {};  // lines of a story's head: "sdk absent"
    bool pays = false;       // or closes the store's page
  };
  /// The ends of the paths of all that the game asks its server.
  static const std::vector<const char*> requests;
  /// Returns when the game has ended. `play` begins once the profile is loaded, and ends with `Quit` or `Kill`.
  static void Hold(const Plan& plan, const std::function<void(Sitting&)>& play);
  static Diary DiaryIn(const std::filesystem::path& folder) { return Diary(folder / "diary.txt"); }
  /// Each fault in the diary fails the test; what has only "broken" a rule is printed.
  static void Judge(const std::filesystem::path& folder);
  /// A new, empty folder beside the program of the tests.
  static std::filesystem::path FreshFolder(const std::string& name);

  const Diary diary;
  Random chance;  // his own, so that his choices don't move the game's

  // ---- time
  void Frames(int count = 1);  // a page of the SDK is sat through
  void Seconds(double seconds) { Frames(static_cast<int>(seconds * 60)); }
  Event<> frameOver;

  // ---- eyes
  struct Target {
    Ref<Object> object;
    glm::vec2 middle;  // in pixels from the bottom left
    std::string name;  // its path from the screen on
  };
  std::vector<Target> Targets() const;  // all that a finger would reach
  std::string Front() const;            // the popup on show, else the screen
  bool IsRunning() const;

  // ---- finger
  void Tap(const Target& target);
  bool Tap(std::string_view name);  // the target whose name ends so, if there is one
  /// Again within 0.3 s, as impatient people do. It is a fault if that reaches a screen that he can't have seen yet.
  void TapTwice(const Target& target);
  void Drag(glm::vec2 from, glm::vec2 to);
  void Play(const std::string& story);
  /// The game lives on, and is in front again when the phone's clock shows this time. `world` is as in the plan.
  void PutPhoneAway(DateTime until, const std::string& world);
  Event<> willTouch;

  // ---- ends
  // Both are noted with a picture, and the game goes on.
  void Fault(const std::string& what);
  void Break(const Rule& rule, const std::string& what);  // a fault, or "broken" while the rule only reports
  [[noreturn]] void GiveUp(const std::string& why);
  [[noreturn]] void Kill();
  [[noreturn]] void Quit();
  Event<bool> ending;  // by a kill

 private:
  [[noreturn]] static void Live(const Plan& plan, const std::function<void(Sitting&)>& play) noexcept;
  explicit Sitting(const Plan& plan);
  void Turn();
  void DisturbTheLine();
  void SitThroughPage();
  void NoteWithPicture(const std::string& kind, const std::string& what);
  void Photograph();  // with PHOTOS=1, each screen once; the diary gets its draw "calls"

  const Plan plan_;
  std::set<std::string> seen_;
  std::size_t logRead_ = 0;
  Random line_;  // the server's mishaps, which come in any world
  int framesUntilMishap_ = 0;
};

}  // namespace play
