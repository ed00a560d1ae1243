#include <nlohmann/json.hpp>
#define TINYGLTF_NO_STB_IMAGE
#define TINYGLTF_NO_STB_IMAGE_WRITE
#define TINYGLTF_NO_EXTERNAL_IMAGE
#define TINYGLTF_NO_INCLUDE_JSON
#define TINYGLTF_NO_FS
#include <tiny_gltf.h>

#include "bench/allocations.h"
#include "bench/engine/draw/wall.h"
#include "bench/measuring.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/draw/culler.h"
#include "engine/draw/graphics.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/model_file.h"
#include "engine/draw/particles.h"
#include "engine/draw/quads.h"
#include "engine/draw/skin_renderer.h"
#include "tests/engine/draw/street.h"

namespace play {
namespace {

void Reset() {
  GlobalBase::ResetAll();
  clock = {};
}

// ---- The software rasteriser

std::size_t drawingAllocations = 0;  // allocations while the last picture was drawn

void Run(benchmark::State& state) {
  Reset();
  OpenDefaultWindow();
  frame->draw.Add([] { drawingAllocations = allocations; });
  Street street;
  street.FillForARun();
  frame->draw.Add([] { drawingAllocations = allocations - drawingAllocations; });
  for (int i = 0; i < 3; ++i) window->Capture();
  while (graphics->shaderPrograms().CompileNext()) {
  }  // in the game, the menu's frames have done this before a run
  for (auto _ : state) window->Capture();
  const Graphics::Stats& stats = graphics->stats;
  state.counters["calls"] = stats.drawCalls;
  state.counters["triangles"] = stats.triangles;
  state.counters["shaderChanges"] = stats.shaderChanges;
  state.counters["KBsent"] = static_cast<double>(stats.bytes) / 1024;
  state.counters["KBmeshes"] = static_cast<double>(graphics->meshes().bytes()) / 1024;
  state.counters["allocations"] = static_cast<double>(drawingAllocations);
}
BENCHMARK(Run)->Name("world/a frame of the run")->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

void Menu(benchmark::State& state) {
  Reset();
  OpenDefaultWindow();
  Street street;
  street.Lay(-620, 60);
  street.LookFrom({0, 13, 37}, {0, 9.6f, 0}, 50);
  std::vector<Renderer*> models;
  for (int i = 0; i < 10; ++i) {
    Object& figure = street.Put("figures/courier", static_cast<float>(i * 8 - 36), 0);
    figure.SetLayerBelow(8);
    for (SkinRenderer* skin : figure.GetAllBelow<SkinRenderer>()) models.push_back(skin);
  }
  Camera& overlay = MakeObject("overlay").Add<Camera>();
  overlay.order = 1;
  overlay.drawOverride = [&] { DrawModels(*street.camera.Get<Camera>(), models); };
  for (auto _ : state) window->Capture();
  state.counters["calls"] = graphics->stats.drawCalls;
}
BENCHMARK(Menu)->Name("world/the menu with ten figures")->Unit(benchmark::kMillisecond);

// ---- Effects

void StartingAnEffect(benchmark::State& state) {
  Reset();
  Particles& sparks = MakeObject("sparks").Add<Particles>([](Particles& made) {
    made.autoPlay = false;
    made.loop = false;
    made.duration = 0.2f;
    made.rate = 500;
  });
  const auto play = [&] {
    sparks.Play();
    while (sparks.IsPlaying()) frame->Run(1.0 / 60);
  };
  play();
  const AllocationCounter count(state);
  for (auto _ : state) play();
}
BENCHMARK(StartingAnEffect)->Name("world/an effect of 100 particles from start to end")->Unit(benchmark::kMicrosecond);

// ---- What is in view

/// Three cities with 30 pieces each, and 333 objects on each piece. A third of one city is laid; all other pieces are
/// parked far below.
struct ManyPieces {
  ManyPieces() {
    const Asset<Mesh> mesh = WallMesh();
    const Asset<Material> material = std::make_shared<Material>();
    camera.Add<Camera>();
    camera.SetPosition({0, 36, -50});
    for (int city = 0; city < 3; ++city) {
      Object& track = MakeObject("track");
      for (int piece = 0; piece < 30; ++piece) {
        Object& top = MakeObject("piece", &track);
        const bool laid = city == 0 && piece < 10;
        top.SetPosition({0, laid ? 0 : -1000, laid ? piece * 90 : 0});
        pieces.push_back(&top);
        for (int thing = 0; thing < 333; ++thing) {
          Object& object = MakeObject("thing", thing % 3 ? top.children().back() : &top);
          object.SetLocalPosition({thing % 9 * 10 - 40, 0, thing / 9 * 2.4f});
          object.SetLocalScale(0.001f);
          object.Add<MeshRenderer>([&](MeshRenderer& renderer) {
            renderer.SetMesh(mesh);
            renderer.materials = {material};
          });
        }
      }
    }
  }
  Object& camera = MakeObject("camera");
  std::vector<Object*> pieces;
};

void Culling(benchmark::State& state) {
  Reset();
  ManyPieces many;
  std::vector<const Renderer*> visible;
  culler->Update();
  culler->Collect(Frustum(*many.camera.Get<Camera>()), visible);
  for (auto _ : state) {
    visible.clear();
    many.camera.SetPosition({0, 36, many.camera.position().z == -50 ? -49 : -50});
    culler->Update();
    culler->Collect(Frustum(*many.camera.Get<Camera>()), visible);
  }
  state.counters["visible"] = static_cast<double>(visible.size());
}
BENCHMARK(Culling)->Name("world/choosing what is in view among 30000 renderers")->Unit(benchmark::kMicrosecond);

void PlainLoop(benchmark::State& state) {
  Reset();
  ManyPieces many;
  std::vector<Bounds> bounds;
  for (int i = 0; i < 5000; ++i)
    bounds.push_back(many.pieces[i / 500]->children()[i % 100]->Get<MeshRenderer>()->Bounds());
  for (auto _ : state) {
    const Frustum frustum(*many.camera.Get<Camera>());
    int visible = 0;
    for (const Bounds& each : bounds) visible += frustum.Sees(each);
    benchmark::DoNotOptimize(visible);
  }
}
BENCHMARK(PlainLoop)->Name("world/a plain loop over the bounds of 5000 things")->Unit(benchmark::kMicrosecond);

void MovingAPiece(benchmark::State& state) {
  Reset();
  ManyPieces many;
  culler->Update();
  for (auto _ : state) {
    many.pieces[40]->SetPosition({0, many.pieces[40]->position().y - 1, 0});
    culler->Update();
  }
}
BENCHMARK(MovingAPiece)->Name("world/moving a parked piece with 333 things")->Unit(benchmark::kMicrosecond);

// ---- Loading

void ReadingModels(benchmark::State& state) {
  Reset();
  std::vector<AssetSource> sources;
  for (const std::string& file : AllContent())
    if (file.starts_with("models/start/") && file.ends_with(".glb")) sources.push_back({file, "", ReadContent(file)});
  for (auto _ : state)
    for (const AssetSource& source : sources)
      if (state.range(0)) benchmark::DoNotOptimize(ModelFile(source).shapes.size());
      else {
        tinygltf::Model model;
        std::string error, warning;
        tinygltf::TinyGLTF().LoadBinaryFromMemory(&model, &error, &warning,
                                                  reinterpret_cast<const unsigned char*>(source.bytes.data()),
                                                  static_cast<unsigned>(source.bytes.size()));
      }
}
BENCHMARK(ReadingModels)
    ->Name("world/reading a city's models, with tinygltf alone and whole")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace play
