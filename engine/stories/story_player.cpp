/*
 * Reads a story into commands and plays them turn by turn. Global StoryCommand, StoryCondition and
 * StoryVariable objects enter their functions in three maps, and reading the story looks them up
 * to turn words into steps. Prepare does the early commands at the head; after that Step is called
 * once a turn and does commands until one needs another turn. Errors in the game's log fail the
 * story unless the current or a later command asks for them.
 */
#include "engine/stories/story_player.h"

#include <cmath>
#include <fstream>
#include <limits>
#include <map>
#include <sstream>

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/window.h"

namespace play {

namespace {

// These maps are filled before main() begins, and stay when a test resets the globals.
std::map<std::string, StoryCommand::Reader, std::less<>>& Commands() {
  // Made on first use, so it doesn't matter in which order the files' global objects are
  // constructed. It isn't deleted, so it outlives them, too.
  static auto& commands = *new std::map<std::string, StoryCommand::Reader, std::less<>>();
  return commands;
}
std::map<std::string, StoryCondition::Reader, std::less<>>& Conditions() {
  static auto& conditions = *new std::map<std::string, StoryCondition::Reader, std::less<>>();
  return conditions;
}

std::map<std::string, StoryVariable::Getter, std::less<>>& Variables() {
  static auto& variables = *new std::map<std::string, StoryVariable::Getter, std::less<>>();
  return variables;
}

// A map is sorted, so the names appear in the message in alphabetical order.
template <class Map> std::string Names(const Map& map) {
  std::vector<std::string> names;
  for (const auto& entry : map) names.push_back(entry.first);
  return Join(names, ", ");
}

// Works on the raw text before it is split. A value is thus also put inside quotes, and outside
// them a value with a blank becomes two words.
std::string ReplaceVariables(std::string text) {
  for (const auto& [name, getValue] : Variables())
    for (std::size_t at = 0; (at = text.find("$" + name, at)) != text.npos;)
      text.replace(at, name.size() + 1, getValue());
  return text;
}

/// One command, before it is read. A line can have several.
struct CommandText {
  std::string text;  // as written, without blanks around it
  std::vector<Words::Word> words;
};

/// The commands of one line, which are separated by `;`. A comment begins with `#`.
std::vector<CommandText> SplitCommands(std::string_view line) {
  // Starts with one empty command, so back() has something to refer to. Commands that stay empty
  // are removed at the end.
  std::vector<CommandText> commands(1);
  std::size_t i = 0;
  while (i < line.size() && line[i] != '#') {
    if (line[i] == ';') {
      commands.emplace_back();
      ++i;
      continue;
    }
    const std::size_t begin = i;
    Words::Word word;
    if (line[i] == '"') {
      word.quoted = true;
      for (++i; i < line.size() && line[i] != '"'; ++i) {
        // A backslash takes the next character as it is: \" gives a quote that doesn't end the
        // text, and \n gives just an n.
        if (line[i] == '\\' && i + 1 < line.size()) ++i;
        word.text += line[i];
      }
      if (i == line.size()) throw StoryError("a quote is missing at the end of the text");
      ++i;
    } else if (line[i] == ' ' || line[i] == '\t' || line[i] == '\r') {
      // Blanks are kept in the text, so that messages show the command as it was written.
      commands.back().text += line[i++];
      continue;
    } else {
      // A quote also ends a word: ab"c d" gives two words, the second one quoted. A `#` begins a
      // comment even in the middle of a word.
      while (i < line.size() && std::string_view(" \t\r;#\"").find(line[i]) == std::string_view::npos)
        word.text += line[i++];
    }
    // Copied from the line, with its quotes and backslashes, unlike `word.text`.
    commands.back().text += line.substr(begin, i - begin);
    commands.back().words.push_back(std::move(word));
  }
  // Drops what a blank line, a mere comment or a `;` at the end leaves behind.
  std::erase_if(commands, [](const CommandText& each) { return each.words.empty(); });
  for (CommandText& each : commands) each.text = Trim(each.text);
  return commands;
}

StoryCommand::Effect ReadCommand(Words& words) {
  const std::string name = words.Text("a command");
  const auto known = Commands().find(name);
  if (known == Commands().end())
    throw StoryError(Format("there is no command \"{0}\"; the commands are: {1}", name, Names(Commands())));
  StoryCommand::Effect effect = known->second(words);
  // A reader has to take all of its words, or the command is a fault.
  words.ExpectEnd();
  return effect;
}

StoryCondition::Check ReadCondition(Words& words) {
  const bool wanted = !words.Take("not");
  const std::string name = words.Text("a condition");
  const auto known = Conditions().find(name);
  if (known == Conditions().end())
    throw StoryError(Format("there is no condition \"{0}\"; the conditions are: {1}", name, Names(Conditions())));
  StoryCondition::Check check = known->second(words);
  return [wanted, check] {
    StoryCondition::Finding found = check();
    if (wanted) return found;
    // Asked only for `not`, where a name that doesn't exist would look like success. It throws at
    // once, so a `wait` doesn't run out its time first.
    if (const std::string doubt = found.doubt ? found.doubt() : ""; !doubt.empty()) throw StoryError(doubt);
    return StoryCondition::Finding{!found.holds, "it is true"};
  };
}

StoryCommand wait("wait", [](Words& words) -> StoryCommand::Effect {
  // `wait 2` is over in turn 120, as a second has 60 turns.
  if (const std::optional<double> seconds = words.TakeNumber())
    return {[turns = std::lround(*seconds * 60)](int turn) { return turn >= turns; }};
  // Taken off the end before the condition is read, whose reader would otherwise meet these words.
  // Without it the limit is 30 seconds, or 1800 turns.
  const double seconds = words.TakeNumberAfter("within").value_or(30);
  return {[seconds, check = ReadCondition(words)](int turn) {
    const StoryCondition::Finding found = check();
    // The condition is checked before the time, so one that first holds in the very last turn
    // still succeeds.
    if (!found.holds && turn >= std::lround(seconds * 60))
      throw StoryError(Format("after {0} seconds {1}", seconds, found.actual));
    return found.holds;
  }};
});

// Checks a single time and doesn't wait.
StoryCommand expect("expect", [](Words& words) -> StoryCommand::Effect {
  return {StoryCommand::Once([check = ReadCondition(words)] {
    const StoryCondition::Finding found = check();
    if (!found.holds) throw StoryError(found.actual);
  })};
});

}  // namespace

// emplace keeps the first entry, so a second command of the same name has no effect.
StoryCommand::StoryCommand(std::string name, Reader read) { Commands().emplace(std::move(name), read); }
StoryCondition::StoryCondition(std::string name, Reader read) { Conditions().emplace(std::move(name), read); }
StoryVariable::StoryVariable(std::string name, Getter getValue) { Variables().emplace(std::move(name), getValue); }
StoryStep StoryCommand::Once(std::function<void()> act) {
  // Over in its first turn, so the next command follows in the same turn.
  return [act = std::move(act)](int) {
    act();
    return true;
  };
}

// "Lv *!" fits "Lv 12!": the part before the star is cut from both, then "12!", "2!" and "!" are
// tried against the rest, "!", until the last one fits.
bool FitsPattern(std::string_view text, std::string_view pattern) {
  const std::size_t star = pattern.find('*');
  if (star == std::string_view::npos) return text == pattern;
  if (!text.starts_with(pattern.substr(0, star))) return false;
  text.remove_prefix(star);
  pattern.remove_prefix(star + 1);
  // Goes up to the full length, so that a star at the end also fits when nothing is left.
  for (std::size_t skipped = 0; skipped <= text.size(); ++skipped)
    if (FitsPattern(text.substr(skipped), pattern)) return true;
  return false;
}

// ---- words

bool Words::Take(std::string_view word) {
  // A quoted word is a text and doesn't count as a keyword.
  if (empty() || words_[next_].quoted || words_[next_].text != word) return false;
  ++next_;
  return true;
}

std::string Words::Text(std::string_view what) {
  if (empty()) throw StoryError(Format("{0} is missing", what));
  return words_[next_++].text;
}

namespace {

/// A story never counts or waits for anything larger.
void RequireInRange(double number, const std::string& text) {
  constexpr int largest = std::numeric_limits<int>::max();
  // Written with `!` so that NaN, for which each comparison is false, is refused as well.
  if (!(std::abs(number) <= largest))
    throw StoryError(Format("{0} is out of range; the largest is {1}", text, largest));
}

}  // namespace

// A word that isn't a number is left in place, so the caller can read it as something else.
std::optional<double> Words::TakeNumber() {
  if (empty() || words_[next_].quoted) return {};
  const std::optional<double> number = ParseDouble(words_[next_].text);
  if (number) RequireInRange(*number, words_[next_++].text);
  return number;
}

double Words::Number(std::string_view what) {
  const std::optional<double> number = TakeNumber();
  if (!number) throw StoryError(Format("{0} is missing", what));
  return *number;
}

int Words::Integer(std::string_view what) {
  const double number = Number(what);
  if (number < 0 || number != std::floor(number))
    throw StoryError(Format("{0} isn't a whole number, 0 or more", number));
  // Fits into an int, because TakeNumber has refused anything larger.
  return static_cast<int>(number);
}

std::optional<double> Words::TakeNumberAfter(std::string_view word) {
  // Looks at the last word but one, and only if neither of the two has been taken yet.
  if (words_.size() < next_ + 2 || words_[words_.size() - 2].quoted || words_[words_.size() - 2].text != word)
    return {};
  const std::optional<double> number = ParseDouble(words_.back().text);
  if (!number) throw StoryError(Format("a number is missing after \"{0}\"", word));
  RequireInRange(*number, words_.back().text);
  // Cuts off both: `screen Shop within 5` leaves `screen Shop`.
  words_.resize(words_.size() - 2);
  return number;
}

void Words::ExpectEnd() const {
  if (!empty()) throw StoryError(Format("\"{0}\" is one word too many", words_[next_].text));
}

// ---- the file

StoryPlayer::StoryPlayer(const std::string& file) : file_(file) {
  std::ifstream stream(file, std::ios::binary);
  std::stringstream text;
  // An empty file ends here as well, since << fails when it has nothing to insert.
  if (!stream || !(text << stream.rdbuf()))
    throw StoryError(Format("The story {0} can't be read; is the path right?", file));
  Read(text.str());
}

// Begins at the present end of the log, so earlier errors don't fail this story.
StoryPlayer::StoryPlayer(std::string name, std::string_view text)
    : file_(std::move(name)), checkedLogLines_(LogLines().size()) {
  Read(text);
}

void StoryPlayer::Read(std::string_view text) {
  // Collected over the whole text, so that one run shows the faults of many lines.
  std::vector<std::string> faults;
  int number = 0;
  for (const std::string& line : Split(ReplaceVariables(std::string(text)), '\n')) {
    ++number;
    Command command;
    command.line = number;
    // The whole line stands in the message if it can't even be split; otherwise the single command
    // replaces it below.
    command.text = Trim(line);
    try {
      for (CommandText& each : SplitCommands(line)) {
        command.text = each.text;
        command.name = each.words.front().text;
        // True for `wait log TEXT` and `expect log TEXT`. With `not` the second word is a
        // different one, so such a command doesn't excuse an error.
        const bool asksLog = each.words.size() > 2 && (command.name == "wait" || command.name == "expect") &&
                             each.words[1].text == "log";
        command.expectedLog = asksLog ? each.words[2].text : std::string();
        // Moves the words away, so what is needed of them has to be copied before.
        Words words(std::move(each.words));
        command.effect = ReadCommand(words);
        commands_.push_back(command);
      }
    } catch (const std::exception& error) {
      // The rest of this line is skipped, and reading goes on with the next one.
      faults.push_back(Failure(command, error.what()).what());
    }
  }
  if (!faults.empty()) throw StoryError(Join(faults, "\n"));
}

// Gives, for example, `shop:12: tap 5 5: ` and then the reason.
StoryError StoryPlayer::Failure(const Command& command, std::string_view reason) const {
  return StoryError(Format("{0}:{1}: {2}: {3}", file_, command.line, command.text, reason));
}

// ---- playing

void StoryPlayer::Prepare() {
  // Stops at the first command that isn't early. The result of the step is ignored, so an early
  // command has to be done in a single call.
  for (; next_ < commands_.size() && commands_[next_].effect.early; ++next_) Do(commands_[next_], 0);
}

void StoryPlayer::PrepareAfterRestart(std::size_t nextCommand) {
  // Repeats the lasting commands in their order, so that the last of several sizes wins. The loop
  // leaves next_ where the story goes on, and Prepare then does the early commands that follow
  // there.
  for (next_ = 0; next_ < nextCommand && next_ < commands_.size(); ++next_)
    if (commands_[next_].effect.lasting) Do(commands_[next_], 0);
  Prepare();
}

bool StoryPlayer::Do(const Command& command, int turn) const {
  try {
    return command.effect.step(turn);
  } catch (const std::exception& error) {
    // Other exceptions, such as those of the file system, also become a StoryError with file and
    // line.
    throw Failure(command, error.what());
  }
}

StoryPlayer::State StoryPlayer::Step() {
  // Judges what the game has logged since the last turn, while next_ still points at the
  // unfinished command.
  CheckErrors();
  while (next_ < commands_.size()) {
    const Command& command = commands_[next_];
    if (command.name == "stay") {
      if (!window->shown()) throw Failure(command, "there is no window, so nobody can take over");
      // next_ stays here, so a further call hands over again.
      return State::HandedOver;
    }
    if (command.name == "restart") {
      // Stands behind the command before returning, so that going on from next_ doesn't restart
      // again.
      ++next_;
      return State::Restarts;
    }
    // turn_ counts the calls for this command only. Once it is over, the next one begins with turn
    // 0 in the same call.
    if (!Do(command, turn_)) {
      ++turn_;
      return State::Playing;
    }
    ++next_;
    turn_ = 0;
    // Catches errors that the command itself caused, before the next one runs. From here on only
    // the commands still to come can excuse them.
    CheckErrors();
  }
  return State::Ended;
}

void StoryPlayer::CheckErrors() {
  const std::vector<LogLine>& lines = LogLines();
  // Goes on where the last call stopped, so a line that has passed isn't judged again.
  for (; checkedLogLines_ < lines.size(); ++checkedLogLines_) {
    const LogLine& line = lines[checkedLogLines_];
    if (line.level != LogLevel::Error) continue;
    bool expected = false;
    // Begins at next_: commands already done no longer excuse an error.
    for (std::size_t i = next_; i < commands_.size(); ++i)
      expected |= !commands_[i].expectedLog.empty() && line.text.find(commands_[i].expectedLog) != std::string::npos;
    // A story without commands has no line to blame, and lets errors pass. Behind the last
    // command, the last one is named.
    if (!expected && !commands_.empty())
      throw Failure(commands_[std::min(next_, commands_.size() - 1)],
                    Format("the game logged an error that no later line asks for: {0}: {1}", line.path, line.text));
  }
}

}  // namespace play
