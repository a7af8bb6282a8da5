/*
 * Reads the engine's time while one runs, else counts polls: 30 make 0.5 seconds.
 */
#include "engine/testing/net/script_clock.h"

#include "engine/engine.h"

namespace qs {

double ScriptClock::Seconds() const {
  return Engine::IsRunning() ? Engine::Current().Time().SinceStart : static_cast<double>(_polls) / 60;
}

}  // namespace qs
