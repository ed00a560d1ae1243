// Runs of a player who does whatever the game allows, at any moment. To play more of them, or to repeat one:
//   WILD=20 MINUTES=15 SEED=1 build/play/tests --gtest_filter=*WildRunner*
#include <gtest/gtest.h>

#include <glm/geometric.hpp>
#include <map>

#include "engine/content/folder.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/device/system_info.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shader_values.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "engine/sound/sound_source.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/effects/speed_stripes.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/screens/hud/ingame/pause_screen.h"
#include "game/screens/hud/ingame/save_me_popup.h"
#include "game/screens/hud/ingame/slidein_powerup_helper.h"
#include "game/track/obstacles/tunnel.h"
#include "game/track/pickups/pickups.h"
#include "game/track/pickups/powerup_pickups.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/coin_magnet.h"
#include "game/track/powerups/hand_magnet.h"
#include "game/track/powerups/helmet.h"
#include "game/track/powerups/raft.h"
#include "game/track/powerups/water_board.h"
#include "tests/game/track/city_stage.h"
#include "tests/rules/rule_checker.h"
#include "tests/support/auto_player.h"
#include "tests/support/environment.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

Game& game() { return *Game::Instance(); }
Character& runner() { return *Character::Instance(); }
TrackController& track() { return *TrackController::Instance(); }
glm::vec3 position() { return runner().object().position(); }

// True in any way of moving, also in the mine car, but not during the intro, after a crash or
// while there is no state. Most limits start with it, so that menus and deaths don't count against
// them.
bool Runs() { return game().characterState() && game().IsIntroEnd() && !game().isDead; }
// Being on a board counts as on foot too, because the state is still Running. The limits on the
// board rely on that.
bool IsOnFoot() { return Runs() && game().characterState() == Running::Instance(); }
bool IsInMine() { return track().GetCurrentCity()->cityName == "Mine"; }
bool IsHeard(const char* loop) { return AudioPlayer::Instance().IsPlaying(loop); }
// Any top sky colour further than 0.01 from the normal one counts as dark, even a brighter one.
bool IsDark() {
  return glm::distance(globalShaderValues->Color(ShaderValueId("_SkyGradientTopColor")),
                       InitAssets::Instance()->fogGradientTop) > 0.01f;
}
// The power-ups that may explain a high jump. None of them may still be active in the top menu.
bool HasPowerup() {
  return Helmet::Instance().AbsorbsCrashes() || game().HasSuperShoes() || Raft::Instance().IsActive ||
         game().attachment().IsActive(CoinMagnet::Instance());
}

CharacterModel& figure() { return *runner().characterModel; }
template <class Reference> bool IsCarried(const Reference& thing) {
  return thing->template Get<DroppableModel>()->IsCarried();
}
// Looks for models of things that the runner no longer uses. The car counts only within 5 units of
// its parent's origin, so one that is left further away is no fault. A board model is accepted
// while either the board or the raft is active.
bool ShowsTooMuch() {
  const bool rides = Helmet::Instance().IsActive || Raft::Instance().IsActive;
  const bool hasCar = figure().mineCar->ActiveInScene() && glm::length(figure().mineCar->localPosition()) < 5;
  return IsCarried(figure().meshFlypack.front()) || IsCarried(figure().meshPogoStick) ||
         (hasCar && !MineCar::HasRunner()) ||
         (!rides && figure().currentHelmet && figure().currentHelmet->ActiveInScene());
}
// The raft counts as visible without a look at its model, so this really checks the board alone.
bool RidesVisibly() {
  return Raft::Instance().IsActive || (figure().currentHelmet && figure().currentHelmet->ActiveInScene());
}
bool ShowsArrow() {
  const Camera* camera = Camera::Main();
  const Object* arrow = camera ? camera->object().Child("Arrow") : nullptr;
  return arrow && arrow->active();
}
// Rolls and stumbles are left out because PlaysRun accepts only clips for running and grinding,
// and a roll would look like legs that stand still.
bool IsOnTheGround() {
  return runner().characterController()->Grounded() && !runner().isRolling && !runner().isStumbling;
}
// Looks up the clip names in the runner's own animation table, so another set of run clips needs
// no change here. One enabled state with such a clip is enough, even while others blend with it.
bool PlaysRun() {
  const RunnerAnimations& table = CharacterRendering::Instance()->animations;
  const auto runs = [&](const ClipState* state) {
    const auto isOf = [&](RunnerAction action) {
      return std::ranges::count(table.Names(action), state->clip()->name) > 0;
    };
    return state->enabled() && (isOf(RunnerAction::Run) || isOf(RunnerAction::SuperRun) || isOf(RunnerAction::Grind));
  };
  return std::ranges::any_of(figure().GetAnimation()->States(), runs);
}
/// Whether a clip still plays for a board, car, jetpack or pogo stick that the runner has left.
bool PlaysOldClip() {
  // Each row pairs the beginning of a clip name with whether such clips may play now. A clip that
  // starts with "ride" is old as soon as neither board nor raft is active. The rows for "fly" and
  // "pogo" are never fit, which holds only because the limit asks on foot.
  const struct {
    const char* clips;
    bool fit;
  } ridingClips[] = {{"ride", Helmet::Instance().IsActive || Raft::Instance().IsActive},
                     {"car", MineCar::HasRunner()},
                     {"fly", false},
                     {"pogo", false},
                     {"shoesRun", game().HasSuperShoes()}};
  return std::ranges::any_of(figure().GetAnimation()->States(), [&](const ClipState* state) {
    return state->enabled() && std::ranges::any_of(ridingClips, [&](const auto& row) {
             return !row.fit && state->clip()->name.starts_with(row.clips);
           });
  });
}

