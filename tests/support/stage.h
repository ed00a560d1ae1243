#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/http.h"
#include "engine/device/sdk.h"

namespace play {

/// What every test runs on: fresh objects and globals, clocks and frames that the test steps, preferences in memory, an
/// empty folder for the player's files, and an SDK that answers and sends what the test says. There is no network; the
/// test sets the answers of servers with `http->SetAnswer(url, {.text = "…"})`.
///
///   Stage stage;
///   MakeObject("Lift").Add<Lift>();
///   stage.Seconds(2);
///   EXPECT_TRUE(stage.Logged("arrived"));
class Stage {
 public:
  Stage();  // 2030-01-02 12:00 UTC, a Wednesday; random.Seed(1)
  ~Stage();
  Stage(const Stage&) = delete;

  void Frames(int count = 1);    // of 1/60 s
  void Frame(double seconds);    // one frame of this length
  void Seconds(double seconds);  // frames of 1/60 s for this long

  /// Plays story commands. Returns what went wrong, or an empty text:  EXPECT_EQ(stage.Play("tap Lift"), "")
  std::string Play(std::string_view story);

  /// Whether a line of the log contains this text.
  bool Logged(std::string_view text) const;
  int Errors() const;  // how many different errors have been logged

  struct ScriptedSdk : Sdk {
    bool Open() override { return open = present; }
    bool IsOpen() const override { return open; }
    Value Call(std::string_view method, std::span<const Value> arguments) override;

    bool present = true;
    bool open = false;
    /// The answers, by call ("hasFull custom") or, for all calls of a method, by its name.
    std::map<std::string, Value, std::less<>> answers;
    std::vector<std::string> calls;  // "showRewardAd 3"
  };
  ScriptedSdk& sdk;

  const std::filesystem::path folder;  // for the player's files
};

}  // namespace play
