#include <benchmark/benchmark.h>

#include <boost/json.hpp>
#include <fstream>
#include <sstream>

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "api/runtime/writer.h"
#include "base/json.h"

// Compares reading a 1 MB init response into records with only parsing the same text into a JSON tree. Run from the
// repository's root.
namespace qs::api {
namespace {

// The test response, with its lists repeated until it has the size of a real one.
const std::string& Answer() {
  static const std::string answer = [] {
    std::ifstream file("api/test/init_answer.json");
    std::ostringstream text;
    text << file.rdbuf();
    JsonObject members = Json::Parse(text.str()).Members();
    const std::size_t size = Json(members).ToString().size();
    for (auto member = members.begin(); member != members.end(); ++member) {
      const JsonArray& items = member.value().Items();
      JsonArray repeated;
      for (std::size_t i = 0; i < 1'300'000 / size + 1; ++i)
        repeated.insert(repeated.end(), items.begin(), items.end());
      if (!items.empty()) member.value() = std::move(repeated);
    }
    return Json(std::move(members)).ToString();
  }();
  return answer;
}

void ReadIntoRecords(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Read<init::InitData>(Answer()));
  state.SetBytesProcessed(state.iterations() * Answer().size());
  state.SetLabel(std::to_string(Answer().size()) + " bytes");
}
BENCHMARK(ReadIntoRecords)->Unit(benchmark::kMicrosecond);

void ParseWithBoost(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(boost::json::parse(Answer()));
  state.SetBytesProcessed(state.iterations() * Answer().size());
}
BENCHMARK(ParseWithBoost)->Unit(benchmark::kMicrosecond);

void ParseIntoJson(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Json::Parse(Answer()));
  state.SetBytesProcessed(state.iterations() * Answer().size());
}
BENCHMARK(ParseIntoJson)->Unit(benchmark::kMicrosecond);

void WriteRecords(benchmark::State& state) {
  const auto data = Read<init::InitData>(Answer());
  for (auto _ : state) benchmark::DoNotOptimize(Write(*data, Defaults::Omit));
  state.SetBytesProcessed(state.iterations() * Answer().size());
}
BENCHMARK(WriteRecords)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace qs::api