// Picks the things that change how the runner moves, by tag or by component. A new pickup of this
// kind has to be added here, or the player won't be caught on purpose while touching it.
bool IsCrossing(const Object& thing) {
  return thing.tag == "Speedup" || thing.Get<Tunnel>() || thing.Get<MineCarPickUP>() ||
         thing.Get<MineCarExitPickUp>() || thing.Get<TransltionPickup>() || thing.Get<BoundJumpPickup>() ||
         thing.Get<MineBoundJumpPickUp>() || thing.Get<SpringJumpPickup>() || thing.Get<RaftPickup>() ||
         thing.Get<WaterBoard>();
}

/// Something that may be true only for a while.
struct Limit {
  const char* what;
  float seconds;  // of game time
  // A plain function pointer, so the conditions can't capture anything and have to ask the game's
  // singletons.
  bool (*holds)();
};
// Frame adds up how long each condition has held without a break and fails once the sum is greater
// than the seconds given here. With 0 the first frame that takes any time fails. With 0.1 and
// frames of 1/15 s, one frame (0.067) is still fine and the second (0.133) fails. A condition
// therefore has to include every state in which it would be legitimate, or the limit must be long
// enough to cover it.
constexpr Limit limits[] = {
    {"The runner falls out of the world", 0, [] { return Runs() && position().y < -195; }},
    {"No track lies ahead of the runner", 0,
     [] { return Runs() && track().activeTrackPieces.back()->End() < runner().z + 100; }},
    {"The runner is next to the track", 1, [] { return Runs() && std::abs(position().x) > 40; }},
    {"The runner is not in the lane", 3,
     [] {
       // During a change of lanes the two indices differ and the distance to the lane means
       // nothing, so only a runner who has arrived is measured.
       return IsOnFoot() && runner().trackIndex == runner().trackIndexTarget &&
              std::abs(position().x - runner().GetTrackX()) > 8;
     }},
    {"The runner stays in the air", 8, [] { return IsOnFoot() && !runner().characterController()->Grounded(); }},
    {"The runner is carried on and on", 90, [] { return Runs() && !game().IsInRunningMode(); }},
    {"The runner passes through everything", 0.1f,
     [] { return IsOnFoot() && !(runner().characterController()->collides && runner().characterCollider->enabled()); }},
    {"The runner walks through the mine", 3, [] { return IsOnFoot() && IsInMine() && !MineCar::HasRunner(); }},
    {"The runner keeps the mine car", 8, [] { return MineCar::HasRunner() && !IsInMine() && !game().isDead; }},
    {"The runner walks in the mine car", 3, [] { return IsOnFoot() && MineCar::HasRunner(); }},
    {"The mine car can't be steered", 10, [] { return Runs() && MineCar::Instance()->IntoNewCar; }},
    {"The stairs don't end", 10, [] { return Runs() && runner().isStairing(); }},
    {"The runner is kept in one lane", 15,
     [] { return Runs() && (runner().forceToOneway() || runner().isInOneway()); }},
    {"The runner is kept from jumping", 15, [] { return Runs() && runner().isInsideUnderpass(); }},
    {"The roll doesn't end", 6, [] { return Runs() && runner().isRolling; }},
    {"The runner jumps high without a power-up", 0.1f,
     [] { return Runs() && runner().isJumpingHigher && !HasPowerup(); }},
    {"The runner is fast without a board", 0.1f,
     [] { return IsOnFoot() && !Helmet::Instance().IsActive && game().currentSpeed() > game().currentLevelSpeed + 1; }},
    {"The board stays paused", 0.1f,
     [] { return IsOnFoot() && Helmet::Instance().IsActive && Helmet::Instance().Paused; }},
    {"The board doesn't cool down", 30, [] { return IsOnFoot() && Helmet::Instance().isInCooldown; }},
    {"The raft doesn't end", 30, [] { return Runs() && Raft::Instance().IsActive; }},
    {"A power-up outlives its run", 0.1f, [] { return game().IsInTopMenu() && HasPowerup(); }},
    {"The camera has lost the runner", 1,
     [] { return Runs() && glm::distance(CharacterCamera::Instance()->object().position(), position()) > 150; }},
    {"The camera keeps another framing", 10,
     [] { return IsOnFoot() && CharacterCamera::Instance()->mode() != CameraFollowMode::Normal; }},
    {"The street stays dark", 8, [] { return IsOnFoot() && !IsInMine() && position().y > -5 && IsDark(); }},
    {"The menu is dark", 0.1f, [] { return game().IsInTopMenu() && IsDark(); }},
    {"A power-up that is over can still be seen", 0.1f, [] { return IsOnFoot() && ShowsTooMuch(); }},
    {"The board can't be seen", 0.1f, [] { return IsOnFoot() && Helmet::Instance().IsActive && !RidesVisibly(); }},
    {"The magnet in the hand is wrong", 0.1f,
     [] {
       // Compares both ways: a magnet that is seen but not held is a fault, and so is one that is
       // held but not seen.
       return IsOnFoot() && !MineCar::HasRunner() &&
              IsCarried(figure().meshCoinMagnet) != HandMagnet::Instance().held();
     }},
    {"The mine car can't be seen", 0.5f,
     [] { return Runs() && game().characterState() == MineCar::Instance() && !figure().mineCar->ActiveInScene(); }},
    {"The figure isn't at the runner's position", 0.5f,
     [] { return IsOnFoot() && glm::length(figure().object().localPosition()) > 0.1f; }},
    {"The legs don't move", 3, [] { return IsOnFoot() && IsOnTheGround() && !PlaysRun(); }},
    {"An old clip still plays", 1.5f,
     [] { return IsOnFoot() && PlaysOldClip(); }},  // the rest of a roll on the lost board
    {"Stripes fly past", 0.7f,
     [] { return IsOnFoot() && SpeedStripes::Instance()->_renderer->enabled() && !Helmet::Instance().useSpeed; }},
    {"The arrow of a wall stays", 2, [] { return ShowsArrow(); }},
    {"The music is silent", 6, [] { return Runs() && AudioPlayer::Instance().currentMusic()->volume() < 0.1f; }},
    {"A jetpack is heard", 0.1f, [] { return !game().IsInFlypackMode() && IsHeard("vesko_Hr_flyPack_mainLOOP"); }},
    {"A mine car is heard", 0.1f, [] { return !MineCar::HasRunner() && IsHeard("mine_loop"); }},
};

