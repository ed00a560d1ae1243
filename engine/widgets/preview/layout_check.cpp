/*
 * Finds faults in a layout by reading its JSON and then by trying a copy of it on the screen.
 * CheckLayout first looks for styles in the file, then copies the template below the screen root
 * and checks keys and feedback once. After that it goes through the languages and shapes, lets the
 * copy settle each time, and checks texts and buttons. The checks report to one Faults object,
 * which merges equal messages and remembers where they appeared. The language and the size of the
 * window are shared state, so a guard puts them back.
 */
#include "engine/widgets/preview/layout_check.h"

#include <algorithm>
#include <cmath>

#include "engine/content/folder.h"
#include "engine/content/plan.h"
#include "engine/content/records.h"
#include "engine/content/styles.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/controls/text_field.h"
#include "engine/widgets/controls/toggle.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/lists/table.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/widget_tween.h"
#include "engine/widgets/z_order.h"

namespace play {

namespace {

constexpr float minTextScale = 0.8f, minLetterSize = 20, minButtonSize = 88;

/// Collects one message for each fault, with the languages and shapes of the screen in which it appears.
class Faults {
 public:
  explicit Faults(std::string file) : file_(std::move(file)) {}

  void Add(const std::string& object, const std::string& text) {
    // The message is the key, so a fault that appears again in another language or shape extends
    // its entry instead of adding a line.
    all_[object + (object.empty() ? "" : ": ") + text].Add(language, shape);
  }
  void Add(const Component& component, const std::string& text) {
    // Cuts off the layout's path and the separator after it: if that path has 7 characters, the
    // name starts at index 8. The layout itself gets an empty name. `layout` must be set before
    // this is called.
    const std::string path = component.object().Path(), top = layout->Path();
    Add(path.size() > top.size() ? path.substr(top.size() + 1) : std::string(), text);
  }
  const Object* layout = nullptr;
  std::string_view language;
  std::string shape;

  std::vector<std::string> Messages() const {
    std::vector<std::string> messages;
    for (const auto& [text, found] : all_) {
      std::string where;
      // A fault that appears in all languages or on all shapes doesn't list them, so a message
      // without a place means that it is found everywhere.
      if (found.languages.size() < std::size(allLanguages)) where += " in " + Join(found.languages, ", ");
      if (found.shapes.size() < std::size(screenShapes)) where += " on " + Join(found.shapes, ", ");
      // Faults found before the first language is set have an empty one in front, and get no
      // place. `substr(1)` removes the space with which `where` begins.
      messages.push_back(file_ + ": " + text +
                         (found.languages.front().empty() || where.empty() ? "" : " (" + where.substr(1) + ")"));
    }
    return messages;
  }

