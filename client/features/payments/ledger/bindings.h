#pragma once

namespace qs {
class Container;
}

namespace qs::payments {

// Binds ILedgerFactory, and ILedger to the client's one ledger.
void BindLedger(Container& container);

}  // namespace qs::payments