/// The versions of the materials that renderers share. Code has to copy such a material before it changes it.
std::map<std::string, std::uint32_t> SharedMaterials() {
  // Load wants the name without its ending, so the file name is cut at its first dot. Comparing
  // two of these maps shows a changed version as well as a file that has come or gone.
  std::map<std::string, std::uint32_t> versions;
  for (const std::string& file : AllContent())
    if (file.starts_with("materials/")) versions[file] = Load<Material>(file.substr(0, file.find('.')))->version();
  return versions;
}

// Plays the game with random input and watches it for faults. PlayFor chooses one action for the
// screen that is on top and then calls Frame, which advances the game and checks the limits.
// Broken rules come in through the checker's callback. Everything ends in Fail, which stops the
// loop through failed_. Both random generators start from the seed, so that a reported seed can be
// played again.
class WildRunner {
 public:
  // The flags of the mode are set before the stage starts to play. A TeamWork world sets both of
  // them, since everything but "Cities" counts as a crazy run. The list of crossings was filled
  // with all colliders by its initializer and is cut down here at the end.
  WildRunner(const std::string& world, int seed) : stage_(Scenes(world)), seed_(seed), random_(seed) {
    *CrazyRunner::InCrazyRunnerGame = world != "Cities";
    TeamWorkData::InTeamWorkGame.Set(world == "TeamWork");
    stage_.OpenAllCities();
    // The stocks are far larger than a run can use, so that running out doesn't hide what boards,
    // headstarts and revives do.
    stage_.Play("introduced; profile AmountOfKeys 2000000000; "
                "stock helmet 9999; stock headstart2000 9999; stock scorebooster 9999");
    systemInfo->network = true;
    random.Seed(static_cast<std::uint64_t>(seed));
    stage_.Frames();
    std::erase_if(crossings_, [](const Collider* each) { return !IsCrossing(each->object()); });
  }

