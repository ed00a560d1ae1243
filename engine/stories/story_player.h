#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A mistake in a story, or a fault in the game that it plays.
class StoryError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// The words of one command, taken from left to right. A word that is missing or doesn't fit throws StoryError.
class Words {
 public:
  struct Word {
    std::string text;
    bool quoted = false;
  };
  explicit Words(std::vector<Word> words) : words_(std::move(words)) {}

  bool empty() const { return next_ == words_.size(); }
  bool NextIsQuoted() const { return !empty() && words_[next_].quoted; }
  bool Take(std::string_view word);         // only if it comes next
  std::string Text(std::string_view what);  // `what` names the missing word in the error: "a FILE"
  double Number(std::string_view what);
  int Integer(std::string_view what);  // 0 or more
  std::optional<double> TakeNumber();  // only if the next word is a number
  /// Takes the number that follows `word` at the end of the command:  … within 5
  std::optional<double> TakeNumberAfter(std::string_view word);
  void ExpectEnd() const;

 private:
  std::vector<Word> words_;
  std::size_t next_ = 0;
};

/// Does the work of a command in one turn of the program's loop. Returns true when the command is finished. Turns are
/// counted from 0 and take 1/60 s, even while the game is paused.
using StoryStep = std::function<bool(int turn)>;

/// A command of the stories. Any code can add one:
///   static const StoryCommand weather("weather", [](Words& words) -> StoryCommand::Effect { … });
class StoryCommand {
 public:
  struct Effect {
    StoryStep step;
    bool early = false;    // at the beginning of a story, it takes effect before the first scene is made
    bool lasting = false;  // keeps its effect after a `restart`
  };
  using Reader = Effect (*)(Words& words);  // called before the first frame; throws StoryError
  StoryCommand(std::string name, Reader read);

  /// For a command that finishes at once.
  static StoryStep Once(std::function<void()> act);
};

/// A condition for `wait` and `expect`.
class StoryCondition {
 public:
  struct Finding {
    bool holds = false;
    std::string actual;  // what is true instead, for the error: it says "2"
    /// Called for `not`. If the thing in question may not exist at all, `not` proves nothing. Then this returns the
    /// reason, and the story fails; otherwise it returns an empty text.
    std::function<std::string()> doubt = {};
  };
  using Check = std::function<Finding()>;
  using Reader = Check (*)(Words& words);
  StoryCondition(std::string name, Reader read);
};

/// A variable of the stories: wherever a story says $NAME, even inside a text, the value takes its place. So the story
/// stays right when the game's content changes.
class StoryVariable {
 public:
  using Getter = std::string (*)();
  StoryVariable(std::string name, Getter getValue);
};

/// For conditions on texts: `*` stands for any characters.
bool FitsPattern(std::string_view text, std::string_view pattern);

/// Plays a story: a file of commands for the player, the phone and the SDK, and of conditions that have to be true.
class StoryPlayer {
 public:
  // Both constructors check the whole story, and throw StoryError with a line for each mistake.
  explicit StoryPlayer(const std::string& file);
  StoryPlayer(std::string name, std::string_view text);

  /// Runs the early commands at the beginning of the story. Call it before the first scene is made.
  void Prepare();
  /// Like Prepare(), but after a restart: repeats the lasting commands before `nextCommand`, and continues with it.
  void PrepareAfterRestart(std::size_t nextCommand);
  std::size_t nextCommand() const { return next_; }  // its index

  /// Restarts: the program has to start again. HandedOver: after `stay`, a person plays on, and the story is over.
  enum class State { Playing, Ended, Restarts, HandedOver };
  /// Call it before each turn of the loop. Throws StoryError with one line that says where the story failed, and why.
  State Step();

  struct Command {
    int line = 0;
    std::string text, name;
    StoryCommand::Effect effect;
    std::string expectedLog;  // the text of a log line that it asks for; an error with this text doesn't fail the story
  };

 private:
  void Read(std::string_view text);
  bool Do(const Command& command, int turn) const;
  void CheckErrors();
  StoryError Failure(const Command& command, std::string_view reason) const;

  std::string file_;
  std::vector<Command> commands_;
  std::size_t next_ = 0;
  int turn_ = 0;
  std::size_t checkedLogLines_ = 0;
};

}  // namespace play
