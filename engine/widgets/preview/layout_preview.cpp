/*
 * Shows layouts on a bare screen, either as picture files or in a window that follows changes to
 * the files. ShowLayouts finds the layouts, sets the language, and then either calls DrawLayouts
 * and returns or adds a LayoutPreview and runs the program. Both ways need MakeScreenRoot first,
 * which supplies the root, the cameras and a source of texts. LayoutPreview compares the save
 * times of its files in Step and calls Reload, which replaces the copy on the screen and collects
 * the errors that ShowFaults draws.
 */
#include "engine/widgets/preview/layout_preview.h"

#include <algorithm>
#include <filesystem>

#include "engine/content/folder.h"
#include "engine/content/records.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/suggest_name.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/keyboard.h"
#include "engine/device/overlay.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/program.h"
#include "engine/sound/sound_system.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/z_order.h"

namespace play {

// ---- texts

namespace {

/// The text of each key in each language.
using Texts = OrderedMap<std::string, OrderedMap<std::string, std::string>>;

std::optional<std::string> SampleText(const std::string& key) {
  static Texts texts;
  static int version = -1;
  // The file is read again only when the content has a new version. The version is stored before
  // reading, so a broken file is logged once and not for each key.
  if (version != ContentVersion()) {
    version = ContentVersion();
    texts = {};
    try {
      ReadJsonText(ReadContentText(FindContent("kit/texts", std::array<std::string, 1>{".json"})), texts);
    } catch (const std::exception& error) {
      LogError(std::string("kit/texts.json: ") + error.what());
    }
  }
  const auto found = texts.find(key);
  // Only keys that the kit lacks go to `getPreviewText`, which may be null.
  if (found == texts.end()) return getPreviewText ? getPreviewText(key) : std::nullopt;
  // The current language comes first, then English. A key that has neither gives no text.
  for (const std::string& language : {fonts->language(), std::string("en")})
    if (const auto text = found->second.find(language); text != found->second.end()) return text->second;
  return {};
}

}  // namespace

// ---- the screen around a layout

Object& MakeScreenRoot() {
  // Keeps a function that is already set, such as that of a running game.
  if (!*Label::translate) *Label::translate = SampleText;
  Object& ground = MakeObject("ground");
  ground.Add<Camera>([](Camera& camera) {
    camera.order = -1;
    // Without layers this camera shows no objects; it is there to fill the background.
    camera.layers = 0;
    camera.clear = Clear::Color;
    camera.backgroundColor = {0.62f, 0.68f, 0.78f, 1};
  });
  Object& root = MakeObject("screens");
  root.Add<Root>();
  Object& eye = MakeObject("camera", &root);
  eye.Add<Camera>();
  eye.Add<WidgetCamera>();
  return root;
}

std::vector<std::string> FindLayouts(const std::string& name) {
  std::vector<std::string> found, all;
  for (const std::string& file : AllContent()) {
    if (!file.starts_with("Prefabs/") || !file.ends_with(".json")) continue;
    all.push_back(file.substr(0, file.size() - 5));
    // The slash makes the name match whole: "exitpopup" finds "Prefabs/popups/ExitPopup", but not
    // "Prefabs/popups/BigExitPopup".
    if (name == "all" || EqualIgnoringCase(all.back(), name) || ToLower(all.back()).ends_with("/" + ToLower(name)))
      found.push_back(all.back());
  }
  if (found.empty()) {
    std::vector<std::string_view> names;
    // The views point into `all`, which mustn't change until the message is put together.
    for (const std::string& each : all) names.push_back(std::string_view(each).substr(each.rfind('/') + 1));
    throw std::runtime_error("There is no layout \"" + name + "\" below content/Prefabs" + SuggestName(name, names) +
                             ".");
  }
  return found;
}

// ---- pictures

namespace {

void DrawLayouts(const std::vector<std::string>& layouts, const std::string& folder) {
  std::filesystem::create_directories(folder);
  Object& root = MakeScreenRoot();
  for (const std::string& layout : layouts) {
    const Asset<Template> source = Load<Template>(layout);
    if (!source) continue;
    Object& object = Copy(*source->root, &root);
    // 60 steps of 1/30 second are 2 seconds.
    for (int i = 0; i < 60; ++i) application->Advance(1.0 / 30);  // until its entry animation is over
    window->Capture();                                            // letters get their final size in the next picture
    SavePng(window->Capture(),
            (std::filesystem::path(folder) / (layout.substr(layout.rfind('/') + 1) + ".png")).string());
    // Has to go before the next layout is copied, or both would be in the next picture.
    Destroy(&object);
  }
}

}  // namespace

// ---- a window

/// Shows a layout, and updates it when one of its files changes.
class LayoutPreview : public Component {
 public:
  COMPONENT(LayoutPreview, layout)
  std::string layout;

