/*
 * Registers one Store under its reading, writing and resetting interfaces in the given container.
 */
#include "client/features/payments/store/bindings.h"

#include "base/container.h"
#include "client/features/payments/store/impl/store.h"

namespace qs::payments {

void BindStore(Container& container) { container.Bind<Store>().As<IStoreReader, IStoreWriter, IResettable>(); }

}  // namespace qs::payments