 private:
  struct Found {
    std::vector<std::string> languages, shapes;
    void Add(std::string_view inLanguage, const std::string& onShape) {
      if (std::ranges::find(languages, inLanguage) == languages.end()) languages.emplace_back(inLanguage);
      if (std::ranges::find(shapes, onShape) == shapes.end()) shapes.push_back(onShape);
    }
  };
  std::string file_;
  OrderedMap<std::string, Found> all_;
};

// ---- the file: styles belong in the kit

bool IsHexColor(const std::string& color) {
  // Only the form counts: "ff8800" and "ff8800cc" are colours, while "red" is too short and
  // "silver" has letters beyond f.
  return (color.size() == 6 || color.size() == 8) &&
         color.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos;
}

bool ContainsHexColor(const Json& value) {
  if (value.is_string()) return IsHexColor(String(value));
  return value.is_array() && std::any_of(value.begin(), value.end(), ContainsHexColor);
}

void CheckStyles(const ComponentType& type, const Json& fields, const std::string& object, Faults& faults) {
  constexpr std::string_view styleFields[] = {"font", "fontSize", "outline", "shadow", "gradient"};
  if (!fields.is_object()) return;
  for (const auto& [name, value] : fields.items()) {
    const Field* field = type.FindField(name);
    if (!field) continue;
    const std::string fieldName = type.name + "." + name;
    // This comes first, so a style field of a widget gets one message, even if its value is a
    // colour as well.
    if (type.Is("Widget") && std::find(std::begin(styleFields), std::end(styleFields), name) != std::end(styleFields))
      faults.Add(object, fieldName + " belongs in a style: use one that has it, or add one to content/kit/styles.json");
    else if (*field->kind->type == typeid(glm::vec4) &&
             (ContainsHexColor(value) || (name == "color" && value.is_array())))
      faults.Add(object, fieldName + " is a colour in numbers: use a name of the palette in content/kit/styles.json");
  }
}

// Works on the JSON and not on objects, so it builds the path from the keys of "children", as in
// "buttons/ok".
void CheckStylesBelow(const Json& json, const std::string& object, Faults& faults) {
  if (!json.is_object()) return;
  for (const auto& [name, value] : json.items()) {
    if (const ComponentType* type = ComponentType::Find(WithoutNumber(name))) CheckStyles(*type, value, object, faults);
    if (name != "children" || !value.is_object()) continue;
    for (const auto& [child, below] : value.items())
      CheckStylesBelow(below, object + (object.empty() ? "" : "/") + child, faults);
  }
}

// ---- texts

std::string Quoted(const std::string& name) { return "\"" + name + "\""; }

void CheckKey(const std::string& key, const Component& user, Faults& faults) {
  // An empty key means that no text is wanted. `translate` must have a function by now;
  // MakeScreenRoot sets one if there is none.
  if (!key.empty() && !(*Label::translate)(key))
    faults.Add(user, "there is no text " + Quoted(key) + ": add it to the texts or correct the key");
}

void CheckText(const Label& label, Faults& faults) {
  const std::string shown = label.shownText();
  if (shown.empty()) return;
  // One message about the size is enough, so the checks go from cut text to small letters. The
  // last one catches what the scale alone lets through: size 24 shrunk to 0.82 passes the limit of
  // 0.8, but gives 19.7, which is below 20.
  if (label.truncated()) faults.Add(label, "the end of its text is cut: give it more room, or a shorter text");
  else if (label.shrunkTo() < minTextScale)
    faults.Add(label, "its letters shrink below 80 %: give it more room, another line, or a shorter text");
  else if (static_cast<float>(label.fontSize) * label.shrunkTo() < minLetterSize)
    faults.Add(label, "its letters are smaller than 20: give it a larger style or more room");
  if (label.font.empty()) faults.Add(label, "it has no style, so it is white on paper: give it a style");
  const FontFamily* family = fonts->Find(label.font);
  if (!family) return;
  // Spaces and control characters such as line breaks need no glyph, so everything up to U+0020 is
  // skipped.
  for (const char32_t character : DecodeUtf8(shown))
    if (character > U' ' && !family->FaceFor(character).GlyphOf(character))
      faults.Add(label, "no font has the character " + Quoted(EncodeUtf8(character)));
}

// ---- buttons

/// The outermost panel, which belongs to the whole screen or popup. A popup may cover the buttons of a screen.
const Panel* ScreenOf(const Object& object) {
  const Panel* outermost = nullptr;
  // Doesn't stop at the first panel: each one further up replaces the last, so the outermost
  // remains. Unlike Panel::Of, it counts disabled panels too.
  for (const Object* above = &object; above; above = above->parent())
    if (const Panel* panel = above->Get<Panel>()) outermost = panel;
  return outermost;
}

/// Checks that a finger can hit the button: it is large enough, on the screen, and not covered in the middle.
void CheckButton(const TouchArea& area, const Root& root, Faults& faults) {
  const WidgetCamera* camera = WidgetCamera::For(area.object().layer);
  if (!camera) return;
  // Measured in the root's space, so that scaling counts: an area 100 wide on an object scaled to
  // 0.5 is 50 wide here, and too small.
  const Rectangle rectangle =
      area.rectangle().Transformed(glm::inverse(root.object().Matrix()) * area.object().Matrix());
  const glm::vec2 size = rectangle.size();
  // Lets small errors of the matrices pass: 87.6 is accepted, 87.4 isn't.
  constexpr float rounding = 0.5f;
  if (std::min(size.x, size.y) < minButtonSize - rounding)
    faults.Add(area, "its touch area is " + ToString(std::lround(size.x)) + " × " + ToString(std::lround(size.y)) +
                         ": make it 88 × 88 at least (\"TouchArea\": { \"size\": … })");

  const glm::vec3 middle = root.object().ToWorld({rectangle.center(), 0});
  bool scrolls = false;
  // Goes through all panels that clip this button. If one of them hides the middle, the remaining
  // checks make no sense, because a finger can't reach it there.
  for (const Panel* panel = Panel::Of(area.object()); panel; panel = panel->parentPanel()) {
    if (!panel->clips()) continue;
    if (!panel->View().Contains(glm::vec2(panel->object().ToLocal(middle)))) return;  // scrolled out of sight
    scrolls = true;
  }
  const Rectangle screen = root.screen();
  // Inside a clipping panel, a button may reach beyond the screen, since scrolling can bring it
  // in. Elsewhere the smaller intersection shows that a side sticks out, and the wider bounds then
  // forgive up to half a unit.
  if (!scrolls && rectangle.Intersection(screen).size() != size) {
    const Rectangle allowed{screen.low - rounding, screen.high + rounding};
    if (rectangle.low.x < allowed.low.x || rectangle.low.y < allowed.low.y || rectangle.high.x > allowed.high.x ||
        rectangle.high.y > allowed.high.y)
      return faults.Add(area,
                        "it reaches beyond the screen: anchor it to the nearest side (\"position\": [\"right\", …])");
  }
  // Asks the pointer input itself what a touch on this pixel would hit. Nothing at all, the button
  // itself, or something under another outermost panel is no fault.
  const Object* touched = pointerInput->TargetAt(camera->ToPixels(middle)).object.get();
  if (touched && touched != &area.object() && ScreenOf(*touched) == ScreenOf(area.object()))
    faults.Add(area,
               "\"" + touched->name + "\" takes the touches on its middle: move one of them, or switch its area off");
}

bool IsShade(const TouchArea& area, const Root& root) {
  const Widget* widget = area.Get<Widget>();
  // The width alone decides here, whatever the height: an area as wide as the screen counts as a
  // shade.
  return (widget && widget->stretch.to == Stretch::To::Screen) || area.size.x >= root.screen().size().x;
}

/// Whatever reacts to a tap has to make a sound and look pressed. Only a shade, which takes the taps outside a popup,
/// needn't look pressed.
void CheckFeedback(const TouchArea& area, const Root& root, Faults& faults) {
  const Button* button = area.Get<Button>();
  // With a Button, its sound decides. Without one, a toggle or text field is silent, and a plain
  // touch area isn't reported.
  if (button ? !button->sound : area.Get<Toggle>() || area.Get<TextField>())
    faults.Add(area, "its tap is silent: give it \"Button\": { \"sound\": … }");
  if (button && !button->ShowsPress() && !IsShade(area, root))
    faults.Add(area, "its press isn't seen: give its Button a \"target\" that shows something, or bind \"pressed\"");
}

// ---- the layout on the screen

/// The parts of a layout that are checked, and those that have to come to rest first.
struct Parts {
  // Collected once and used for all languages and shapes. The pointers belong to the copied layout
  // and mustn't be used after it is destroyed.
  explicit Parts(const Object& layout)
      : labels(layout.GetAllBelow<Label>()),
        grids(layout.GetAllBelow<Grid>()),
        tables(layout.GetAllBelow<Table>()),
        views(layout.GetAllBelow<ScrollView>()),
        lists(layout.GetAllBelow<RecyclingList>()),
        tweens(layout.GetAllBelow<WidgetTween>()) {
    for (TouchArea* area : layout.GetAllBelow<TouchArea>())
      if (area->Get<Button>() || area->Get<Toggle>()) buttons.push_back(area);
  }

