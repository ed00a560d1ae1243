#include "engine/device/application.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/text.h"
#include "engine/device/frame_pacer.h"
#include "engine/device/http.h"
#include "engine/device/keyboard.h"
#include "engine/device/preferences.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Records the application's events, the saves of the preferences, and the frames.
struct EventRecorder : RefTarget {
  std::string events;
  EventRecorder() {
    application->pauseChanged.Add(this, &EventRecorder::Pause);
    application->focusChanged.Add(this, &EventRecorder::Focus);
    application->quitting.Add(this, &EventRecorder::Quit);
    application->pausedFrame.Add(this, &EventRecorder::Page);
    preferences->beforeSave.Add(this, &EventRecorder::Save);
    frame->input.Add(this, &EventRecorder::Frame);
  }
  void Pause(bool on) { events += on ? "pause " : "play "; }
  void Focus(bool on) { events += on ? "focus " : "blur "; }
  void Quit() { events += "quit "; }
  void Page(double) { events += "page "; }
  void Save() { events += "save "; }
  void Frame() { events += "frame "; }

  std::string Next(int frames = 1) {
    events.clear();
    for (int i = 0; i < frames; ++i) application->Advance(1.0 / 60);
    return Trim(events);
  }
};

TEST(Application, ReportsPauseAndFocusInOrder) {
  GlobalBase::ResetAll();
  EventRecorder recorder;
  EXPECT_EQ(recorder.Next(), "frame") << "the game has no focus before its first scene";
  application->Launched();
  EXPECT_EQ(recorder.Next(), "focus frame");
  application->SetFocus(false);  // a system dialog
  EXPECT_EQ(recorder.Next(2), "blur frame frame");
  application->SetFocus(true);
  EXPECT_EQ(recorder.Next(), "focus frame");

  application->Suspend();
  EXPECT_EQ(recorder.Next(2), "blur pause save page page");
  application->Resume();
  EXPECT_EQ(recorder.Next(), "play focus frame");

  application->Suspend();
  application->Suspend();
  EXPECT_EQ(recorder.Next(), "blur pause save page");
  application->Resume();
  EXPECT_EQ(recorder.Next(), "page") << "one of the two pages still covers the game";
  application->Resume();
  EXPECT_EQ(recorder.Next(), "play focus frame");

  application->Quit();
  EXPECT_EQ(recorder.Next(3), "blur pause save quit save");
  EXPECT_TRUE(application->over());
  GlobalBase::ResetAll();
}

TEST(Application, HoldsTimeAndAnswersBackWhilePaused) {
  Stage stage;
  http->SetAnswer("https://server", {.text = "hello"});
  stage.Seconds(1);
  const double gameTime = clock.gameTime;
  const DateTime utc = clock.utc();
  const HttpRequest request = http->Get("https://server/");
  application->Suspend();
  stage.Seconds(3600);
  EXPECT_FALSE(request.done());
  EXPECT_EQ(clock.gameTime, gameTime);
  EXPECT_EQ((clock.utc() - utc).hours(), 1);
  application->Resume();
  stage.Frames();
  EXPECT_TRUE(request.done());
  EXPECT_NEAR(clock.gameTime, gameTime + 1.0 / 60, 1e-6);
}

TEST(Application, OpensOnlyWebPagesAndTheStore) {
  ExpectError("isn't opened");
  Stage stage;
  for (const char* good :
       {"https://example.org/a?key=secret", "http://example.org", "HTTPS://example.org", "market://details?id=play"})
    EXPECT_TRUE(OpenExternalUrl(good)) << good;
  for (const char* bad :
       {"", "file:///etc/passwd", "javascript:alert(1)", "example.org", " https://example.org", "tel:112"})
    EXPECT_FALSE(OpenExternalUrl(bad)) << bad;
  EXPECT_TRUE(stage.Logged("https://example.org/a"));
  EXPECT_FALSE(stage.Logged("secret"));
}

struct Writer : RefTarget {
  std::string written;
  Writer() {
    keyboard->typed.Add(this, &Writer::Typed);
    keyboard->pressed.Add(this, &Writer::Pressed);
  }
  void Typed(std::string_view text) { written += text; }
  void Pressed(KeyPress press) { written += press.key == Key::Enter ? "\n" : press.control ? "^" : "<"; }
};

TEST(Keyboard, DeliversTextAndKeysInOrder) {
  Stage stage;
  Writer writer;
  keyboard->Type("Grüße");
  keyboard->Press({Key::Backspace});
  keyboard->Press({Key::V, true});
  keyboard->Type("!");
  keyboard->Press({Key::Enter});
  EXPECT_EQ(writer.written, "");
  stage.Frames(2);
  EXPECT_EQ(writer.written, "Grüße<^!\n");
  application->Suspend();
  stage.Frames();
  keyboard->Type("typed on a page over the game");
  application->Resume();
  stage.Frames();
  EXPECT_EQ(writer.written, "Grüße<^!\n");
  keyboard->SetClipboard("copied");
  EXPECT_EQ(keyboard->clipboard(), "copied");
}

/// A phone suspends a game in the background, and a laptop sleeps while it is closed.
TEST(SystemClock, IsRightInTheFirstFrameAfterAStandstill) {
  Stage stage;
  FollowSystemClock();
  stage.Frames(2);
  stage.Frame(3 * 3600);
  EXPECT_LT(std::abs((clock.utc() - SystemUtc()).totalSeconds()), 60);
}

}  // namespace
}  // namespace play
