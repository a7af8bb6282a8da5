#pragma once

namespace qs {
class Container;
}

namespace qs::script_slots {

// Binds slots::IPellacorLoaderFactory.
void BindPellacorLoading(Container& container);

}  // namespace qs::script_slots
