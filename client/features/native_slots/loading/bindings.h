#pragma once

namespace qs {
class Container;
}

namespace qs::native_slots {

// Binds slots::ITolvarLoaderFactory and ITolvarLibrariesPrewarmOperationFactory. The caller must also bind
// ITolvarPlatformFactory, ITolvarPlayerFactory and ITolvarApi.
void BindTolvarLoading(Container& container);

}  // namespace qs::native_slots
