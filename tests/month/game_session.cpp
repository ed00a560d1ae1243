/*
 * Plays the game in a forked child process and leaves the findings in a diary file, which the
 * parent reads afterwards. Run forks, and RunInChild sets up the program, the session and its
 * checkers before it hands over to the caller's `play`. Taps, drags and waits all pass through
 * AdvanceFrame, which moves the game by one frame, collects logged errors and lets listeners check
 * the state. Kill and Quit end the child with status 0, and the parent notes any other status as a
 * crash.
 */
#include "tests/month/game_session.h"

#include <gtest/gtest.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/disk_worker.h"
#include "engine/device/http.h"
#include "engine/device/image.h"
#include "engine/device/preferences.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/program.h"
#include "engine/stories/ask_inspectors.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/data/characters.h"
#include "game/startup/load_scene.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"
#include "standins/stand_ins.h"
#include "tests/month/belongings.h"
#include "tests/rules/rule_checker.h"
#include "tests/support/environment.h"

namespace play {

namespace {

constexpr glm::ivec2 screenSize{720, 1280};

}  // namespace

const std::vector<const char*> GameSession::requests{"gettime",
                                                     "myid",
                                                     "commit",
                                                     "get",
                                                     "hgetall",
                                                     "getRankList",
                                                     "getRankList_withScore",
                                                     "Gameappdata/getFriendsRank",
                                                     "Groupcompete/getFriendsRank",
                                                     "pullGroupCompeteData",
                                                     "pushGroupCompeteData",
                                                     "pullData",
                                                     "pushData",
                                                     "getInfo",
                                                     "getCampaignInfo",
                                                     "getEmailInfo",
                                                     "getMultiEmailInfo",
                                                     "delEmailInfo",
                                                     "addResponse"};

std::filesystem::path GameSession::FreshFolder(const std::string& name) {
  const std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "month" / name;
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder / "player");
  return folder;
}

void GameSession::FailOnFaults(const std::filesystem::path& folder) {
  const Diary diary = DiaryIn(folder);
  for (const std::string& broken : diary.All("broken")) std::printf("broken: %s\n", broken.c_str());
  for (const std::string& fault : diary.All("fault")) ADD_FAILURE() << fault << "\nThe diary is in " << folder.string();
}

void GameSession::Run(const Plan& plan, const std::function<void(GameSession&)>& play) {
  // Output still in the buffers would be copied into the child and could be printed twice.
  std::fflush(nullptr);
  const pid_t process = fork();
  if (process == 0) RunInChild(plan, play);
  // Stays -1 if the fork fails, so that this is noted as a fault too.
  int status = -1;
  if (process > 0) waitpid(process, &status, 0);
  if (status != 0)
    DiaryIn(plan.folder).Note("fault", Format("{0}: the game has crashed ({1})", ToString(plan.time.utc), status));
}

// Because of noexcept, an exception that escapes aborts the child, which the parent notes as a
// crash. It can't unwind into the child's copy of the test code.
void GameSession::RunInChild(const Plan& plan, const std::function<void(GameSession&)>& play) noexcept {
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  Options options;
  options.offscreen = true;
  options.size = screenSize;
  options.seed = plan.seed;
  options.clock = plan.time;
  options.data = (plan.folder / "player").string();
  const Program program(options, [] { ConnectStandIns(true); });
  // The constructor returns only when the game has loaded its characters, so the checkers below
  // start with that data in place.
  GameSession session(plan);
  const RuleChecker checker([&](const Rule& rule, const std::string& what) { session.ReportBroken(rule, what); });
  const Belongings belongings(session);
  play(session);
  session.Quit();
}

GameSession::GameSession(const Plan& plan)
    : diary(DiaryIn(plan.folder)), chance(plan.seed * 7919), plan_(plan), serverRandom_(plan.seed * 31) {
  diary.Note("start", ToString(plan.time.utc) + " " + plan.conditions);
  // Screens seen before a restart aren't noted again.
  for (const std::string& name : diary.All("seen")) seen_.insert(name);
  SetSynchronousLoading(true);
  http->synchronous = diskWorker->synchronous = true;
  StoryPlayer("conditions", "device language en; server campaigns; " + plan.conditions).Prepare();
  LoadSceneNow(FirstScene());
  application->Launched();
  // The character data stays empty until the game has loaded it. After 600 frames, which are 10 s
  // of game time, the session gives up.
  for (int i = 0; Characters::characterData().empty(); ++i) {
    if (i == 600) GiveUp("the game doesn't start");
    AdvanceFrame();
  }
}

