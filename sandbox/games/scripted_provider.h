#pragma once

namespace qs {
class Container;
}

namespace qs::sandbox {

// Adds the provider of the sandbox's games to a client that has started. It takes the place of Dovrel, for which the
// client has no loader of its own.
void AddScriptedProvider(Container& client);

}  // namespace qs::sandbox