  /// Plays for this long, or until the first fault.
  void PlayFor(double seconds) {
    // Taken before the first run and compared after the last, so a change by any run in between is
    // noticed, though not which run made it.
    const auto materials = SharedMaterials();
    // The order of the branches matters. The menu comes first, and the offer to revive has to come
    // before the general popup branch, which would simply close it. A frame follows whatever was
    // chosen, so time goes on even when no branch applies.
    for (const double end = clock.realTime + seconds; clock.realTime < end && !failed_;) {
      if (game().IsInTopMenu()) StartNextRun();
      else if (screens_.GetCurrentPopupName() == "SaveMePopup") AnswerOffer();
      else if (screens_.isShowingPopup()) screens_.ClosePopup();
      else if (screens_.GetTopScreenName() == "PauseUI") EndPause();
      else if (Runs() && !game().isPaused()) Run();
      // Asks for the pause at any moment, also in menus, over popups and during a pause that is
      // already there.
      if (Every(game().isPaused() ? 10 : 40)) screens_.PopPauseInGame();
      Frame();
    }
    EXPECT_EQ(SharedMaterials(), materials) << "with SEED=" << seed_;
  }

 private:
  // "Cities" stands for all city scenes; any other world is the name of its one scene.
  static std::vector<std::string> Scenes(const std::string& world) {
    return world == "Cities" ? CityStage::All() : std::vector{world};
  }
  // Meant to be asked once per frame. With frames of 1/60 s, Every(2) is true when the random
  // number is below 1/120, which is once in 120 frames or 2 s. A hitch doesn't raise the chance,
  // since frameTime_ stays the same.
  bool Every(double seconds) { return random_.UnitBelow() * seconds < frameTime_; }  // on average

  // ---- what the player does

  void StartNextRun() {
    // Waits between 0.5 and 1 s. The frames go through Frame, so the limits for the top menu are
    // checked meanwhile.
    for (const double begins = clock.realTime + 0.5 + random_.UnitBelow() / 2; clock.realTime < begins;) Frame();
    screens_.CloseAllPopups();
    stage_.player().currentHelmet.Set(random_.OneOf(Helmets::helmOrder()));
    clock.SetUtc(clock.utc() + Duration::Hours(24));  // some pickups come only on certain weekdays
    game().StartGame();
    Note("starts");
  }

  // One frame of input during a run. Several of these actions may fall into the same frame, which
  // is wanted.
  void Run() {
    if (Every(2)) {
      // Wild is listed twice and so comes up half of the time, the others a quarter each. Asleep
      // does nothing at all, which lets the runner crash into things. The automatic player starts
      // afresh with each new mood.
      mood_ = random_.OneOf(std::array{Mood::Careful, Mood::Wild, Mood::Wild, Mood::Asleep});
      careful_ = {};
    }
    if (mood_ == Mood::Careful) careful_.Play();
    if (mood_ == Mood::Wild && Every(0.2))
      game().characterState()->HandleSwipe(
          random_.OneOf(std::array{SwipeDir::Left, SwipeDir::Right, SwipeDir::Up, SwipeDir::Down}));
    // ComesToCrossing has to stay in front: it remembers the contact of the last frame, and a call
    // that is skipped would make an old contact look new later.
    if (ComesToCrossing() && game().IsInRunningMode() && random_.Below(4) == 0) {
      Note("is caught");
      game().characterState()->HandleCriticalHit(true);  // as after a second stumble
    }
    if (Every(20)) game().characterState()->HandleDoubleTap();
    // Taps the first or second slot of the helper, whether or not it offers something at the
    // moment.
    if (Every(5)) IngameScreen::Instance()->slideinPowerupHelper->SlideinPowerupClicked(random_.Below(2));
  }

