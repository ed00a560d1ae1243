#include "game/ui/loaded_screens.h"

#include <algorithm>
#include <array>

#include "engine/content/assets.h"
#include "engine/content/folder.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/widgets/panel.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

/// Layouts count the depths of their panels from 0. Those of popups are raised, so that no panel of a screen lies above
/// one.
constexpr int popupDepth = 100;

std::string FolderOf(bool isPopup) { return isPopup ? "Prefabs/popups/" : "Prefabs/screens/"; }
std::string ListFile() { return FindContent("Prefabs/still_to_build"); }

/// Of its own layout; empty when it has none.
std::string PathOf(const std::string& name, bool isPopup) {
  const std::string path = FolderOf(isPopup) + name;
  for (const std::string& each : {path, path + "_IOS"})
    if (!FindContent(each, std::array<std::string, 1>{".json"}).empty()) return each;
  return {};
}

Asset<Template> FindLayout(const std::string& name, bool isPopup) {
  if (const std::string path = PathOf(name, isPopup); !path.empty())
    if (const Asset<Template> own = Load<Template>(path)) return own;
  LogInfo("\"" + name + "\" has no layout of its own yet");
  return Load<Template>(isPopup ? "Prefabs/PlainPopup" : "Prefabs/PlainScreen");
}

/// So that the camera of the world doesn't see the models on it.
void PutOnLayer(Object& object, int layer) {
  if (object.layer == 0) object.layer = layer;
  for (Object* child : object.children()) PutOnLayer(*child, layer);
}

}  // namespace

bool LoadedScreens::HasLayout(std::string_view name) {
  return !PathOf(std::string(name), false).empty() || !PathOf(std::string(name), true).empty();
}

std::vector<std::string> LoadedScreens::StillToBuild() {
  std::vector<std::string> names;
  if (const std::string file = ListFile(); !file.empty())
    for (const std::string& line : Split(ReadContentText(file), '\n'))
      if (std::string name = Trim(line); !name.empty() && !name.starts_with('#')) names.push_back(std::move(name));
  return names;
}

bool LoadedScreens::CheckName(std::string_view name, Kind kind) const {
  const bool isPopup = kind == Kind::Popup;
  if (Find(name) || !PathOf(std::string(name), isPopup).empty()) return true;
  if (ListFile().empty()) return true;  // content without the list, as tests make it, has no wrong names
  const std::vector<std::string> planned = StillToBuild();
  if (std::ranges::find(planned, name) != planned.end()) return true;
  LogError(Format("there is no {0} \"{1}\", neither in {2} nor in {3}{4}", isPopup ? "popup" : "screen", name,
                  FolderOf(isPopup), ListFile(),
                  NearestContent(FolderOf(isPopup) + std::string(name), std::array<std::string, 1>{".json"})));
  return false;
}

UIBaseScreen* LoadedScreens::Find(std::string_view name) const {
  const auto found = screens_.find(name);
  return found == screens_.end() ? nullptr : found->second.get();
}

UIBaseScreen* LoadedScreens::Load(std::string_view name, Kind kind) {
  if (UIBaseScreen* there = Find(name)) return there;
  const Ref<Object>& anchor = kind == Kind::Popup    ? owner_.popupAnchor
                              : kind == Kind::Screen ? owner_.screenAnchor
                                                     : owner_.backgroundAnchor;
  if (!anchor || !CheckName(name, kind)) return nullptr;

  const Asset<Template> layout = FindLayout(std::string(name), kind == Kind::Popup);
  if (!layout) return nullptr;
  Object& object = Copy(*layout->root, anchor.get());
  object.name = name;
  UIBaseScreen* screen = object.Get<UIBaseScreen>();
  if (!screen) screen = &object.Add<UIBaseScreen>();  // a layout that needs no code of its own
  screens_[name] = screen;
  if (kind == Kind::Screen) LogInfo("生成" + std::string(name));
  screen->Init();

  PutOnLayer(object, anchor->layer);  // with what Init has added
  if (kind == Kind::Popup)
    for (Panel* panel : object.GetAllBelow<Panel>(true)) panel->depth += popupDepth;
  return screen;
}

}  // namespace play
