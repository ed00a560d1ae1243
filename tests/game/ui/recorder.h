#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/ui/ui_base_screen.h"
#include "tests/engine/content/test_content.h"
#include "tests/game/profile/player.h"
#include "tests/game/ui/controller.h"

namespace play {

using ScreenLog = std::vector<std::string>;

/// A screen that records the steps through which it goes.
class Recorder : public UIBaseScreen {
 public:
  COMPONENT(Recorder)
  static inline Global<ScreenLog> log;

  void Init() override { Record("Init"), UIBaseScreen::Init(); }
  void Show() override { Record("Show"), UIBaseScreen::Show(); }
  void AfterShow() override { Record("AfterShow"); }
  void OnLooseFocus() override { Record("OnLooseFocus"), UIBaseScreen::OnLooseFocus(); }
  void OnGainFocus() override { Record("OnGainFocus"), UIBaseScreen::OnGainFocus(); }
  void PrepareHide() override { Record("PrepareHide"); }
  void Hide() override { Record("Hide"), UIBaseScreen::Hide(); }

 private:
  void Record(const char* step) { log->push_back(object().name + " " + step); }
};

/// The game's screen controller, with a Recorder in place of each screen. There are also "A" to "D", and the screens in
/// `slow`, which take 0.1 s to close.
class ScreensStage : public RefTarget {
 public:
  using Layouts = std::map<std::string, std::string>;  // the JSON text of a layout, by its path, such as "popups/A"
  explicit ScreensStage(const std::vector<std::string>& slow = {}, const Layouts& layouts = {})
      : screens(Begin(slow, layouts)) {
    screens.OnChangedScreen.Add(this, [](const std::string& name) { Recorder::log->push_back("changed " + name); });
    screens.OnPopupShown.Add(this, [](const std::string& name) { Recorder::log->push_back("shown " + name); });
    screens.OnPopupClosed.Add(this, [](const std::string& name) { Recorder::log->push_back("closed " + name); });
    screens.OnLastPopupClosed.Add(this, [] { Recorder::log->push_back("last closed"); });
    TakeLog();
  }

  /// What has been recorded since the last call.
  static play::ScreenLog TakeLog() { return std::exchange(*Recorder::log, {}); }
  UIBaseScreen& At(std::string_view name) const { return *screens.GetScreenFromCache(name); }
  /// Goes back as far as possible, and returns the names of the screens on the way.
  play::ScreenLog PathBack() {
    play::ScreenLog path;
    for (std::string name = screens.GetTopScreenName(); path.empty() || path.back() != name;
         name = screens.GetTopScreenName()) {
      path.push_back(name);
      screens.BackToPrevious();
    }
    return path;
  }

 private:
  /// The game's tables, which the profile needs, and a bare layout for each screen.
  struct Content : TestContent {
    Content(const std::vector<std::string>& slow, const Layouts& layouts) {
      for (const char* part : {"Text", "Characters", "season", "settings.json"})
        std::filesystem::copy(real / part, std::filesystem::path(ContentFolder()) / part,
                              std::filesystem::copy_options::recursive);
      std::filesystem::create_directory(ContentFolder() + "/kit");
      std::filesystem::copy(real / "kit/fonts.json", ContentFolder() + "/kit");
      const auto record = [this](const std::string& name) {
        Write("Prefabs/" + name + ".json", R"({ "Recorder": {}, "Panel": {}, "TouchArea": {} })");
      };
      for (const std::string folder : {"popups/", "screens/"}) {
        for (const std::filesystem::path& file : std::filesystem::directory_iterator(real / "Prefabs" / folder))
          record(folder + file.stem().string());
        for (const char* name : {"A", "B", "C", "D"}) record(folder + name);
      }
      for (const std::string& name : slow)
        for (const char* folder : {"popups/", "screens/"})
          Write(std::string("Prefabs/") + folder + name + ".json",
                R"({ "Recorder": {}, "Panel": {}, "ScaleTween": { "duration": 0.1 } })");
      for (const auto& [name, layout] : layouts) Write("Prefabs/" + name + ".json", layout);
    }
    static inline const std::filesystem::path real = ContentFolder();
  };
  UIScreenController& Begin(const std::vector<std::string>& slow, const Layouts& layouts) {
    content_.emplace(slow, layouts);
    stage_.emplace();
    return MakeScreenController();
  }
  std::optional<Content> content_;
  std::optional<PlayerStage> stage_;

 public:
  PlayerStage& stage() { return *stage_; }
  UIScreenController& screens;
};

}  // namespace play
