/*
 * Measures three checksum functions over the same 64 MB, so that their throughput can be compared
 * directly.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <random>
#include <string>

#include "client/core/assets/cache/crc_checker.h"
#include "engine/device/crc32c.h"
#include "engine/device/hashes.h"

namespace qs::assets {
namespace {

// The aim: the cache's CRC-32C is no slower than zlib's CRC-32.
void ChecksumOf64Megabytes(benchmark::State& state, std::uint32_t (*checksum)(std::string_view)) {
  std::string bytes(64'000'000, '\0');
  // The generator starts from its default seed, so every benchmark and every run sees the same
  // bytes.
  std::ranges::generate(bytes, std::minstd_rand());
  for (auto _ : state) benchmark::DoNotOptimize(checksum(bytes));
  // With the byte count the report shows bytes per second beside the time.
  state.SetBytesProcessed(state.iterations() * std::ssize(bytes));
}

// The checker is made anew for each call, a cost that vanishes beside 64 MB.
std::uint32_t WithChecker(std::string_view bytes) { return Make<FastCrc32Checker>()->GetCrc(bytes); }
std::uint32_t WithTables(std::string_view bytes) { return ExtendCrc32cPortably(0, bytes); }

BENCHMARK_CAPTURE(ChecksumOf64Megabytes, Crc32c, WithChecker)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChecksumOf64Megabytes, Crc32cPortable, WithTables)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChecksumOf64Megabytes, ZlibCrc32, Crc32)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace qs::assets
