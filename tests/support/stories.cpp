// Makes a test of every story in tests/drive/. The game plays the story offscreen, in a process and a folder of its
// own, which keeps the pictures and the log. A first line such as "# Options: --size 1080x2400" adds options for the
// game. A story with the line "# Twice" is played twice, and must write the same log both times. RULES=1 also checks
// the rules of tests/rules/.
#include <gtest/gtest.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "tests/support/environment.h"

namespace play {
namespace {

namespace fs = std::filesystem;

const fs::path tests = fs::read_symlink("/proc/self/exe");
const fs::path program = EnvironmentNumber("RULES", 0) != 0 ? tests : tests.parent_path() / "play";

fs::path ProjectFolder() {
  fs::path folder = program.parent_path();
  while (!fs::is_directory(folder / "tests/drive")) {
    if (!folder.has_relative_path()) throw std::runtime_error("tests/drive is nowhere above " + program.string());
    folder = folder.parent_path();
  }
  return folder;
}

std::vector<std::string> OptionsOf(const std::string& file) {
  constexpr std::string_view mark = "# Options: ";
  std::string line, option;
  std::getline(std::ifstream(file), line);
  std::vector<std::string> options;
  if (!line.starts_with(mark)) return options;
  for (std::istringstream words(line.substr(mark.size())); words >> option;) options.push_back(option);
  return options;
}

/// Returns the program's status, as `waitpid` gives it.
int Play(const std::string& file, const fs::path& folder) {
  fs::remove_all(folder);
  fs::create_directories(folder);
  std::vector<std::string> arguments = {program.string(), "--offscreen", "--drive", file};
  for (const std::string& option : OptionsOf(file)) arguments.push_back(option);
  std::vector<char*> pointers;
  for (std::string& argument : arguments) pointers.push_back(argument.data());
  pointers.push_back(nullptr);

  std::fflush(nullptr);
  const pid_t process = fork();
  if (process == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);  // a game that hangs ends with its test
    if (chdir(folder.c_str()) == 0 && std::freopen("log.txt", "w", stdout) && dup2(STDOUT_FILENO, STDERR_FILENO) >= 0)
      execv(program.c_str(), pointers.data());
    std::perror("The game can't be started");
    _exit(1);
  }
  int status = -1;
  if (process > 0) waitpid(process, &status, 0);
  return status;
}

std::string TextOf(const fs::path& file) {
  std::stringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}

class Story : public testing::Test {
 public:
  Story(fs::path file, fs::path folder) : file_(std::move(file)), folder_(std::move(folder)) {}

  void TestBody() override {
    const int status = Play(file_.string(), folder_);
    std::string text = TextOf(folder_ / "log.txt");
    if (status == 0 && (TextOf(file_) + "\n").find("\n# Twice\n") != std::string::npos) {
      EXPECT_EQ(Play(file_.string(), folder_), 0);
      EXPECT_EQ(TextOf(folder_ / "log.txt"), text);
    }
    if (status == 0) return;
    const std::string absolute = ProjectFolder().string() + "/";
    for (std::size_t found; (found = text.find(absolute)) != std::string::npos;) text.erase(found, absolute.size());
    if (WIFSIGNALED(status)) text += std::string("The game crashed: ") + strsignal(WTERMSIG(status)) + "\n";
    ADD_FAILURE() << text << "Its pictures are in " << folder_.string();
  }

 private:
  fs::path file_, folder_;
};

const bool registered = [] {
  const fs::path stories = ProjectFolder() / "tests/drive";
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(stories)) {
    const fs::path& file = entry.path();
    if (file.extension() != ".drive") continue;
    const fs::path name = file.lexically_relative(stories).replace_extension();
    testing::RegisterTest("Story", name.c_str(), nullptr, nullptr, file.c_str(), 1, [file, name]() -> testing::Test* {
      return new Story(file, program.parent_path() / "stories" / name);
    });
  }
  return true;
}();

}  // namespace
}  // namespace play
