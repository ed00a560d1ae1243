// The story commands and conditions that fit any game: fingers, keys, the phone, pictures.
#include <sys/prctl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <filesystem>
#include <set>
#include <variant>

#include "engine/content/folder.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/back_key.h"
#include "engine/device/disk.h"
#include "engine/device/files.h"
#include "engine/device/image.h"
#include "engine/device/keyboard.h"
#include "engine/device/options.h"
#include "engine/device/preferences.h"
#include "engine/device/system_info.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/stories/ask_inspectors.h"
#include "engine/stories/object_path.h"
#include "engine/stories/screen_inspector.h"
#include "engine/stories/story_player.h"

namespace play {

namespace {

// ---- fingers

/// Where a finger touches: a point of the screen, or an object, which is looked up when the command begins.
struct TouchTarget {
  // Either this is set or `path` is, depending on the first word.
  std::optional<glm::vec2> point;
  std::string path;

  // `tap 100 200` is a point. A number in quotes is taken as a path, because TakeNumber leaves
  // quoted words alone.
  explicit TouchTarget(Words& words) {
    if (const std::optional<double> x = words.TakeNumber())
      point = glm::vec2(*x, words.Number("the second number of the place"));
    else path = words.Text("a place");
  }

  /// The point to touch. Throws StoryError if the touch wouldn't reach the object.
  glm::vec2 Find() const {
    const glm::vec2 screen(window->size());
    if (point) {
      // The size itself is already outside: on a screen 1440 wide, x may be 0 or more but has to
      // stay below 1440.
      if (point->x < 0 || point->y < 0 || point->x >= screen.x || point->y >= screen.y)
        throw StoryError(
            Format("the place is outside the screen, which is {0}x{1}", window->size().x, window->size().y));
      return *point;
    }
    const Object* object = FindByPath(path);
    if (!object) throw StoryError(Format("there is no {0}", path));
    // FindByPath can return a hidden object, because names after the first one are also looked up
    // among hidden objects.
    if (!object->ActiveInScene()) throw StoryError("it is hidden: " + SwitchedOff(*object));
    // An active object may still not be drawn, so the inspectors have to confirm it.
    const std::optional<ScreenInspector::Area> area = AskInspectors(&ScreenInspector::AreaOf, *object);
    if (!area) throw StoryError("it is hidden: nothing draws it");
    const glm::vec2 middle = area->middle();
    if (middle.x < 0 || middle.y < 0 || middle.x >= screen.x || middle.y >= screen.y)
      throw StoryError(Format("it is outside the screen, at {0} {1}", std::lround(middle.x), std::lround(middle.y)));
    // Asks about the very point that will be touched. An empty string counts as no answer, so
    // AskInspectors goes on to the next inspector.
    const std::string cover = AskInspectors(&ScreenInspector::CoverOf, *object, middle);
    if (!cover.empty()) throw StoryError("it is covered by " + cover);
    return middle;
  }

