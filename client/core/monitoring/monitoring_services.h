#pragma once

namespace qs {
class Container;
}

namespace qs::monitoring {

// Binds INewRelicService, unless somebody did already. Whoever starts it calls this first.
void BindNewRelicService(Container& container);

}  // namespace qs::monitoring
