#pragma once

namespace qs::sandbox {

struct Options;

// Runs the client, the backend or both, until an option, the player or a signal ends the run. Returns false if an error
// was logged, or if the client did not get as far as an option expects.
bool Play(const Options& options);

}  // namespace qs::sandbox
