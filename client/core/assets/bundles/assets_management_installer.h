#pragma once

namespace qs {
class Container;
}

namespace qs::assets {

// Binds the bundle library. The web cache must be bound before a bundle is requested.
void InstallAssetsManagement(Container& container);

}  // namespace qs::assets
