/*
 * Registers the factory, and has ILedger resolved through that factory, so that the container's
 * ledger lives in the file PaymentsLedger.
 */
#include "client/features/payments/ledger/bindings.h"

#include "client/core/wiring/installer.h"
#include "client/features/payments/ledger/impl/ledger.h"

namespace qs::payments {

void BindLedger(Container& container) {
  BindSingle<ILedgerFactory, LedgerFactory>(container);
  container.BindFactory<ILedger>([](Container& from) { return from.Get<ILedgerFactory>().Create("PaymentsLedger"); });
}

}  // namespace qs::payments