  void Started() override {
    keyboard->pressed.Add(this, &LayoutPreview::OnKeyPressed);
    Reload();
  }
  void Step() override {
    // Looks at the files in every 15th frame, four times a second at 60 frames. `!=` also notices
    // an older file that is put back.
    if (clock.frameCount % 15 == 0 && LastSaveTime() != lastSaveTime_) {
      // Comes before Reload, which should read the saved files and not what was kept of them.
      InvalidateContent();
      Reload();
    }
    ShowFaults();
    if (outlines_) OutlineAreas();
  }

 private:
  /// When any of its files was last saved.
  std::filesystem::file_time_type LastSaveTime() const {
    std::filesystem::file_time_type latest = std::filesystem::file_time_type::min();  // {} would be in the future
    for (const std::string& file : files_) {
      std::error_code error;
      const auto time = std::filesystem::last_write_time(std::filesystem::path(ContentFolder()) / file, error);
      // A file that is missing, perhaps just while an editor replaces it, is left out.
      if (!error) latest = std::max(latest, time);
    }
    return latest;
  }

  /// Loads the layout. If it can't be read, the last good version stays on the screen.
  void Reload() {
    // A copy, because loading can add lines to the log or raise their counts. Comparing with it
    // finds the errors of this load: new lines, and old ones with a higher count.
    const std::vector<LogLine> before = LogLines();
    AssetRequest<Template> request(layout);
    request.Wait();
    faults_.clear();
    if (!request.succeeded()) faults_.push_back(request.error());
    for (std::size_t i = 0; i < LogLines().size(); ++i) {  // the log counts a repeated line instead of adding it
      const LogLine& line = LogLines()[i];
      if (line.level == LogLevel::Error && (i >= before.size() || line.count > before[i].count) &&
          (faults_.empty() || faults_[0] != line.text))
        faults_.push_back(line.text);
    }
    if (request.succeeded()) {
      Destroy(shown_.get());
      shown_ = Copy(*request.result()->root, &object());
      files_ = request.result()->files;
      // These files are shared by the layouts, so a change to one of them has to reload the layout
      // too.
      files_.insert(files_.end(), {"kit/styles.json", "kit/fonts.json", "kit/texts.json", "sprites/sprites.json"});
    } else if (files_.empty()) {
      files_ = {layout + ".json"};
    }
    // Needs the new `files_`: a time taken from the old list could differ from the next one and
    // cause another load.
    lastSaveTime_ = LastSaveTime();
  }

  void OnKeyPressed(KeyPress press) {
    if (keyboard->open()) return;  // a text is being edited
    if (press.key == Key::Tab) {
      const auto current =
          std::ranges::find(allLanguages, fonts->language(), &LanguageNames::code) - std::begin(allLanguages);
      constexpr std::size_t count = std::size(allLanguages);
      // With Shift, going on by `count - 1` is one step back: with 12 languages, 0 + 11 leads to
      // the last one, and 3 + 11 to 2.
      fonts->SetLanguage(
          allLanguages[(static_cast<std::size_t>(current) + (press.shift ? count - 1 : 1)) % count].code);
      Label::TranslateAll();
    }
    if (press.key == Key::End) {
      shapeIndex_ = (shapeIndex_ + 1) % std::size(screenShapes);
      const glm::ivec2 next = screenShapes[shapeIndex_];
      // Keeps the height and fits the width: 1280 high with the shape 1080 × 2400 gives 576.
      // Multiplying first matters, since 1080 / 2400 is 0 in integers.
      window->Resize({window->size().y * next.x / next.y, window->size().y});
    }
    if (press.key == Key::Delete) outlines_ = !outlines_;
  }

