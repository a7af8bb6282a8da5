/*
 * Keeps counters and stopwatches by name and timestamps by id, and renders each kind as a table.
 * Counters and stopwatches appear in the order of their map. A timestamp is stored as moment and
 * text only; the gaps are worked out on a copy at each reading, so they fit whatever entries are
 * left.
 */
#include "client/features/qa/profiling/recording_services.h"

#include "base/format.h"

namespace qs::qa {

void CounterService::Add(const std::string& name, std::int32_t amount) {
  std::int32_t& counter = _counters[name];
  // Unsigned sums wrap, where signed overflow would be undefined: INT32_MAX plus 1 gives
  // -2147483648.
  counter = static_cast<std::int32_t>(static_cast<std::uint32_t>(counter) + static_cast<std::uint32_t>(amount));
}

void CounterService::Subtract(const std::string& name, std::int32_t amount) {
  // Negating unsigned also works for INT32_MIN, whose positive counterpart does not fit.
  Add(name, static_cast<std::int32_t>(0 - static_cast<std::uint32_t>(amount)));
}

std::string CounterService::ToText() const {
  std::string text = "Counter\tValue\n";
  for (const auto& [name, value] : _counters) text += Format("{0}\t{1}\n", name, value);
  return text;
}

std::int64_t StopwatchService::StopwatchWithStartingTime::ElapsedMilliseconds() const {
  // Each part loses its fraction before the sum, so 1.6 ms and 1.6 ms give 2.
  return Elapsed().Ticks() / TimeSpan::kTicksPerMillisecond + StartingTime.Ticks() / TimeSpan::kTicksPerMillisecond;
}

void StopwatchService::Start(const std::string& name, double startingSeconds) {
  if (!_stopwatches.contains(name)) _stopwatches[name].StartingTime = TimeSpan::FromSeconds(startingSeconds);
  _stopwatches[name].Start();
}

void StopwatchService::Pause(const std::string& name) {
  // The check keeps an unknown name from being created by the lookup.
  if (_stopwatches.contains(name)) _stopwatches[name].Stop();
}

std::string StopwatchService::ToText() const {
  std::string text = "Stopwatch Name\tTotal Time\tIsRunning\n";
  for (const auto& [name, stopwatch] : _stopwatches) {
    text += Format("{0}\t{1}\t{2}\n", name, stopwatch.Elapsed().TotalSeconds(),
                   stopwatch.IsRunning() ? "Running" : "Paused");
  }
  return text;
}

void TimestampService::Reset() {
  _moments.clear();
  _lastUsedId = 0;
}

std::map<int, TimestampService::TimestampLog> TimestampService::Timestamps() const {
  std::map<int, TimestampLog> timestamps = _moments;
  std::map<std::string, DateTime> lastOfText;
  const TimestampLog* previous = nullptr;
  for (auto& [id, each] : timestamps) {
    if (previous) each.SinceLastLog = (each.Moment - previous->Moment).TotalSeconds();
    const auto [last, isFirst] = lastOfText.emplace(each.Log, each.Moment);
    // For a repeated text emplace keeps the older moment, which is read here and replaced by this
    // one for the next repeat.
    if (!isFirst) each.SinceLastIdenticalLog = (each.Moment - std::exchange(last->second, each.Moment)).TotalSeconds();
    previous = &each;
  }
  return timestamps;
}

std::string TimestampService::ToText() const {
  std::string text = "Datetime\tTimeSinceLastLog\tTimeSinceLastIdenticalLog\tLog\n";
  for (const auto& [id, each] : Timestamps()) {
    text += Format("{0}\t{1:0.#########}\t{2:0.#########}\t{3}\n", TextOf(each.Moment), each.SinceLastLog,
                   each.SinceLastIdenticalLog, each.Log);
  }
  return text;
}

}  // namespace qs::qa
