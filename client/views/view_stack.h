#pragma once

namespace qs {
class Container;
}

namespace qs::views {

// Binds everything that opens views, on the layers of the main scene. From then on presenters can be bound.
void BindViewStack(Container& container);

}  // namespace qs::views
