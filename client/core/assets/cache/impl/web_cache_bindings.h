#pragma once

namespace qs {
class Container;
}

namespace qs::assets {

// Binds the layout, the disk usage provider and both loaders. The connection factory must be bound already.
void BindWebCache(Container& container);

}  // namespace qs::assets