// ---- time

void GameSession::AdvanceFrame() {
  // The count starts at 0, so the very first frame brings a mishap.
  if (framesUntilMishap_-- == 0) DisturbServer();
  application->Advance(1.0 / 60);
  // `logRead_` keeps its place between frames, so an error becomes a fault once, even if it was
  // logged before the first frame.
  for (; logRead_ < LogLines().size(); ++logRead_)
    if (const LogLine line = LogLines()[logRead_]; line.level == LogLevel::Error)
      ReportFault(Format("error: {0} {1}", line.path, line.text));
  if (const std::string front = Front(); !front.empty() && seen_.insert(front).second) diary.Note("seen", front);
  frameEnd();
}

/// Now and then an answer of the server is late or old, or several answers come at once.
void GameSession::DisturbServer() {
  constexpr int maxPause = 40 * 60;
  framesUntilMishap_ = 1 + serverRandom_.Below(maxPause);
  const int seconds = serverRandom_.From(1).UpTo(15);
  std::string mishap = Format("server stalls {0}", seconds);
  // Two of three mishaps concern a single request, and half of these are old answers, half late
  // ones. Stalls, old answers and late answers thus have a third each. A late one reads like
  // "server next getInfo late 7".
  if (serverRandom_.Below(3) != 0)
    mishap = Format("server next {0} {1}", serverRandom_.OneOf(requests),
                    serverRandom_.Below(2) ? "old" : Format("late {0}", seconds));
  diary.Note("server", mishap);
  StoryPlayer("server", mishap).Prepare();
}

void GameSession::Photograph() {
  // The file is named after the screen, so a screen is pictured once per folder.
  const std::filesystem::path file = plan_.folder / (Front() + ".png");
  if (EnvironmentNumber("PHOTOS", 0) == 0 || Front().empty() || std::filesystem::exists(file)) return;
  SavePng(window->Capture(), file.string());
  diary.Note("calls", Format("{0} {1}", graphics->stats.drawCalls, Front()));
}

void GameSession::Frames(int count) {
  for (int i = 0; i < count; ++i) {
    AdvanceFrame();
    if (application->paused()) WaitForPage();
  }
}

void GameSession::WaitForPage() {
  const std::string page = AskInspectors(&ScreenInspector::Front).value_or("");
  diary.Note("did", "sees the page " + page);
  // On the screen of 720 x 1280 this is the point (518.4, 204.8), counted from the bottom left.
  const glm::vec2 close = glm::vec2(screenSize) * glm::vec2(0.72f, 0.16f);
  if (page.starts_with("Buy") && !plan_.pays) touches->Play(close, close, 0);
  // Frames() would call this method again while the game is paused, so the loop advances by
  // itself, for 10 s at most.
  for (int i = 0; application->paused() && i < 600; ++i) AdvanceFrame();
}

// ---- the screen

std::string GameSession::Front() const {
  if (!*LoadScene::finished) return "";
  const UIScreenController& screens = UIScreenController::Instance();
  return screens.isShowingPopup() ? screens.GetCurrentPopupName() : screens.GetTopScreenName();
}

// False while a popup covers the run, because Front() then names the popup.
bool GameSession::IsRunning() const { return Front() == "IngameUI"; }

std::vector<GameSession::Target> GameSession::Targets() const {
  std::vector<Target> targets;
  if (!*LoadScene::finished) return targets;
  const Object& root = UIScreenController::Instance().object();
  for (TouchArea* touchArea : root.GetAllBelow<TouchArea>()) {
    const std::optional<ScreenInspector::Area> area =
        touchArea->TakesTouches() ? AskInspectors(&ScreenInspector::AreaOf, touchArea->object()) : std::nullopt;
    if (!area) continue;
    // Areas are measured from the top and touches from the bottom: a middle at y = 300 becomes
    // 1280 - 300 = 980.
    const glm::vec2 middle(area->middle().x, screenSize.y - area->middle().y);
    // Something else in front would get the tap.
    if (pointerInput->TargetAt(middle).object.get() != &touchArea->object()) continue;
    // Cuts off the root and the level below it. With a root "ui", the path "ui/popups/Gift/claim"
    // first becomes "popups/Gift/claim" and then "Gift/claim".
    const std::string path = touchArea->object().Path().substr(root.Path().size() + 1);
    targets.push_back({touchArea->object(), middle, path.substr(path.find('/') + 1)});
  }
  return targets;
}