  /// Whether the last frame has brought the runner to something that changes the way of moving. The game hasn't reacted
  /// to it yet.
  bool ComesToCrossing() {
    // Two boxes overlap if on all three axes their centres are closer than the sum of their
    // extents. Centres 3 apart with extents 1 and 2.5 overlap, since 3 is less than 3.5.
    const Bounds body = runner().characterCollider->Bounds();
    const bool touches = std::ranges::any_of(crossings_, [&](const Collider* each) {
      if (!each->object().ActiveInScene()) return false;
      const Bounds thing = each->Bounds();
      return glm::all(glm::lessThan(glm::abs(thing.center - body.center), thing.extent + body.extent));
    });
    // True only in the frame in which contact begins. Another crossing that is reached before the
    // first is left isn't reported.
    return !std::exchange(touched_, touches) && touches;
  }

  // Stays in the pause for 0.3 s on average, then leaves the run in one of six cases and otherwise
  // plays on.
  void EndPause() {
    if (!Every(0.3)) return;
    if (random_.Below(6) == 0) screens_.GetScreen<PauseScreen>("PauseUI")->LeavingOK();
    else screens_.SwitchScreen("IngameUI");
  }

  // Accepts nearly always, because a declined offer ends the run and long runs reach more. The way
  // of accepting depends on the button that the popup shows: free, video or the ordinary one.
  void AnswerOffer() {
    if (!Every(0.5)) return;
    SaveMePopup& offer = *screens_.GetScreen<SaveMePopup>("SaveMePopup");
    if (random_.Below(60) == 0) return offer.Decline();
    if (offer.FreeBtn->active()) {
      offer.OnFreeReviveClick();
    } else if (offer.WatchVideoBtn->active()) {
      offer.WatchVideoOnClick();
      // The reward is reported at once, as no real video plays here.
      stage_.sdk.Send("onReceiveReward", "0|3|custom");
    } else {
      offer.OnClick();
    }
    // Prepares the next offer: a video is available in two of three cases, and the revive count is
    // 1 in one of eight and otherwise 0, so it doesn't grow with a long run.
    stage_.sdk.answers["hasRewardAd"] = random_.Below(3) > 0;
    GameStats::Instance().reviveCount = random_.Below(8) == 0;
    // Begins carefully after a revive, so that a quick second death points to the game rather than
    // to wild input.
    mood_ = Mood::Careful;
    careful_ = {};
  }

  // ---- what must hold

  void Frame() {
    // These values are from before the frame; the checks below compare them with what the frame
    // has made of them.
    const float z = runner().z, y = position().y;
    const bool wasOnFoot = IsOnFoot();
    const bool wasDead = game().isDead;
    stage_.Frame(Every(1) ? random_.From(0.0f).UpTo(0.3f) : frameTime_);  // now and then a hitch
    if (game().characterState() != state_) {
      state_ = game().characterState();
      Note(state_ ? state_->GetComponentType().name : "menu");
    }
    // A single frame in which the condition is false sets the time back to 0, so short spells
    // don't add up.
    for (std::size_t i = 0; i < std::size(limits); ++i) {
      held_[i] = limits[i].holds() ? held_[i] + clock.frameTime : 0;
      if (held_[i] > limits[i].seconds) Fail(limits[i].what);
    }
    // The height gained in one frame may be 20 plus 150 per second: 22.5 for 1/60 s, 65 for a
    // hitch of 0.3 s. Being on foot before and after rules out a change of state as the reason.
    if (wasOnFoot && IsOnFoot() && position().y > y + 20 + 150 * clock.frameTime &&
        !Helmet::Instance().AbsorbsCrashes())
      Fail("The runner is flung up");  // as only a board may do, out of the water
    // Counts frames in which z stays exactly the same, also in menus and popups, so a screen that
    // can't be left fails as well. At 1/60 s per frame the limit of 20 s is 1200 frames.
    standing_ = runner().z == z ? standing_ + 1 : 0;
    if (standing_ > 20 / frameTime_) Fail("The runner gets no further");

    if (wasDead && !game().isDead) revivedAt_ = clock.gameTime;
    if (!wasDead && game().isDead) {
      // A death within 0.7 s of game time after the last revive was in vain; a later one sets the
      // count back to 0. One such revive may be bad luck, two in a row are a fault.
      inVain_ = clock.gameTime - revivedAt_ < 0.7 ? inVain_ + 1 : 0;
      if (inVain_ == 2) Fail("The revives lead straight into a crash");
    }
  }

