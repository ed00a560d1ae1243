#include <nlohmann/json.hpp>

#include "bench/allocations.h"
#include "engine/content/assets.h"
#include "engine/content/records.h"
#include "engine/content/scenes.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

class Part : public Component {
 public:
  COMPONENT(Part, text, number, size, next)
  std::string text;
  int number = 0;
  glm::vec3 size{1};
  OptionalRef<Object> next;
};
DEFINE(Part)

constexpr int templateSize = 200, sceneSize = 5000;

std::string OneObject(int number, const std::string& inside = {}) {
  return "\"object" + std::to_string(number) + "\": {\"position\": [" + std::to_string(number) +
         ", 2, 0.5], \"Part\": {\"text\": \"name\", \"number\": " + std::to_string(number) +
         ", \"size\": [1, 2, 3], \"next\": \".\"}" + inside + "}";
}

std::string Children(int from, int count) {
  std::string text;
  for (int i = 0; i < count; ++i) text += (i ? ", " : "") + OneObject(from + i);
  return text;
}

/// Ten objects at the top, with a tenth of the others below each of them.
std::string Tree(int count) {
  std::string text;
  for (int i = 0; i < 10; ++i)
    text += (i ? ", " : "") + OneObject(i, ", \"children\": {" + Children(100, count / 10 - 1) + "}");
  return text;
}

void MakeInCode(Object* parent, int number) {
  Object& object = MakeObject("object" + std::to_string(number), parent);
  object.SetLocalPosition({number, 2, 0.5});
  object.Add<Part>([&](Part& part) {
    part.text = "name";
    part.number = number;
    part.size = {1, 2, 3};
    part.next = object;
  });
}

void ContentTemplateMadeInCode(benchmark::State& state) {
  const TestContent content;
  const AllocationCounter count(state);
  for (auto _ : state) {
    Object& top = MakeObject("top");
    for (int i = 0; i < 10; ++i) {
      MakeInCode(&top, i);
      for (int k = 1; k < templateSize / 10; ++k) MakeInCode(top.children().back(), 100 + k);
    }
    state.PauseTiming();
    Destroy(&top);
    frame->Run(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(ContentTemplateMadeInCode)->Unit(benchmark::kMicrosecond);

void ContentTemplateCopied(benchmark::State& state) {
  TestContent content;
  content.Write("T.json", "{\"children\": {" + Tree(templateSize) + "}}");
  const Asset<Template> prefab = Load<Template>("T");
  const AllocationCounter count(state);
  for (auto _ : state) {
    Object& top = Copy(*prefab->root);
    state.PauseTiming();
    Destroy(&top);
    frame->Run(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(ContentTemplateCopied)->Unit(benchmark::kMicrosecond);

void ContentSceneParsedOnly(benchmark::State& state) {
  const std::string text = "{\"objects\": {" + Tree(sceneSize) + "}}";
  for (auto _ : state) benchmark::DoNotOptimize(ParseJson(text));
}
BENCHMARK(ContentSceneParsedOnly)->Unit(benchmark::kMillisecond);

void ContentSceneLoaded(benchmark::State& state) {
  TestContent content;
  content.Write("scenes/S.json", "{\"objects\": {" + Tree(sceneSize) + "}}");
  for (auto _ : state) {
    LoadSceneNow("S");
    state.PauseTiming();
    UnloadScene("S");
    frame->Run(0.01);
    UnloadUnusedAssets();
    state.ResumeTiming();
  }
}
BENCHMARK(ContentSceneLoaded)->Unit(benchmark::kMillisecond);

void ContentFrameWithoutLoading(benchmark::State& state) {
  TestContent content;
  content.Write("a.txt", "a");
  Load<TextAsset>("a");
  SceneRequest request("none");
  for (int i = 0; i < 3; ++i) frame->Run(0.01);
  const AllocationCounter count(state);
  for (auto _ : state) frame->begin();
}
BENCHMARK(ContentFrameWithoutLoading);

}  // namespace
}  // namespace play
