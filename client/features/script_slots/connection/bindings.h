#pragma once

namespace qs {
class Container;
}

namespace qs::script_slots {

// Binds IPellacorAnalyticsService, and IPellacorKeyboardProvider, of which every player gets its own.
void BindPellacorConnection(Container& container);

}  // namespace qs::script_slots
