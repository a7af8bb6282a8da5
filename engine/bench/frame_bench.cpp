/*
 * Times an engine step with 5000 updating components, and beside it the bare virtual calls on an
 * equal set. The difference is what the engine itself adds to a frame. Both benchmarks use Fill,
 * so they start from the same state.
 */
#include <benchmark/benchmark.h>

#include <vector>

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

constexpr int kComponents = 5000;

class Spinner : public Component {
 public:
  // Without DoNotOptimize the compiler could drop the sum, which nothing reads.
  void OnUpdate(float seconds) override { benchmark::DoNotOptimize(_angle += seconds); }

 private:
  float _angle = 0;
};

void Fill(Engine& engine, std::vector<Component*>& components) {
  for (int i = 0; i < kComponents; ++i) components.push_back(&engine.GetScene().Create("spinner").Add<Spinner>());
  // Steps once before timing starts, which keeps the first frame's one-off work out of the
  // results.
  engine.Step(0.01f);
}

void Frame(benchmark::State& state) {
  const auto engine = Make<Engine>();
  std::vector<Component*> components;
  Fill(*engine, components);
  for (auto _ : state) engine->Step(0.01f);
}
BENCHMARK(Frame);

void BareCalls(benchmark::State& state) {
  const auto engine = Make<Engine>();
  std::vector<Component*> components;
  Fill(*engine, components);
  for (auto _ : state) {
    for (Component* each : components) each->OnUpdate(0.01f);
  }
}
BENCHMARK(BareCalls);

}  // namespace
}  // namespace qs
