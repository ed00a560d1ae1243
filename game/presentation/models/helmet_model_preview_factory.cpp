/*
 * Builds the models of boards from loaded templates. The run has one board, kept in `runBoard`: it
 * is built under the runner's figure and reused until another type is equipped. Boards for screens
 * come from coroutines that wait for the assets, copy them and record the result in `screenModels`
 * by model name and Mode, where the UnLoadPrefab methods look it up. ChangeHelmet keeps its
 * running load in `lastChange`, so that a new call for the same figure can stop it.
 */
#include "game/presentation/models/helmet_model_preview_factory.h"

#include <algorithm>
#include <map>

#include "engine/content/assets.h"
#include "engine/core/delay.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/draw/trail.h"
#include "engine/motion/clip_player.h"
#include "game/data/helmets.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/runner/riding_rendering.h"
#include "game/run/runner/character.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

using Mode = HelmetModelPreviewFactory::Mode;

constexpr const char* ridingClips = "figures/Board";

// The type is stored next to the model so that IsPrepared notices when the player has equipped
// another board since.
struct RunBoard {
  HelmType type = HelmType::notset;
  Ref<Object> model;
};
Global<RunBoard> runBoard;

/// The latest model that was made of a board for one Mode.
struct ScreenModel {
  Ref<Object> model;
  RoutineHandle load;
};
Global<std::map<std::pair<std::string, Mode>, ScreenModel>> screenModels;

/// The latest call of ChangeHelmet.
struct HelmetChange {
  Ref<CharacterModel> rider;
  RoutineHandle load;
};
Global<HelmetChange> lastChange;

const std::string& EquippedModelName() {
  return Helmets::helmData().at(HelmetModelPreviewFactory::GetCurrentEquippedHelmet()).helmModelName;
}

// Both tests matter: the model may have been destroyed, or it may still exist but belong to the
// type that was equipped before.
bool IsPrepared() { return runBoard->model && runBoard->type == HelmetModelPreviewFactory::GetCurrentEquippedHelmet(); }

bool IsBoard(const std::string& name) {
  return !name.empty() &&
         std::ranges::any_of(Helmets::helmData(), [&](const auto& row) { return row.second.helmModelName == name; });
}

bool LoadSucceeded(const AssetRequest<Template>& request) {
  if (!request.succeeded()) LogWarning(request.error());
  return request.succeeded();
}

/// Copies a board without its trails, because their width is in units of the street.
Object& CopyForScreens(const AssetRequest<Template>& request, Object* parent) {
  Object& model = Copy(*request.result()->root, parent);
  for (Trail* trail : model.GetAllBelow<Trail>(true)) Destroy(trail);
  return model;
}

/// Plays a hop, then the ride.
void PlayLanding(ClipPlayer& player, const Asset<Clip>& hangtime, const Asset<Clip>& run) {
  // The figure keeps its clip player when it changes boards, so a clip can be there from an
  // earlier landing.
  for (const Asset<Clip>& clip : {hangtime, run})
    if (!player.Has(clip->name)) player.Add(clip);
  player.clip = run;  // plays when the figure appears again after a popup
  player.Stop();
  // The hop has to end, or the ride that is queued behind it would never get its turn.
  player.State(hangtime->name)->wrap = Wrap::Once;
  player.Play(hangtime->name);
  player.QueueCrossFade(run->name, 0.2f);
}

