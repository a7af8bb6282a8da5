#pragma once

namespace qs::sandbox {

struct Options;

// Runs the client, the backend or both in real time, until an option, the player or a signal ends the run. Returns
// false if an error was logged, or if the lobby was expected and did not open.
bool Play(const Options& options);

}  // namespace qs::sandbox