  void Note(std::string_view what) {
    log_.push_back(Format("{0} s: {1} {2}, x {3}, y {4}",
                          {game().GetDuration(), std::string(what), CityStage::Place(), position().x, position().y}));
  }

  // A rule that isn't marked as failing is only printed, and the run goes on.
  void OnBrokenRule(const Rule& rule, const std::string& what) {
    if (rule.fails) Fail(Format("{0}: {1}", rule.description, what));
    else std::printf("broken: %s: %s with SEED=%d\n", rule.description, what.c_str(), seed_);
  }

  // Reports the first fault only, since later ones are often its consequences. PlayFor stops after
  // the current frame.
  void Fail(std::string_view what) {
    if (std::exchange(failed_, true)) return;
    Note("now");
    testing::Message last;
    // The smaller of size and 7 keeps the unsigned subtraction from wrapping: with 3 notes the
    // loop starts at 0, with 20 at 13.
    for (std::size_t i = log_.size() - std::min<std::size_t>(log_.size(), 7); i < log_.size(); ++i)
      last << "\n  " << log_[i];
    ADD_FAILURE() << what << " with SEED=" << seed_ << last;
  }

  enum class Mood { Careful, Wild, Asleep };

  // Declared first, so that the stage exists before the screens are made and the colliders are
  // searched, and outlives them all.
  CityStage stage_;
  UIScreenController& screens_ = MakeRunScreens();
  const RuleChecker checker_{[this](const Rule& rule, const std::string& what) { OnBrokenRule(rule, what); }};
  const int seed_;
  Random random_;  // separate, so that the player's choices don't change the game's random numbers
  // The seed also chooses the frame rate: 1 gives 30 frames per second, 2 gives 120, 3 gives 15
  // and 4 gives 60. Four seeds in a row thus cover all of them.
  const double frameTime_ = 1 / std::array{60.0, 30.0, 120.0, 15.0}[static_cast<std::size_t>(seed_) % 4];
  Mood mood_ = Mood::Careful;
  AutoPlayer careful_;
  std::vector<Collider*> crossings_ = FindAll<Collider>(true);
  bool touched_ = false;

  std::array<float, std::size(limits)> held_{};  // seconds
  int standing_ = 0;                             // frames
  // So far in the past that the first death can't count as one after a revive.
  double revivedAt_ = -1e9;
  int inVain_ = 0;  // useless revives in a row
  const CharacterState* state_ = nullptr;
  std::vector<std::string> log_;
  bool failed_ = false;
};

class WildRunners : public testing::TestWithParam<std::string> {};

// Each seed gets a new WildRunner. SEED=1 with WILD=20 plays the seeds 1 to 20, which is five at
// each frame rate. Without MINUTES the cities get 5 minutes and the other worlds 1.
TEST_P(WildRunners, MeetNoDeadEndAndNothingOutlivesItsCause) {
  const int first = static_cast<int>(EnvironmentNumber("SEED", 1));
  for (int seed = first; seed < first + EnvironmentNumber("WILD", 1); ++seed)
    WildRunner(GetParam(), seed).PlayFor(60 * EnvironmentNumber("MINUTES", GetParam() == "Cities" ? 5 : 1));
}

// The name of the world becomes the end of the test's name, so a filter can pick a single world.
INSTANTIATE_TEST_SUITE_P(Worlds, WildRunners, testing::Values("Cities", "CrazyRunner", "TeamWork"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace play
