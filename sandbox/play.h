#pragma once

namespace qs::sandbox {

struct Options;

// Runs the client, the backend or both by the clock, until the options, the player or a signal end it. False when the
// log holds an error, or an expected lobby did not open.
bool Play(const Options& options);

}  // namespace qs::sandbox
