#include <benchmark/benchmark.h>

#include <functional>
#include <vector>

#include "base/event.h"

namespace qs {
namespace {

constexpr int kListeners = 8;

class Listener : public Object {
 public:
  void Hear(int value) { benchmark::DoNotOptimize(_sum += value); }

 private:
  int _sum = 0;
};

void EventRaise(benchmark::State& state) {
  std::vector<std::shared_ptr<Listener>> listeners;
  Event<int> event;
  for (int i = 0; i < kListeners; ++i) {
    listeners.push_back(Make<Listener>());
    event += {listeners.back().get(), &Listener::Hear};
  }
  for (auto _ : state) event(1);
}
BENCHMARK(EventRaise);

void FunctionVector(benchmark::State& state) {
  std::vector<std::shared_ptr<Listener>> listeners;
  std::vector<std::function<void(int)>> functions;
  for (int i = 0; i < kListeners; ++i) {
    listeners.push_back(Make<Listener>());
    functions.push_back([listener = listeners.back().get()](int value) { listener->Hear(value); });
  }
  for (auto _ : state) {
    for (const auto& each : functions) each(1);
  }
}
BENCHMARK(FunctionVector);

}  // namespace
}  // namespace qs
