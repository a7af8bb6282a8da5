#pragma once

#include "base/container.h"

namespace qs::marketing {

// Binds an IDeepLinkRedirectHandler for each screen that a link can open, and one for the games.
void BindDeepLinkTargets(Container& container);

}  // namespace qs::marketing
