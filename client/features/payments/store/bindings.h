#pragma once

namespace qs {
class Container;
}

namespace qs::payments {

// Binds IStoreReader and IStoreWriter to one store.
void BindStore(Container& container);

}  // namespace qs::payments
