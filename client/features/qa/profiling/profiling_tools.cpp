/*
 * Ties the services to one file output and one server output, and at each engine update samples
 * the measuring services that are switched on.
 */
#include "client/features/qa/profiling/profiling_tools.h"

#include "engine/engine.h"

namespace qs::qa {

// Members are initialised in declaration order, whatever this list says, so Files, Server and
// Stopwatches must stay declared before the services that get them.
ProfilingTools::ProfilingTools(Engine& engine)
    : Counters({Files, *Server}),
      Stopwatches({Files, *Server}),
      Timestamps({Files, *Server}),
      Fps({Files, *Server}, Subject),
      Memory({Files, *Server}, Subject, Stopwatches),
      GarbageCollections({Files, *Server}, Subject),
      Battery({Files, *Server}, Subject) {
  engine.At(Moment::Update) += {this, &ProfilingTools::Sample};
}

void ProfilingTools::Sample() {
  for (MeasuringService* each :
       std::initializer_list<MeasuringService*>{&Fps, &Memory, &GarbageCollections, &Battery}) {
    if (each->ServiceRunning) each->Sample();
  }
}

void ProfilingTools::Dispose() {
  Counters.ResetCounters();
  Files.Reset();
  Server->Reset();
  Stopwatches.ResetStopwatches();
  Timestamps.Reset();
  Battery.ServiceRunning = Fps.ServiceRunning = GarbageCollections.ServiceRunning = Memory.ServiceRunning = false;
}

}  // namespace qs::qa