  /// Ends the animations and arranges the lists, because no frames run here to do it.
  void Settle() const {
    // Tweens that repeat have no end to jump to and are left alone. The order matters: grids and
    // tables are arranged after the tweens have put things in place, and views and lists are reset
    // last, on the finished arrangement.
    for (WidgetTween* tween : tweens)
      if (tween->Running() && tween->repeat == Repeat::Once) tween->ToEnd();
    for (Grid* grid : grids)
      if (grid->Running()) grid->Arrange();
    for (Table* table : tables)
      if (table->Running()) table->Arrange();
    for (ScrollView* view : views) view->ResetPosition();
    for (RecyclingList* list : lists) list->Reset();
  }

  std::vector<Label*> labels;
  std::vector<TouchArea*> buttons;
  std::vector<Grid*> grids;
  std::vector<Table*> tables;
  std::vector<ScrollView*> views;
  std::vector<RecyclingList*> lists;
  std::vector<WidgetTween*> tweens;
};

bool IsLayout(const Object& root) { return root.GetBelow<Widget>(true) || root.GetBelow<Panel>(true); }

/// Restores the size of the screen and the language at the end.
struct ScreenStateGuard {
  // Both are copies taken when the guard is made, so it has to be made before the first Resize or
  // SetLanguage. The destructor also runs if a check throws.
  const glm::ivec2 size = window->size();
  const std::string language = fonts->language();
  ~ScreenStateGuard() {
    window->Resize(size);
    fonts->SetLanguage(language);
    Label::TranslateAll();
  }
};

}  // namespace

std::vector<std::string> CheckLayout(const std::string& path, Object& screenRoot) {
  Faults faults(path + ".json");
  const Asset<Template> source = Load<Template>(path);
  // A template that can't be loaded, or that has neither widget nor panel, gives no messages.
  if (!source || !IsLayout(*source->root)) return {};
  CheckStylesBelow(ParseJson(ReadContentText(FindContent(path, std::array<std::string, 1>{".json"}))), {}, faults);

  const ScreenStateGuard guard;
  // Counted before the copy is made, so that lines logged while it starts are looked at as well.
  const std::size_t logged = LogLines().size();
  Object& layout = Copy(*source->root, &screenRoot);
  // `screenRoot` must have a Root, because the pointer is used without a test.
  const Root& root = *screenRoot.Get<Root>();
  const Parts parts(layout);
  faults.layout = &layout;

  // These three run while `faults.language` is still empty, which keeps languages and shapes out
  // of their messages.
  for (const Label* label : layout.GetAllBelow<Label>(true)) CheckKey(label->key, *label, faults);
  for (const TextField* field : layout.GetAllBelow<TextField>(true)) CheckKey(field->hint, *field, faults);
  for (const TouchArea* area : layout.GetAllBelow<TouchArea>(true)) CheckFeedback(*area, root, faults);
  for (const auto& [language, name] : allLanguages) {  // the outer loop, so that texts change only once for all shapes
    faults.language = language;
    fonts->SetLanguage(language);
    Label::TranslateAll();
    for (const glm::ivec2& shape : screenShapes) {
      faults.shape = ToString(shape.x) + " × " + ToString(shape.y);
      window->Resize(shape);
      // First the size, then the layout that depends on it, then the order of depth. The checks
      // below would otherwise see positions from the shape before.
      parts.Settle();
      zOrder->UpdateLayout();
      for (const Label* label : parts.labels)
        if (label->Running()) CheckText(*label, faults);
      for (const TouchArea* area : parts.buttons)
        if (area->Running()) CheckButton(*area, root, faults);
    }
  }
  for (std::size_t i = logged; i < LogLines().size(); ++i)
    if (LogLines()[i].caught) faults.Add(std::string(), LogLines()[i].text + " (" + LogLines()[i].path + ")");
  // The faults hold strings and no pointers to the copy, so the messages can still be put together
  // afterwards.
  Destroy(&layout);
  return faults.Messages();
}

}  // namespace play
