#pragma once

namespace qs {
class Container;
}

namespace qs::monitoring {

// Binds INewRelicService. Call this before starting the service.
void BindNewRelicService(Container& container);

}  // namespace qs::monitoring