// The rider is held by a Ref because it can be destroyed during the waits. `row` is a reference
// into the table of boards, so that table must keep its entries in place while this runs.
Routine Mount(HelmType type, Ref<CharacterModel> rider, bool updateAnimation) {
  const Helmets::Helm& row = Helmets::helmData().at(type);
  AssetRequest<Template> clipsRequest(ridingClips), modelRequest(row.helmModelName);
  if (!rider->currentHelmet) {  // load at once, so that the figure appears together with its page
    clipsRequest.Wait();
    modelRequest.Wait();
  }
  co_await clipsRequest;
  co_await modelRequest;
  // A destroyed rider also ends this wait. Otherwise the routine would wait for a figure that can
  // never be rendered. That is why the next line has to test the rider again.
  co_await Until([&] { return !rider || rider->currentRender(); });  // no board is seen without its rider
  if (!rider || !LoadSucceeded(clipsRequest) || !LoadSucceeded(modelRequest)) co_return;

  Object& board = Copy(*clipsRequest.result()->root);
  CopyForScreens(modelRequest, board.Child("board"));
  (*screenModels)[{row.helmModelName, Mode::Mounted}].model = board;
  rider->SetNewHelmet(rider->GetHelmetRoot(), &board, row.helmModelName, row.useSuperShoes);
  // This comes after the model was copied below the board, so that the model's parts get the
  // figure's layer, too.
  board.SetLayerBelow(rider->object().layer);
  rider->object().SetActive(true);
  if (!updateAnimation) co_return;
  // Each entry pairs a clip of the figure with one of the board, and both players get theirs in
  // the same call, so the two move together. Both lists need at least one entry.
  const HelmetRendering& moves = *board.Get<HelmetRendering>();
  const AnimationPair &hangtime = moves.hangtimeAnimations.front(), &run = moves.runAnimations.front();
  PlayLanding(*rider->GetAnimation(), hangtime.characterAnimationClip, run.characterAnimationClip);
  PlayLanding(*board.Get<ClipPlayer>(), hangtime.helmetAnimationClip, run.helmetAnimationClip);
}

// The request only waits for the model without holding up the frames. PrepareHelmet then loads it
// by name and builds the board. If loading fails there, the old board is already destroyed and the
// callback gets null. The callback is called untested, so it must hold a function.
Routine LoadForRun(HelmetModelPreviewFactory::Callback callback) {
  const AssetRequest<Template> modelRequest(EquippedModelName());
  co_await modelRequest;
  HelmetModelPreviewFactory::PrepareHelmet();
  callback(runBoard->model.get());
}

// The name and the callback are taken by value because this runs on after its caller has returned.
Routine LoadWithoutRider(std::string name, Mode mode, Ref<Object> parent,
                         HelmetModelPreviewFactory::Callback callback) {
  const AssetRequest<Template> modelRequest(name);
  co_await modelRequest;
  // Only InScroll needs a parent that still exists. For InScrollView it is null up to here, and is
  // made on the next line, so a failed load leaves no empty object behind.
  if (!LoadSucceeded(modelRequest) || (mode == Mode::InScroll && !parent)) co_return;
  if (mode == Mode::InScrollView) parent = MakeObject("Helmet: " + name);
  Object& model = CopyForScreens(modelRequest, parent.get());
  model.SetLocalRotation(HelmetModelPreviewFactory::GetHelmetDefaultRotation());
  model.SetLayerBelow(parent->layer);
  // This is also what UnLoadPrefab destroys later. InScroll gives the model itself, so the
  // caller's parent survives. InScrollView gives the new outer object, which takes the board with
  // it.
  Object* made = mode == Mode::InScroll ? &model : parent.get();
  (*screenModels)[{name, mode}].model = made;
  if (callback) callback(made);
}

void StartLoadingWithoutRider(const std::string& name, Mode mode, Object* parent,
                              HelmetModelPreviewFactory::Callback callback) {
  // For an unknown name nothing is started and the callback is never called. A second call with
  // the same name and Mode replaces the stored handle, so only the later load can be cancelled.
  if (IsBoard(name))
    (*screenModels)[{name, mode}].load =
        CoroutineC::StartCoroutineC(LoadWithoutRider(name, mode, parent, std::move(callback)));
}

// The load is stopped first, so that it can't make a new model after the old one is gone. The
// entry stays in the map, which lets callers do this while they loop over it.
void Unload(ScreenModel& each) {
  CoroutineC::StopCoroutineC(each.load);
  Destroy(each.model);
}

}  // namespace

// ---- the run

HelmType HelmetModelPreviewFactory::GetCurrentEquippedHelmet() { return HelmetManager::CurrentlyEquippedHelmet(); }

