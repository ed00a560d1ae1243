/*
 * Checks that the finger and the copied button of a tutorial panel stay with the real button when
 * the window is resized. The button hangs on an anchor at the top right, so its place depends on
 * the shape of the screen. After each resize one frame passes, and then positions are compared
 * with the edges of the root.
 */
#include "game/run/tutorial/tutorial_panel.h"

#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "engine/widgets/anchor.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

TEST(TutorialPanel, PointsAtTheButtonEvenWhenTheScreenGetsAnotherShape) {
  Screens screens;
  Object& column = MakeObject("column", &screens.root);
  column.Add<Anchor>([](Anchor& anchor) { anchor.side = Side::TopRight; });
  Object& button = MakeObject("button", &column);
  button.SetLocalPosition({-60, -300, 0});

  TutorialPanel& panel = MakeObject("panel", &screens.root).Add<TutorialPanel>([](TutorialPanel& made) {
    made.mParent = MakeObject("copy", &made.object());
    made.mFinger = MakeObject("finger", &made.object());
  });
  // The offset is scaled to world units here, and ToLocal undoes that below.
  panel.Show(Copy(button, &column), glm::vec3(-40, 28, 0) * screens.root.scale(), -100);
  for (const glm::ivec2 screen : {glm::ivec2(720, 1280), glm::ivec2(720, 1680), glm::ivec2(1440, 1280)}) {
    window->Resize(screen);
    screens.stage.Frames(1);
    const glm::vec3 finger = screens.root.ToLocal(panel.mFinger->position());
    const Rectangle edges = screens.root.Get<Root>()->screen();
    // The button is 60 left of the edge and the finger another 40, so 100 in all.
    EXPECT_NEAR(finger.x, edges.high.x - 60 - 40, 0.1f) << screen.x;
    EXPECT_NEAR(finger.y, edges.high.y - 300 + 28, 0.1f) << screen.x;
    EXPECT_NEAR(glm::distance(panel.mParent->children().front()->position(), button.position()), 0, 1e-4f);
  }
}

}  // namespace
}  // namespace play
