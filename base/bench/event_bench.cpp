#include <benchmark/benchmark.h>

#include <functional>
#include <thread>
#include <vector>

#include "base/event.h"

namespace qs {
namespace {

constexpr int kListeners = 8;

// Reference counting is cheaper in a process that never had a second thread. The client has threads, so start one.
const bool kHasThreads = (std::thread([] {}).join(), true);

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

// The minimum cost of keeping each listener alive during its call, which an event does and the plain vector does not.
void FunctionVectorThatHolds(benchmark::State& state) {
  std::vector<std::shared_ptr<Listener>> listeners;
  std::vector<std::function<void(int)>> functions;
  for (int i = 0; i < kListeners; ++i) {
    listeners.push_back(Make<Listener>());
    functions.push_back([weak = std::weak_ptr(listeners.back())](int value) {
      if (const auto listener = weak.lock()) listener->Hear(value);
    });
  }
  for (auto _ : state) {
    for (const auto& each : functions) each(1);
  }
}
BENCHMARK(FunctionVectorThatHolds);

}  // namespace
}  // namespace qs
