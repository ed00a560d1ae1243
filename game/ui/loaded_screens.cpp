#include "game/ui/loaded_screens.h"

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

/// In layouts, the depths of panels start at 0. The panels of popups are raised by this much, so that every popup is in
/// front of every screen.
constexpr int popupDepth = 100;

const std::array<std::string, 1> layoutEndings{".json"};

std::string FolderOf(LoadedScreens::Kind kind) {
  return kind == LoadedScreens::Kind::Popup ? "Prefabs/popups/" : "Prefabs/screens/";
}

/// The path of a screen's or popup's layout, without the file's extension; empty if there is no layout.
std::string PathOf(std::string_view name, LoadedScreens::Kind kind) {
  const std::string path = FolderOf(kind) + std::string(name);
  for (const std::string& each : {path, path + "_IOS"})
    if (!FindContent(each, layoutEndings).empty()) return each;
  return {};
}

/// Hides the models on a screen or popup from the camera of the world.
void PutOnLayer(Object& object, int layer) {
  if (object.layer == 0) object.layer = layer;
  for (Object* child : object.children()) PutOnLayer(*child, layer);
}

}  // namespace

bool LoadedScreens::CheckName(std::string_view name, Kind kind) const {
  if (Find(name) || !PathOf(name, kind).empty()) return true;
  LogError(Format("there is no {0} \"{1}\" in {2}{3}", kind == Kind::Popup ? "popup" : "screen", name, FolderOf(kind),
                  SuggestContent(FolderOf(kind) + std::string(name), layoutEndings)));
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

  const Asset<Template> layout = play::Load<Template>(PathOf(name, kind));
  if (!layout) return nullptr;
  Object& object = Copy(*layout->root, anchor.get());
  object.name = name;
  UIBaseScreen* screen = object.Get<UIBaseScreen>();
  if (!screen) screen = &object.Add<UIBaseScreen>();  // this layout needs no class of its own
  screens_[name] = screen;
  if (kind == Kind::Screen) LogInfo("生成" + std::string(name));
  screen->Init();

  PutOnLayer(object, anchor->layer);  // after Init, because Init may add objects
  if (kind == Kind::Popup)
    for (Panel* panel : object.GetAllBelow<Panel>(true)) panel->depth += popupDepth;
  return screen;
}

}  // namespace play