 private:
  // Climbs from the object itself to the nearest one that is switched off, so the message names
  // the cause and not just the hidden object.
  static std::string SwitchedOff(const Object& object) {
    const Object* off = &object;
    while (off->active() && off->parent()) off = off->parent();
    return off->Path() + " is switched off";
  }
};

/// Stories count pixels from the top, touches from the bottom.
glm::vec2 Flipped(glm::vec2 point) { return {point.x, static_cast<float>(window->size().y) - point.y}; }

/// A gesture ends before the next command begins. If it is on an object, it first waits until the screen in front takes
/// touches.
template <class Begin> StoryStep Gesture(bool onObject, Begin begin) {
  // The state lives in the step, which is called once a turn: it waits, begins, and then is over
  // when the touches have been played.
  return [=, begun = false](int turn) mutable {
    // Turn 0 is a new start, so nothing is left of an earlier run of the same step.
    if (turn == 0) begun = false;
    if (begun) return !touches->playing();
    if (onObject && AskInspectors(&ScreenInspector::IsTooNew)) return false;
    // Looks up the places, and may throw. It stands after the wait, so that objects are judged
    // when the screen takes touches.
    begin();
    begun = true;
    // Not over yet, even for a tap: the touches are asked in a later turn whether they are still
    // playing.
    return false;
  };
}

// Both ends are looked up in the turn in which the gesture begins. Only the start decides whether
// to wait for the screen: a drag from a point to an object begins at once.
StoryStep Drag(const TouchTarget& from, const TouchTarget& to, double seconds) {
  return Gesture(!from.point, [=] { touches->Play(Flipped(from.Find()), Flipped(to.Find()), seconds); });
}

// A tap is a drag that takes no time and ends where it begins.
StoryCommand tap("tap", [](Words& words) -> StoryCommand::Effect {
  const TouchTarget target(words);
  return {Drag(target, target, 0)};
});
// The finger stays in place, as both ends are the same target.
StoryCommand hold("hold", [](Words& words) -> StoryCommand::Effect {
  const TouchTarget target(words);
  return {Drag(target, target, words.Number("the seconds"))};
});
StoryCommand drag("drag", [](Words& words) -> StoryCommand::Effect {
  // Declarators are initialized from left to right, so `from` takes its words first.
  const TouchTarget from(words), to(words);
  return {Drag(from, to, words.Number("the seconds"))};
});
StoryCommand swipe("swipe", [](Words& words) -> StoryCommand::Effect {
  glm::vec2 direction;
  // These directions are in the touches' own coordinates, where y grows upwards, so they aren't
  // flipped. The place below is, since the story gives it from the top.
  if (words.Take("up")) direction = {0, 1};
  else if (words.Take("down")) direction = {0, -1};
  else if (words.Take("left")) direction = {-1, 0};
  else if (words.Take("right")) direction = {1, 0};
  else throw StoryError("up, down, left or right is missing");
  // Without a place the swipe is made at the middle of the window, and doesn't wait for the screen
  // in front.
  std::optional<TouchTarget> target;
  if (!words.empty()) target.emplace(words);
  return {Gesture(target && !target->point, [=] {
    touches->Swipe(direction, Flipped(target ? target->Find() : glm::vec2(window->size()) / 2.0f));
  })};
});

// ---- the phone

/// Sends the game a message from the phone, and waits for the next turn, in which it arrives.
StoryStep SendAndWait(void (*send)()) {
  // Sends in turn 0 and is over in turn 1, so the game has a turn to react before the next
  // command. It takes a plain function pointer, so a lambda passed here can't capture anything.
  return [send](int turn) {
    if (turn == 0) send();
    return turn > 0;
  };
}

StoryCommand back("back", [](Words&) -> StoryCommand::Effect { return {SendAndWait(PressBack)}; });
StoryCommand type("type", [](Words& words) -> StoryCommand::Effect {
  // The text is read with the story, but whether a field is being edited shows only when the
  // command runs. Turn 0 types, and turn 1 ends the command.
  return {[text = words.Text("a text")](int turn) {
    if (turn > 0) return true;
    if (!keyboard->open()) throw StoryError("no text is being edited: tap a field first");
    keyboard->Type(text);
    return false;
  }};
});
StoryCommand pause("pause",
                   [](Words&) -> StoryCommand::Effect { return {SendAndWait([] { application->Suspend(); })}; });
StoryCommand resume("resume",
                    [](Words&) -> StoryCommand::Effect { return {SendAndWait([] { application->Resume(); })}; });
StoryCommand focus("focus", [](Words& words) -> StoryCommand::Effect {
  if (words.Take("on")) return {SendAndWait([] { application->SetFocus(true); })};
  if (words.Take("off")) return {SendAndWait([] { application->SetFocus(false); })};
  throw StoryError("on or off is missing");
});

/// The size stays after a restart, too: a phone doesn't fold by itself.
StoryCommand size("size", [](Words& words) -> StoryCommand::Effect {
  // Parsed while the story is read, so a wrong size is reported before anything is played.
  const std::optional<glm::ivec2> size = ParseSize(words.Text("a size"));
  if (!size) throw StoryError("a size is written 1440x1080");
  return {.step = StoryCommand::Once([size] { window->Resize(*size); }), .early = true, .lasting = true};
});

StoryCommand clockCommand("clock", [](Words& words) -> StoryCommand::Effect {
  const std::string text = words.Text("a time");
  // Early but not lasting: PrepareAfterRestart doesn't repeat it for a command that the story has
  // already passed.
  StoryCommand::Effect effect{.step = {}, .early = true};
  // The sign decides: `+5m` is a time to add, and anything without a sign has to be a full date
  // and time.
  if (text.starts_with('+') || text.starts_with('-')) {
    const std::optional<Duration> duration = ParseDuration(text);
    if (!duration) throw StoryError("a time to add is written +90s, +5m, +26h or +2d");
    // The device's time is read when the command runs, not when the story is read.
    effect.step = StoryCommand::Once([duration] { clock.SetUtc(clock.deviceUtc() + *duration); });
    return effect;
  }
  const std::optional<ZonedTime> time = ParseZonedTime(text);
  if (!time) throw StoryError("a time is written 2030-01-02T12:00:00Z, or with its zone +02:00 in place of Z");
  effect.step = StoryCommand::Once([time] {
    clock.SetUtc(time->utc);
    // A time that comes without a zone leaves the zone in use as it is.
    if (time->zone) clock.zone = *time->zone;
  });
  return effect;
});
StoryCommand network("network", [](Words& words) -> StoryCommand::Effect {
  const bool on = words.Take("on");
  if (!on && !words.Take("off")) throw StoryError("on or off is missing");
  return {.step = StoryCommand::Once([on] { systemInfo->network = on; }), .early = true, .lasting = true};
});
StoryCommand device("device", [](Words& words) -> StoryCommand::Effect {
  const std::string fact = words.Text("a fact"), value = words.Text("a value");
  // Tries the fact on a temporary SystemInfo, so that a wrong one is found while reading and the
  // one in use isn't touched.
  if (!SystemInfo().Set(fact, value)) throw StoryError("the device has no such fact, or it can't be that");
  return {.step = StoryCommand::Once([=] { systemInfo->Set(fact, value); }), .early = true, .lasting = true};
});

StoryCommand content("content", [](Words& words) -> StoryCommand::Effect {
  const std::string file = words.Text("a file");
  // Checked while reading; the content itself is changed when the step runs.
  if (FindContent(file).empty())
    throw StoryError("there is no such file in content/; it is named without its extension");
  std::optional<std::string> missingText;  // empty: the file can't be read at all; nullopt: repairs it
  if (words.Take("unreadable")) missingText = "";
  else if (words.Take("without")) missingText = words.Text("a text");
  else if (!words.Take("whole")) throw StoryError("unreadable, without or whole is missing");
  return {.step = StoryCommand::Once([=] { DamageContent(file, missingText); }), .early = true, .lasting = true};
});

// ---- the disk

/// The system refuses to read a folder as a file.
void PutFolderInPlaceOf(const std::string& file) {
  // The file has to move first, because a folder can't be made where a file is. Its content stays
  // beside it, `save` as `save.hidden`. If there is no such file, rename throws, and
  // StoryPlayer::Do reports that with the line of the story.
  std::filesystem::rename(file, file + ".hidden");
  std::filesystem::create_directory(file);
}

/// Starts a process that keeps the player's folder open until the story ends, as a second game would.
void OpenFolderElsewhere() {
  // In the parent fork returns the child's id, and the story goes on. The child gets 0 and
  // inherits the open file descriptors, which is what keeps the folder in use.
  if (fork() != 0) return;
  // Has the kernel kill the child when its parent ends; the loop below would otherwise run on.
  // There `::` is needed, because `pause` alone is the story command here.
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  while (true) ::pause();
}

// The words full, free and taken are tried before a file name. A file with such a name has to be
// written in quotes, since Take passes over quoted words.
StoryCommand disk("disk", [](Words& words) -> StoryCommand::Effect {
  if (words.Take("full"))
    return {.step = StoryCommand::Once([] {
              // Writes fail with "no space left"; 0 lets the other calls through.
              InjectDiskFaults([](DiskCall call, const std::string&) { return call == DiskCall::Write ? ENOSPC : 0; });
            }),
            .early = true,
            .lasting = true};
  // An empty function takes the place of the one that `full` has set.
  if (words.Take("free"))
    return {.step = StoryCommand::Once([] { InjectDiskFaults({}); }), .early = true, .lasting = true};
  if (words.Take("taken")) return {StoryCommand::Once(OpenFolderElsewhere)};
  const std::string file = words.Text("full, free, taken or a file of the player's folder");
  if (!words.Take("unreadable")) throw StoryError("unreadable is missing");
  // Neither early nor lasting: the change is on the disk, and doing it again would rename the new
  // folder instead of the file.
  return {StoryCommand::Once([file] { PutFolderInPlaceOf(files->Resolve(file)); })};
});

// ---- preferences

using PreferenceValue = std::variant<int, float, std::string>;

/// 3 is a whole number, 3.0 a float; anything else, and anything in quotes, is a text.
PreferenceValue ReadPreferenceValue(Words& words) {
  // Has to be asked before Text, which moves on to the next word.
  const bool quoted = words.NextIsQuoted();
  const std::string text = words.Text("a value");
  if (quoted) return text;
  if (const std::optional<int> integer = ParseInt(text)) return *integer;
  // The dot is required, so something like 1e5 stays a text.
  if (const std::optional<float> number = ParseFloat(text); number && text.find('.') != std::string::npos)
    return *number;
  return text;
}

/// Reading a preference as the wrong type returns the default. So the right type is the one for which two different
/// defaults make no difference.
PreferenceValue StoredPreference(std::string_view key) {
  // With a text stored, ReadInt gives back 0 and then 1, which differ, so it isn't an int. Text is
  // what remains and isn't tested, so the key has to exist: the condition below checks that first.
  if (preferences->ReadInt(key, 0) == preferences->ReadInt(key, 1)) return preferences->ReadInt(key);
  if (preferences->ReadFloat(key, 0) == preferences->ReadFloat(key, 1)) return preferences->ReadFloat(key);
  return preferences->ReadText(key);
}

StoryCommand preference("preference", [](Words& words) -> StoryCommand::Effect {
  const std::string key = words.Text("a key");
  const PreferenceValue value = ReadPreferenceValue(words);
  return {StoryCommand::Once([=] {
    // The type that was read from the story picks the type that is written.
    std::visit([&](const auto& each) { preferences->Write(key, each); }, value);
    preferences->Save();  // a restart may follow at once
  })};
});

StoryCondition preferenceCondition("preference", [](Words& words) -> StoryCondition::Check {
  const std::string key = words.Text("a key");
  const PreferenceValue value = ReadPreferenceValue(words);
  return [=]() -> StoryCondition::Finding {
    if (!preferences->Has(key)) return {false, "there is no such preference"};
    const PreferenceValue stored = StoredPreference(key);
    // In the order of the types in PreferenceValue, because index() picks the format.
    static constexpr const char* formats[] = {"it is {0}", "it is the float {0}", "it is the text \"{0}\""};
    // Variants are equal only if their types are, too: a stored float 3 doesn't fit `3`, but fits
    // `3.0`. The message names the type for that reason.
    return {stored == value,
            std::visit([&](const auto& each) { return Format(formats[stored.index()], each); }, stored)};
  };
});

// ---- the program; the code that runs the StoryPlayer carries out `restart` and `stay`

StoryCommand restart("restart", [](Words&) { return StoryCommand::Effect(); });
// The step stays empty. StoryPlayer::Step recognizes both commands by name before it would call a
// step, and since they are neither early nor lasting, the preparation doesn't call it either.
StoryCommand stay("stay", [](Words&) { return StoryCommand::Effect(); });
StoryCommand shot("shot", [](Words& words) -> StoryCommand::Effect {
  return {StoryCommand::Once([file = words.Text("a file")] {
    // A bare file name has no parent folder, so there is nothing to create.
    if (const std::filesystem::path folder = std::filesystem::path(file).parent_path(); !folder.empty())
      std::filesystem::create_directories(folder);
    SavePng(window->Capture(), file);
  })};
});

// ---- conditions

bool HasLayout(const std::string& name) {
  return std::ranges::any_of(AllContent(), [end = "/" + name + ".json"](const std::string& file) {
    return file.starts_with("Prefabs/") && file.ends_with(end);
  });
}

Global<std::set<std::string>> seenInFront;  // for the SDK's pages, which have no layout

StoryCondition screen("screen", [](Words& words) -> StoryCondition::Check {
  // A `wait` checks this in each turn, so the search through the content is done once and its
  // result kept in the closure.
  return [name = words.Text("a name"), hasLayout = std::optional<bool>()]() mutable -> StoryCondition::Finding {
    const std::optional<std::string> front = AskInspectors(&ScreenInspector::Front);
    // Remembered only while a `screen` condition is being checked: a page that came and went in
    // between stays unknown.
    if (front) seenInFront->insert(*front);
    if (!hasLayout) hasLayout = HasLayout(name);
    // Without this doubt, `expect not screen` with a misspelled name would hold.
    const bool known = *hasLayout || seenInFront->contains(name);
    return {front == name, front ? Format("\"{0}\" is in front", *front) : "no screen is there", [known, name] {
              return known ? std::string()
                           : Format("\"{0}\" has no layout, and the story has not seen it in front", name);
            }};
  };
});

StoryCondition label("label", [](Words& words) -> StoryCondition::Check {
  const std::string path = words.Text("a path"), text = words.Text("a text");
  return [=]() -> StoryCondition::Finding {
    const Object* object = FindByPath(path);
    if (!object) return {false, Format("there is no {0}", path)};
    if (!object->ActiveInScene()) return {false, "it is hidden"};
    // An empty text is an answer too, and can fit a pattern; nullopt means that no inspector reads
    // a text there.
    const std::optional<std::string> said = AskInspectors(&ScreenInspector::TextOf, *object);
    return {said && FitsPattern(*said, text), said ? Format("it says \"{0}\"", *said) : "it says nothing"};
  };
});

Global<std::set<std::string>> foundBefore;  // for objects that code has made, which are in no layout

StoryCondition active("active", [](Words& words) -> StoryCondition::Check {
  return [path = words.Text("a path")]() -> StoryCondition::Finding {
    if (const Object* object = FindByPath(path)) {
      // Remembered even if the object is switched off, because the doubt is about whether it
      // exists.
      foundBefore->insert(path);
      return {object->ActiveInScene(), "it is switched off"};
    }
    // The search through scenes and layouts runs only when `not` calls the doubt, and only for a
    // path that hasn't been found before.
    return {false, Format("there is no {0}", path), [path] {
              return foundBefore->contains(path) || CanBeFound(path) ? std::string()
                                                                     : Format("no layout or scene has {0}", path);
            }};
  };
});

Global<std::size_t> logRead;  // how many lines have been read, up to the last one found

StoryCondition logCondition("log", [](Words& words) -> StoryCondition::Check {
  return [text = words.Text("a text")]() -> StoryCondition::Finding {
    for (std::size_t i = *logRead; i < LogLines().size(); ++i)
      if (LogLines()[i].text.find(text) != std::string::npos) {
        *logRead = i + 1;
        return {true, {}};
      }
    return {false, "no line of the log has it"};
  };
});

}  // namespace

}  // namespace play
