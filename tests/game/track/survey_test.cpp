// Temporary.
#include <gtest/gtest.h>
#include <cstdio>
#include <deque>
#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "game/run/character.h"
#include "game/run/game.h"
#include "game/startup/initassets.h"
#include "game/track/randomizer.h"
#include "game/track/track.h"
#include "game/track/trackcontroller.h"
#include "tests/game/profile/player.h"
#include "tests/game/track/autoplayer.h"
namespace play {
namespace {
// Lets the automatic player run through one city for a set stretch of game time and prints where
// it stumbles and dies. The environment chooses the city, the minutes and the seed. Stumbles,
// crashes and moves all go through Tell into one story, each with the place that Where puts
// together. A death prints that story and empties it, and a new run starts under the same clock.
struct Survey : PlayerStage, Listener {
  std::deque<std::string> story;
  void Tell(std::string s) { story.push_back(std::move(s)); if (story.size() > 24) story.pop_front(); }
  std::string Where() {
    const Character& c = *Character::Instance();
    std::string place = Format("{0}", {c.z});
    // The start of a piece counts as inside and its end doesn't, so at a seam between two pieces
    // only the later one is named. The number after the name is the distance into the piece: z
    // 1250 on a piece that starts at 1200 gives 50.
    for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
      if (piece->object().position().z <= c.z && piece->End() > c.z) {
        place += Format(" {0}:{1}", {piece->object().name, c.z - piece->object().position().z});
        if (const RandomizerOne* t = piece->GetBelow<RandomizerOne>(true)) for (Object* o : t->object().children()) if (o->ActiveInScene() && o->name == "mirrored") place += " M";
      }
    place += Format(" x{0} y{1} v{2} lane{3}>{4}{5}{6}", {c.object().position().x, c.object().position().y, c.verticalSpeed, c.trackIndex, c.trackIndexTarget, c.isRolling ? " roll" : "", c.isStumbling ? " st" : ""});
    return place;
  }
  void OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string& n) { Tell("stumble " + n + " " + Where()); ++stumbles; printf("  STUMBLE %s\n", (n + " " + Where()).c_str()); }
  void OnCrit(CriticalHitType t) { Tell(Format("crash {0} ", {static_cast<int>(t)}) + Where()); }
  int stumbles = 0;
};
TEST(Survey, Deaths) {
  const char* city = std::getenv("CITY");
  if (!city) GTEST_SKIP();
  const double minutes = std::atof(std::getenv("MINUTES"));
  Survey s;
  random.Seed(std::getenv("SEED") ? std::atoi(std::getenv("SEED")) : 1);
  s.player().tutorialStep.Set(1);
  MakeObject("air").Add<InitAssets>();
  Copy(*Load<Template>("run/Run")->root);
  Load<City>(std::string("City/") + city)->order = 0;
  LoadSceneNow(city);
  s.Frames(3);
  Game& game = *Game::Instance();
  // Unless SLOW is set, runs begin at no less than 219.9, so the time isn't spent on the slow
  // start.
  if (!std::getenv("SLOW")) game.speed.min = 219.9f;
  Character::Instance()->OnStumble.Add(&s, &Survey::OnStumble);
  Character::Instance()->OnCriticalHit.Add(&s, &Survey::OnCrit);
  game.StartNewRun(false, false);
  AutoPlayer p;
  int deaths = 0;
  float best = 0;
  for (double end = clock.gameTime + minutes * 60; clock.gameTime < end;) {
    const int before = p.moves;
    // The place is taken before Play, so that the story tells where a move was decided and not
    // where it led. Most frames make no move and leave the counter as it was, and they add
    // nothing.
    const std::string w = s.Where();
    p.Play();
    if (p.moves != before) s.Tell(Format("{0} ", {static_cast<int>(p.last)}) + w);
    s.Frame(1.0 / 60);
    best = std::max(best, Character::Instance()->z);
    if (!game.isDead) continue;
    ++deaths;
    printf("DEATH %s\n", s.Where().c_str());
    for (auto& line : s.story) printf("    %s\n", line.c_str());
    s.story.clear();
    game.StartTopMenu();
    s.Frames(3);
    game.StartNewRun(false, false);
  }
  printf("%s: %d deaths, %d stumbles, farthest %g\n", city, deaths, s.stumbles, best);
}
}  // namespace
}  // namespace play
