#include <benchmark/benchmark.h>

#include "client/core/utils/bench/allocations.h"
#include "client/features/jackpots/testing/climbing_jackpots.h"

namespace qs::jackpots {
namespace {

// Tiers are not updated in each frame: a tier computes its value when it is read, so a frame's work is to read them
// all. The aim: no allocations, and 1,000 tiers take at most 12 times as long as 100.
void JackpotTiersFrame(benchmark::State& state) {
  const std::int64_t beforeSetUp = Allocations();
  const ClimbingJackpots jackpots(static_cast<int>(state.range(0)));
  if (Allocations() == beforeSetUp) return state.SkipWithError("The allocation counter does not work");

  std::int64_t inFrames = 0;
  for (auto _ : state) {
    const std::int64_t before = Allocations();
    benchmark::DoNotOptimize(jackpots.ReadFrame());
    inFrames += Allocations() - before;
  }
  state.counters["allocations"] = static_cast<double>(inFrames);
  if (inFrames > 0) return state.SkipWithError("A frame allocated memory");
  // A tier that stands still takes a shorter path, which would make the times look better than they are.
  if (!jackpots.IsClimbing()) state.SkipWithError("The tiers are not climbing");
}
BENCHMARK(JackpotTiersFrame)->Arg(100)->Arg(1000);

}  // namespace
}  // namespace qs::jackpots
