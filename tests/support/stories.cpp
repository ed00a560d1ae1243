// Each file of tests/drive/ is one test: the game plays it offscreen in a process and a folder of its own, where its
// pictures and its log stay. They run side by side on all processors. A first line such as "# Options: --scene Yard"
// gives the game these options as well.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <sstream>
#include <thread>

namespace play {
namespace {

namespace fs = std::filesystem;

const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "play";

fs::path ProjectFolder() {
  fs::path place = program.parent_path();
  while (!fs::is_directory(place / "tests/drive")) {
    if (!place.has_relative_path()) throw std::runtime_error("tests/drive is nowhere above " + program.string());
    place = place.parent_path();
  }
  return place;
}

struct Story {
  std::string file;  // from the project's folder on
  fs::path folder;
  std::promise<int> played;  // the program's status
};

std::vector<std::string> OptionsOf(const std::string& file) {
  constexpr std::string_view mark = "# Options: ";
  std::string line, option;
  std::getline(std::ifstream(file), line);
  std::vector<std::string> options;
  if (!line.starts_with(mark)) return options;
  for (std::istringstream words(line.substr(mark.size())); words >> option;) options.push_back(option);
  return options;
}

int Play(const Story& story) {
  fs::remove_all(story.folder);
  fs::create_directories(story.folder);
  const std::string log = (story.folder / "log.txt").string(), file = (ProjectFolder() / story.file).string();
  std::vector<std::string> arguments = {"timeout", "600", program.string(), "--offscreen", "--drive", file};
  for (const std::string& option : OptionsOf(file)) arguments.push_back(option);
  std::vector<char*> pointers;
  for (std::string& argument : arguments) pointers.push_back(argument.data());
  pointers.push_back(nullptr);

  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_addchdir_np(&actions, story.folder.c_str());
  posix_spawn_file_actions_addopen(&actions, 1, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0644);
  posix_spawn_file_actions_adddup2(&actions, 1, 2);
  pid_t process = 0;
  int status = posix_spawnp(&process, "timeout", &actions, nullptr, pointers.data(), environ);
  posix_spawn_file_actions_destroy(&actions);
  if (status == 0) waitpid(process, &status, 0);
  return status;
}

class Stories {
 public:
  Stories() {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(ProjectFolder() / "tests/drive")) {
      if (entry.path().extension() != ".drive") continue;
      const std::string file = entry.path().lexically_relative(ProjectFolder()).string();
      const std::string name =
          entry.path().lexically_relative(ProjectFolder() / "tests/drive").replace_extension().string();
      stories_[name] = {file, program.parent_path() / "stories" / name, {}};
    }
    for (auto& [name, story] : stories_)
      testing::RegisterTest("Story", name.c_str(), nullptr, nullptr, story.file.c_str(), 1,
                            [this, &story]() -> testing::Test* { return new Test(*this, story); });
  }
  ~Stories() {
    for (std::thread& player : players_) player.join();
  }

 private:
  struct Test : testing::Test {
    Test(Stories& all, Story& story) : all(all), story(story) {}
    void TestBody() override;
    Stories& all;
    Story& story;
  };

  /// Begins with all that were asked for, when the first result is.
  void PlaySelected() {
    if (!players_.empty()) return;
    const testing::UnitTest& tests = *testing::UnitTest::GetInstance();
    for (int i = 0; i < tests.total_test_suite_count(); ++i) {
      const testing::TestSuite& suite = *tests.GetTestSuite(i);
      if (std::string_view(suite.name()) != "Story") continue;
      for (int j = 0; j < suite.total_test_count(); ++j)
        if (suite.GetTestInfo(j)->should_run()) selected_.push_back(&stories_.at(suite.GetTestInfo(j)->name()));
    }
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
      players_.emplace_back([this] {
        for (std::size_t next; (next = next_++) < selected_.size();)
          selected_[next]->played.set_value(Play(*selected_[next]));
      });
  }

  std::map<std::string, Story> stories_;
  std::vector<Story*> selected_;
  std::atomic<std::size_t> next_ = 0;
  std::vector<std::thread> players_;
};

void Stories::Test::TestBody() {
  all.PlaySelected();
  if (story.played.get_future().get() == 0) return;
  std::stringstream log;
  log << std::ifstream(story.folder / "log.txt").rdbuf();
  std::string text = log.str();
  const std::string absolute = ProjectFolder().string() + "/";
  for (std::size_t found; (found = text.find(absolute)) != std::string::npos;) text.erase(found, absolute.size());
  ADD_FAILURE() << text << "Its pictures are in " << story.folder.string();
}

Stories stories;

}  // namespace
}  // namespace play
