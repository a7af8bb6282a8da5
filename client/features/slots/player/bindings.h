#pragma once

namespace qs {
class Container;
}

namespace qs::slots {

// Binds what all providers share: IUnifiedPlayer, IUnifiedGameLoader with IGamesPlayApi, IBetRestrictionsService,
// SlotGameLogger, RoundConfirmation, the event bus, both sides of the assets configuration, and ISlotCleanupService.
//
// Before resolving IUnifiedGameLoader, the caller must bind IBetConfigurationFactory and every ISlotCleanupPolicy.
void BindSharedPlayer(Container& container, bool isLoggingEnabled);

}  // namespace qs::slots
