#pragma once

#include <functional>

namespace qs {

// Runs the work in a child process and kills it after the given number of stops (system call entries and exits).
// Returns false if the work finished first. The child has no other threads, so the work must not wait for one.
//
// A timed kill would rarely hit the few moments at which the disk changes. Counting up from 0 stops hits them all.
bool IsKilledAfter(int stops, const std::function<void()>& work);

}  // namespace qs