  void ShowFaults() const {
    const glm::vec2 letter = Overlay::TextSize("m");
    // A window 720 wide with letters 10 wide has room for 70. The minimum of 1 keeps the loop
    // below moving in a narrow window.
    const auto lineLength =
        static_cast<std::size_t>(std::max((static_cast<float>(window->size().x) - 20) / letter.x, 1.0f));
    glm::vec2 corner(10, 10);
    for (const std::string& fault : faults_)
      for (std::size_t begin = 0; begin < fault.size(); begin += lineLength) {
        const std::string_view line = std::string_view(fault).substr(begin, lineLength);
        overlay->DrawBox(corner - 4.0f, Overlay::TextSize(line) + 8.0f, {0.6f, 0, 0, 0.9f});
        overlay->DrawText(corner, line);
        corner.y += letter.y + 4;
      }
  }

  static void OutlineAreas() {
    for (const int index : zOrder->Sorted()) {
      const ZOrder::Entry& entry = (*zOrder)[index];
      const WidgetCamera* camera =
          entry.area && entry.area->Running() ? WidgetCamera::For(entry.object->layer) : nullptr;
      if (!camera) continue;
      const Rectangle area = entry.area->rectangle();
      const glm::vec2 low = camera->ToPixels(entry.object->ToWorld({area.low, 0})),
                      high = camera->ToPixels(entry.object->ToWorld({area.high, 0}));
      // The camera's pixels count up from the bottom and the overlay's down from the top: in a
      // window 1280 high, a top edge at 1200 is drawn at 80.
      const glm::vec2 corner(low.x, static_cast<float>(window->size().y) - high.y), size = high - low;
      constexpr glm::vec4 color{1, 0, 1, 1};
      constexpr float line = 2;
      overlay->DrawBox(corner, {size.x, line}, color);
      overlay->DrawBox(corner, {line, size.y}, color);
      overlay->DrawBox(corner + glm::vec2(0, size.y - line), {size.x, line}, color);
      overlay->DrawBox(corner + glm::vec2(size.x - line, 0), {line, size.y}, color);
    }
  }

  Ref<Object> shown_;
  // `files_` holds paths relative to the content folder.
  std::vector<std::string> files_, faults_;
  std::filesystem::file_time_type lastSaveTime_{};
  std::size_t shapeIndex_ = 0;
  bool outlines_ = false;
};
DEFINE(LayoutPreview)

/// `wanted`: the code or the name of a language.
static void ChooseLanguage(std::string_view wanted) {
  std::vector<std::string_view> names;
  for (const auto& [code, name] : allLanguages) {
    // Either form works in any case: "DE" and "german" both choose "de".
    if (EqualIgnoringCase(wanted, code) || EqualIgnoringCase(wanted, name)) return fonts->SetLanguage(code);
    names.push_back(name);
  }
  throw std::runtime_error("There is no language \"" + std::string(wanted) + "\"" + SuggestName(wanted, names) + ".");
}

int ShowLayouts(Program& program, const Options& options) {
  const std::vector<std::string> layouts = FindLayouts(options.layout);
  if (!options.language.empty()) ChooseLanguage(options.language);
  if (!options.pictures.empty()) {
    DrawLayouts(layouts, options.pictures);
    return 0;
  }
  if (!options.offscreen) soundSystem->OpenDevice();
  // The name is set while the component is added, because Started already loads the layout. If
  // several were found, the window shows the first.
  MakeScreenRoot().Add<LayoutPreview>([&](LayoutPreview& preview) { preview.layout = layouts.front(); });
  return program.Run();
}

}  // namespace play