// ---- touches

void GameSession::Tap(const Target& target) {
  Photograph();
  diary.Note("did", "taps " + target.name);
  // Listeners have to read the screen before the tap changes it.
  willTouch();
  touches->Play(target.middle, target.middle, 0);
  while (touches->playing()) Frames();
}

bool GameSession::Tap(std::string_view name) {
  for (const Target& target : Targets())
    if (target.name.ends_with(name)) return Tap(target), true;
  return false;
}

void GameSession::TapTwice(const Target& target) {
  constexpr double quick = 0.3;
  const std::string seen = Front(), name = target.name;
  const glm::vec2 middle = target.middle;
  const double began = clock.realTime;
  Tap(target);
  // At most 15 frames, or 0.25 s, which leaves a little of the 0.3 s for the first tap itself.
  Frames(chance.Below(16));
  if (clock.realTime - began > quick) return;  // a page of the SDK has opened and closed
  const std::string now = Front();
  // A run takes touches at once, and the screen under a light popup could be seen all along, so
  // neither counts as new.
  const bool isNew = now != seen && !ScreenTraits::Of(seen).lightDismiss && !IsRunning();
  const TouchArea* reached = isNew ? pointerInput->TargetAt(middle).area.get() : nullptr;
  const UIBaseScreen* screen = reached ? reached->GetAbove<UIBaseScreen>() : nullptr;
  // The background, like the shade of popups, only swallows touches.
  if (screen && screen->object().name != ScreenName::background)
    ReportFault(Format("a double tap on {0} reaches {1}", name, reached->Path()));
  diary.Note("did", "taps again in " + now);
  willTouch();
  touches->Play(middle, middle, 0);
  while (touches->playing()) Frames();
}

void GameSession::Drag(glm::vec2 from, glm::vec2 to) {
  diary.Note("did", "drags in " + Front());
  willTouch();
  touches->Play(from, to, 0.5);
  while (touches->playing()) Frames();
}

void GameSession::Play(const std::string& story) {
  diary.Note("did", story + " in " + Front());
  willTouch();
  try {
    // The story steps with AdvanceFrame, not Frames, so WaitForPage doesn't interfere with pages
    // that it opens.
    StoryPlayer player("story", story);
    player.Prepare();
    while (player.Step() == StoryPlayer::State::Playing) AdvanceFrame();
  } catch (const StoryError& error) {
    ReportFault(error.what());
  }
}

void GameSession::PutPhoneAway(DateTime until, const std::string& conditions) {
  diary.Note("did", "puts the phone away in " + Front());
  application->Suspend();
  AdvanceFrame();
  // The clock and the conditions change while the game is suspended, so they are in force when it
  // resumes.
  clock.SetUtc(until);
  diary.Note("resume", ToString(until) + " " + conditions);
  StoryPlayer("conditions", conditions).Prepare();
  application->Resume();
  AdvanceFrame();
}

// ---- the diary and the end

void GameSession::ReportFault(const std::string& what) {
  NoteWithPicture("fault", Format("{0}, in {1}: {2}", ToString(clock.utc()), Front(), what));
}

void GameSession::ReportBroken(const Rule& rule, const std::string& what) {
  NoteWithPicture(rule.fails ? "fault" : "broken", Format("{0}: {1}", rule.description, what));
}

void GameSession::NoteWithPicture(const std::string& kind, const std::string& what) {
  // The number of earlier notes of this kind keeps the names apart, even after a restart with the
  // same folder: the third fault gets "fault2.png".
  const std::string picture = Format("{0}{1}.png", kind, diary.All(kind).size());
  diary.Note(kind, Format("{0} ({1})", what, picture));
  SavePng(window->Capture(), (plan_.folder / picture).string());
}

void GameSession::GiveUp(const std::string& why) {
  ReportFault(why);
  Kill();
}

void GameSession::Kill() {
  diary.Note("did", "is killed in " + Front());
  // Listeners get their last look at the game here. Neither application->Quit() nor a save of the
  // preferences follows, unlike in Quit().
  ending(true);
  _exit(0);
}

void GameSession::Quit() {
  application->Quit();
  while (!application->over()) AdvanceFrame();
  // Listeners may still read the loaded scenes, so they are told before the unloading. The save is
  // explicit because _exit runs no destructors.
  ending(false);
  UnloadAllScenes();
  preferences->Save();
  _exit(0);
}

}  // namespace play
