#include "bench/allocations.h"
#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/preview/layout_check.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"

namespace play {
namespace {

Object& ResetScreens() {
  GlobalBase::ResetAll();
  clock = {};
  return MakeScreenRoot();
}

// ---- making

/// A popup of 500 widgets: cards with an icon and two labels.
Object& MakeByHand(Object& parent) {
  Object& popup = MakeObject("popup", &parent);
  popup.Add<Panel>();
  for (int i = 0; i < 125; ++i) {
    Object& card = MakeObject("card", &popup);
    card.SetLocalPosition({i % 5 * 136 - 272, 590 - i / 5 * 48, 0});
    card.Add<Sprite>([](Sprite& sprite) {
      sprite.sprite = "inset";
      sprite.size = {130, 46};
    });
    Object& icon = MakeObject("icon", &card);
    icon.SetLocalPosition({-45, 0, 0});
    icon.Add<Sprite>([](Sprite& sprite) { sprite.sprite = "coin"; });
    for (const float y : {10.0f, -10.0f}) {
      Object& label = MakeObject("label", &card);
      label.SetLocalPosition({20, y, 0});
      label.Add<Label>([&](Label& made) {
        made.text = "500 m";
        made.fontSize = 18;
      });
    }
  }
  return popup;
}

void PopupByHand(benchmark::State& state) {
  Object& root = ResetScreens();
  const AllocationCounter count(state);
  for (auto _ : state) {
    Object& popup = MakeByHand(root);
    state.PauseTiming();
    Destroy(&popup);
    frame->Run(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(PopupByHand)->Name("widgets/making a popup of 500 widgets in C++")->Unit(benchmark::kMicrosecond);

void PopupFromTemplate(benchmark::State& state) {
  Object& root = ResetScreens();
  const std::unique_ptr<Object> made = Object::CopyDetached(MakeByHand(root));
  const AllocationCounter count(state);
  for (auto _ : state) {
    Object& popup = Copy(*made, &root);
    state.PauseTiming();
    Destroy(&popup);
    frame->Run(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(PopupFromTemplate)->Name("widgets/making it from a template")->Unit(benchmark::kMicrosecond);

// ---- checking

constexpr const char* layout = "Prefabs/gallerylist";

void MakeLayout(benchmark::State& state) {
  Object& root = ResetScreens();
  const Asset<Template> source = Load<Template>(layout);
  for (auto _ : state) {
    Object& made = Copy(*source->root, &root);
    for (const Label* label : made.GetAllBelow<Label>()) benchmark::DoNotOptimize(label->shrunkTo());
    state.PauseTiming();
    Destroy(&made);
    frame->Run(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(MakeLayout)->Name("widgets/making the gallery's list with its texts")->Unit(benchmark::kMicrosecond);

void CheckIt(benchmark::State& state) {
  Object& root = ResetScreens();
  constexpr int times = 3 * static_cast<int>(std::size(allLanguages));
  CheckLayout(layout, root);
  for (auto _ : state) {
    CheckLayout(layout, root);
    state.PauseTiming();
    frame->Run(0.01);
    state.ResumeTiming();
  }
  state.counters["each language and shape"] =
      benchmark::Counter(times, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(CheckIt)->Name("widgets/checking it in 12 languages on 3 screens")->Unit(benchmark::kMicrosecond);

// ---- frames

void Glide(benchmark::State& state) {
  Object& root = ResetScreens();
  ScrollView& view = *Copy(*Load<Template>(layout)->root, &root).GetBelow<ScrollView>();
  frame->Run(1.0 / 60);
  const auto step = [&] {
    if (std::abs(view.momentum.y) < 5) view.momentum.y = view.object().localPosition().y > 5000 ? -200.0f : 200.0f;
    frame->Run(1.0 / 60);
  };
  for (int i = 0; i < 600; ++i) step();
  const AllocationCounter count(state);
  for (auto _ : state) step();
}
BENCHMARK(Glide)->Name("widgets/a frame of the gallery's list while it glides")->Unit(benchmark::kMicrosecond);

void Tweens(benchmark::State& state) {
  Object& root = ResetScreens();
  for (int i = 0; i < 100; ++i)
    MakeObject("star", &root).Add<ScaleTween>([](ScaleTween& tween) {
      tween.to = 2;
      tween.repeat = Repeat::PingPong;
    });
  for (int i = 0; i < 10; ++i) frame->Run(1.0 / 60);
  const AllocationCounter count(state);
  for (auto _ : state) frame->Run(1.0 / 60);
}
BENCHMARK(Tweens)->Name("widgets/a frame with 100 tweens")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace play
