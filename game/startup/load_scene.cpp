#include "game/startup/load_scene.h"

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/draw/render_system.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite_info.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/preference.h"
#include "game/startup/global_init.h"

namespace play {

DEFINE(LoadScene)

namespace {

constexpr const char* sharedScene = "Merge";
constexpr Preference nextTip{"NextLoadingTip"};

}  // namespace

void LoadScene::Enabled() {
  slider->SetValue(0);
  renderSystem->worldHidden = true;
}
void LoadScene::Disabled() { renderSystem->worldHidden = false; }

void LoadScene::Started() {
  if (GlobalInit::Instance()) Start(Load());  // a preview of the layout has nothing to load
  Start(ShowTips());
}

Routine LoadScene::Load() {
  LogInfo(Format("LoadStart:{0}", clock.realTime));
  particle->SetActive(false);
  co_await BeginLoading();

  barMax_ = static_cast<float>(loadings_.size()) * 100;
  co_await MoveBarUntil([](const Loading& loading) { return loading.IsReady(); });
  co_await AskAboutFailures();
  for (std::size_t i = loadings_.size(); i-- > 0;) loadings_[i].request.AllowActivation();
  co_await MoveBarUntil([](const Loading& loading) { return loading.request.done(); });

  if (window->shown()) PreloadSpritePages();  // the workers have nothing else to do while the bar fills
  // The scenes are made, so most files aren't needed again. Releasing them takes long, but nobody notices it here.
  UnloadUnusedAssets();
  while (barValue_ <= barMax_) {
    MoveBar(4 * 60 * clock.realFrameTime);
    co_await NextFrame();
  }
  // The first frame of the world is slow, so the loading picture stays until it is drawn.
  renderSystem->worldHidden = false;
  LogInfo(Format("LoadEnd:{0}", clock.realTime));
  *finished = true;
  co_await NextFrame();
  constexpr float fadeSeconds = 0.2f;
  AlphaTween::Begin(object(), fadeSeconds, 0);
  co_await RealSeconds(fadeSeconds);
  DelayInvoke::delayDo(UnloadUnusedAssets, 0);  // the picture is large, and isn't needed again
  Destroy(&object());
}

/// Begins to load one scene in each frame, so that the first pictures appear without a wait.
Routine LoadScene::BeginLoading() {
  const GlobalInit& settings = *GlobalInit::Instance();
  loadings_.push_back({sharedScene, SceneRequest(sharedScene, true)});
  co_await NextFrame();
  if (settings.debug) {
    loadings_.push_back({settings.cityScenename, SceneRequest(settings.cityScenename)});
    co_return;
  }
  for (const std::string& city : settings.citiesScenename) {
    loadings_.push_back({city, SceneRequest(city, true)});
    co_await NextFrame();
  }
}

bool LoadScene::Loading::IsReady() const { return request.progress() >= 0.9f; }

/// Moves the bar until `isOver` is true for all scenes: fast while there is progress to show, otherwise slowly. So the
/// bar never stands still.
Routine LoadScene::MoveBarUntil(bool (*isOver)(const Loading& loading)) {
  std::vector<Loading> pending = loadings_;
  while (!pending.empty()) {
    float progress = static_cast<float>(loadings_.size() - pending.size());
    for (std::size_t i = pending.size(); i-- > 0;) {
      ++checkCount_;
      progress += pending[i].request.progress();
      if (isOver(pending[i])) pending.erase(pending.begin() + static_cast<std::ptrdiff_t>(i));
    }
    const std::size_t steps = checkCount_ < Truncate(progress * 100) ? std::max(pending.size(), std::size_t{1}) : 1;
    MoveBar(static_cast<float>(steps) * std::max(60 * clock.realFrameTime, 1.0f));  // more in long frames
    co_await RealSeconds(0.03);
  }
}

void LoadScene::MoveBar(float by) {
  barValue_ += by;
  slider->SetValue(barValue_ / barMax_);
  if (slider->value > 0.2f) particle->SetActive(true);
}

// ---- what can't be loaded

Routine LoadScene::AskAboutFailures() {
  for (std::size_t i = 0; i < loadings_.size(); ++i) {
    while (loadings_[i].HasFailed()) {
      LogError(Format("The scene {0} can't be loaded: {1}", loadings_[i].name, loadings_[i].request.error()), this);
      ShowFailure(loadings_[i].name, i > 1);  // the game needs the shared scene and the first city
      co_await Until([this] { return answer_ != Answer::None; });
      failure->SetActive(false);
      if (answer_ == Answer::GoOn) break;
      loadings_[i].request = SceneRequest(loadings_[i].name, true);
      co_await Until([this, i] { return loadings_[i].IsReady(); });
    }
  }
}

void LoadScene::ShowFailure(const std::string& scene, bool canGoOn) {
  const std::string nameKey = "SCENE_" + scene;
  const std::string& text =
      Strings::Get(scene == sharedScene ? LanguageKey::LOADING_FAILED : LanguageKey::SCENE_FAILED);
  failureText->SetText(Format(text, Strings::Exists(nameKey) ? Strings::Get(nameKey) : scene));
  goOnBtn->object().SetActive(canGoOn);
  againBtn->offset.x = canGoOn ? -goOnBtn->offset.x : 0;
  answer_ = Answer::None;
  failure->SetActive(true);
}

// ---- tips

/// Most starts are over before the second tip, so each start begins with the tip after the last one shown.
Routine LoadScene::ShowTips() {
  while (!*finished) {
    const std::size_t tip = static_cast<std::size_t>(std::max(nextTip(), 0)) % tipLabelKeys.size();
    nextTip.Set(static_cast<int>(tip) + 1);
    tipLabel->SetKey(tipLabelKeys[tip]);
    co_await Seconds(delayTime);
  }
}

}  // namespace play
