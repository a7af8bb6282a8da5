#pragma once

namespace qs {
class Container;
}

namespace qs::assets {

// Binds the real web cache for a test without the whole client. Its connections use the installed transport, such as
// the backend of a Stage, and make one attempt. On a fake Android device, the free space comes from
// device::AddDiskUtils.
void BindRealWebCache(Container& container);

}  // namespace qs::assets
