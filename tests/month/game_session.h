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

/// Runs the real game with its stand-ins, in a process of its own, and plays it like a person: looks at the screen, and
/// taps. The diary gets the screens that the player has "seen", what the player "did", each "fault", and whatever has
/// "broken" a rule.
class GameSession {
 public:
  struct Plan {
    std::filesystem::path folder;  // for the diary, the player's files and the pictures of faults
    ZonedTime time;
    std::uint64_t seed = 1;
    std::string conditions = {};  // the early commands of a story, such as "sdk absent"
    bool pays = false;            // false: closes the store's page instead
  };
  /// All requests of the game to its server, by the ends of their paths.
  static const std::vector<const char*> requests;
  /// Runs the game, and returns when it has ended. `play` begins once the profile is loaded, and ends with Quit or
  /// Kill.
  static void Run(const Plan& plan, const std::function<void(GameSession&)>& play);
  static Diary DiaryIn(const std::filesystem::path& folder) { return Diary(folder / "diary.txt"); }
  /// Fails the test for each "fault" in the diary. Entries that are only "broken" are printed.
  static void FailOnFaults(const std::filesystem::path& folder);
  /// Makes a new, empty folder next to the test program.
  static std::filesystem::path FreshFolder(const std::string& name);

  const Diary diary;
  Random chance;  // for the player's choices, which must not use up the game's random numbers

  // ---- time
  void Frames(int count = 1);  // if a page of the SDK opens, also waits until it closes
  void Seconds(double seconds) { Frames(static_cast<int>(seconds * 60)); }
  Event<> frameEnd;

  // ---- the screen
  struct Target {
    Ref<Object> object;
    glm::vec2 middle;  // in pixels from the bottom left
    std::string name;  // its path, which begins with the screen
  };
  std::vector<Target> Targets() const;  // everything that a tap would reach
  std::string Front() const;            // the popup in front, or else the screen
  bool IsRunning() const;

  // ---- touches
  void Tap(const Target& target);
  bool Tap(std::string_view name);  // the target whose name ends like this; false if there is none
  /// Taps again within 0.3 s, as impatient people do. It is a fault if the second tap reaches a screen that the player
  /// can't have seen yet.
  void TapTwice(const Target& target);
  void Drag(glm::vec2 from, glm::vec2 to);
  void Play(const std::string& story);
  /// Sends the game to the background, and brings it back when the phone's clock shows `until`. `conditions`
  /// are as in the plan.
  void PutPhoneAway(DateTime until, const std::string& conditions);
  Event<> willTouch;

  // ---- the diary and the end
  // Both add a note with a picture to the diary, and the game continues.
  void ReportFault(const std::string& what);
  void ReportBroken(const Rule& rule, const std::string& what);  // a "fault", or only "broken" if the rule doesn't fail
  [[noreturn]] void GiveUp(const std::string& why);
  [[noreturn]] void Kill();
  [[noreturn]] void Quit();
  Event<bool> ending;  // true: by a kill

 private:
  [[noreturn]] static void RunInChild(const Plan& plan, const std::function<void(GameSession&)>& play) noexcept;
  explicit GameSession(const Plan& plan);
  void AdvanceFrame();
  void DisturbServer();
  void WaitForPage();
  void NoteWithPicture(const std::string& kind, const std::string& what);
  void Photograph();  // with PHOTOS=1: saves a picture of each screen, and notes its draw "calls"

  const Plan plan_;
  std::set<std::string> seen_;
  std::size_t logRead_ = 0;
  Random serverRandom_;  // for the server's mishaps, which happen whatever the conditions are
  int framesUntilMishap_ = 0;
};

}  // namespace play
