#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace play {

/// What is wrong with a story, or with the game that it plays.
class StoryError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// The words of one command, taken from left to right. What doesn't fit throws StoryError.
class Words {
 public:
  struct Word {
    std::string text;
    bool quoted = false;
  };
  explicit Words(std::vector<Word> words) : words_(std::move(words)) {}

  bool empty() const { return next_ == words_.size(); }
  bool NextIsQuoted() const { return !empty() && words_[next_].quoted; }
  bool Take(std::string_view word);         // if it is the next
  std::string Text(std::string_view what);  // `what` for the message when nothing is left: "a FILE"
  double Number(std::string_view what);
  int Count(std::string_view what);    // a whole number from 0
  std::optional<double> TakeNumber();  // if the next is one
  /// What stands behind `word`, taken from the end:  … within 5
  std::optional<double> TakeLast(std::string_view word);
  void End() const;

 private:
  std::vector<Word> words_;
  std::size_t next_ = 0;
};

/// Does a command's work of one turn of the program's loop; true when it is over. Turns are counted from 0 and take
/// 1/60 s, also while the game is paused.
using StoryStep = std::function<bool(int turn)>;

/// A command of the stories. Whoever has something to drive adds its own:
///   static const StoryCommand weather("weather", [](Words& words) -> StoryCommand::Read { … });
class StoryCommand {
 public:
  struct Read {
    StoryStep step;
    bool early = false;    // at the head of a story it takes effect before the first scene is made
    bool lasting = false;  // still holds when the program has been started again
  };
  using Reader = Read (*)(Words& words);  // before the first frame; throws StoryError
  StoryCommand(std::string name, Reader read);

  /// For a command that is done at once.
  static StoryStep Once(std::function<void()> act);
};

/// What `wait` and `expect` can ask for.
class StoryCondition {
 public:
  struct Finding {
    bool holds = false;
    std::string instead;  // what is there, for the message: it says "2"
    /// Says whether what is asked for may not exist at all: then `not` proves nothing, and fails. Empty if it does.
    std::function<std::string()> doubt = {};
  };
  using Check = std::function<Finding()>;
  using Reader = Check (*)(Words& words);
  StoryCondition(std::string name, Reader read);
};

/// A word that the game knows better than a story, which may outlive it: the story writes $NAME, also within a text.
class StoryWord {
 public:
  using Value = std::string (*)();
  StoryWord(std::string name, Value value);
};

/// For conditions on texts: `*` stands for any characters.
bool FitsPattern(std::string_view text, std::string_view pattern);

/// Plays a story: a file of commands that stand for the player, the phone and the SDK, and of what has to hold then.
class Drive {
 public:
  // Both check all of it and throw StoryError with a line for each fault.
  explicit Drive(const std::string& file);
  Drive(std::string name, std::string_view text);

  /// What stands at the head and must hold before the first scene is made.
  void Prepare();
  /// The same after a restart: goes on with this command, and what was lasting still holds.
  void PrepareAgain(std::size_t next);
  std::size_t next() const { return next_; }

  enum class State { Playing, Ended, Restarts, HandedOver };
  /// Before each turn of the loop. Throws StoryError with one line that says where the story failed, and why.
  State Step();

  struct Command {
    int line = 0;
    std::string text, name;
    StoryCommand::Read read;
    std::string expectedLog;  // asks for an error that would otherwise fail the story
  };

 private:
  void Read(std::string_view text);
  void PrepareEarly();
  bool Do(const Command& command, int turn) const;
  void CheckErrors();
  StoryError Failure(const Command& command, std::string_view reason) const;

  std::string file_;
  std::vector<Command> commands_;
  std::size_t next_ = 0;
  int turn_ = 0;
  std::size_t logChecked_ = 0;
};

}  // namespace play
