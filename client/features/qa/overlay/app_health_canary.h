#pragma once

namespace qs::qa {

// The overlay shows live figures over the running game. A development build ships its template.

bool IsAppHealthCanaryShown();
// Returns false if the overlay is shown already, or if this build has no template.
bool ShowAppHealthCanary();
// Returns false if there is no overlay. The profiling services keep running.
bool HideAppHealthCanary();

// Hides the overlay, disposes the profiling tools, and resets the five-minute test.
void DisposeAppHealthCanary();

}  // namespace qs::qa