/// A board is made of two templates: an object with the clips, and below it the model.
void HelmetModelPreviewFactory::PrepareHelmet() {
  // The slope of stairs. On the way down from a flight, a steeper trail would come between the camera and the runner.
  constexpr float maxTrailSlope = 0.5f;
  const Character* runner = Character::Instance();
  if (!runner || IsPrepared()) return;
  // The old board goes before the new one is loaded. If loading fails, the run has no board,
  // IsPrepared stays false, and the next call tries again.
  Destroy(runBoard->model);
  const Asset<Template> clips = Load<Template>(ridingClips), model = Load<Template>(EquippedModelName());
  if (!clips || !model) return;
  CharacterModel& figure = *runner->characterModel;
  Object& board = Copy(*clips->root, figure.GetHelmetRoot());
  Copy(*model->root, board.Child("board"));
  for (Trail* trail : board.GetAllBelow<Trail>(true)) trail->maxSlope = maxTrailSlope;
  board.Get<HelmetRendering>()->Prepare(*figure.GetAnimation(), board.Get<ClipPlayer>());
  board.SetActive(false);
  *runBoard = {GetCurrentEquippedHelmet(), &board};
}

void HelmetModelPreviewFactory::GetHelmet(Callback callback) {
  if (IsPrepared()) callback(runBoard->model.get());
  else CoroutineC::StartCoroutineC(LoadForRun(std::move(callback)));
}

// The run's board is built once and used for every ride, so without `force` it only falls behind
// and gets hidden. Other models are destroyed at once.
void HelmetModelPreviewFactory::UnLoadPrefab(Object* helm, bool force) {
  if (helm && helm == runBoard->model.get() && !force) helm->Get<DroppableModel>()->Drop();
  else Destroy(helm);
}

// ---- screens

void HelmetModelPreviewFactory::ChangeHelmet(HelmType type, CharacterModel& rider, bool updateAnimation) {
  // The name comes from the table itself, so this test fails only if the row's name is empty.
  if (const std::string& name = Helmets::helmData().at(type).helmModelName; !IsBoard(name))
    return LogError("could not find sample character model for '" + name + "'.");
  // Two calls for one figure stop the first load. A call for a second figure leaves the first
  // one's load running, so both get their boards.
  if (lastChange->rider == &rider) CoroutineC::StopCoroutineC(lastChange->load);
  *lastChange = {&rider, CoroutineC::StartCoroutineC(Mount(type, &rider, updateAnimation))};
}

void HelmetModelPreviewFactory::GetHelmetModelForScroll(const std::string& name, Object& parent, Callback callback) {
  StartLoadingWithoutRider(name, Mode::InScroll, &parent, std::move(callback));
}

Object& HelmetModelPreviewFactory::ShowWithoutRider(HelmType type, Object& parent) {
  Object& root = MakeObject("board", &parent);
  // LoadWithoutRider copies the layer from its parent, which is this new root, so the root needs
  // the right layer first.
  root.layer = parent.layer;
  GetHelmetModelForScroll(Helmets::helmData().at(type).helmModelName, root, {});
  return root;
}

void HelmetModelPreviewFactory::GetHelmetModelForScrollView(const std::string& name, Callback callback) {
  StartLoadingWithoutRider(name, Mode::InScrollView, nullptr, std::move(callback));
}

glm::quat HelmetModelPreviewFactory::GetHelmetDefaultRotation() {
  return glm::angleAxis(glm::radians(200.0f), glm::vec3(0, 1, 0));  // the nose points up, and a little to the side
}

void HelmetModelPreviewFactory::UnLoadPrefab(HelmType type, Mode mode) {
  const std::string& name = Helmets::helmData().at(type).helmModelName;
  // Entries are found by model name, not by type, so types that shared a model would be unloaded
  // together.
  for (auto& [key, each] : *screenModels)
    if (key.first == name && (mode == Mode::All || key.second == mode)) Unload(each);
}

void HelmetModelPreviewFactory::UnLoadPrefab() {
  // Boards under figures are left alone, because their figures may still be on show.
  for (auto& [key, each] : *screenModels)
    if (key.second != Mode::Mounted) Unload(each);
}

}  // namespace play
