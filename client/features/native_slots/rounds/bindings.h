#pragma once

namespace qs {
class Container;
}

namespace qs::native_slots {

// Binds ITolvarApi, ITolvarSpinServiceFactory and ITolvarPlayerFactory.
void BindTolvarRounds(Container& container);

}  // namespace qs::native_slots
