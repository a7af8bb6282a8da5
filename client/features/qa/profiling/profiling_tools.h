#pragma once

#include <memory>

#include "client/features/qa/profiling/measuring_services.h"
#include "client/features/qa/profiling/recording_services.h"

namespace qs {
class Engine;
}

namespace qs::qa {

// All profiling services of the running program. Any code may use them; the first use creates them:
//
//   Engine::Current().Get<ProfilingTools>().Counters.Increment("Spins");
class ProfilingTools final : public Object {
 public:
  explicit ProfilingTools(Engine& engine);

  ProfilingSubject Subject;

  FileOutputService Files;
  const std::shared_ptr<ServerOutputService> Server = Make<ServerOutputService>();

  CounterService Counters;
  StopwatchService Stopwatches;
  TimestampService Timestamps;

  FpsService Fps;
  MemoryService Memory;
  GarbageCollectionService GarbageCollections;
  BatteryService Battery;

  // Forgets the counters, stopwatches, timestamps and unsaved files. Measuring stops, but its figures stay.
  void Dispose();

 private:
  void Sample();
};

}  // namespace qs::qa
