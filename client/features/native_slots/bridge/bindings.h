#pragma once

namespace qs {
class Container;
}

namespace qs::native_slots {

// Binds ITolvarPlatformFactory, ITolvarViewFactory, and slots::tolvar::ITolvarEvents for the debug commands.
void BindTolvarBridge(Container& container);

}  // namespace qs::native_slots
