#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/time.h"

namespace qs::payments {

// A purchase, from the moment when the player is asked to pay until the backend has credited it. An absent id is not
// the same as an empty one. Without a transaction id, the payment is pending, unless the entry is unreported.
struct LedgerEntry {
  std::optional<std::string> ProductId;
  std::optional<std::string> StoreProductId;
  std::optional<std::string> TransactionId;
  std::optional<std::string> IntentId;
  std::optional<std::string> OfferId;
  std::optional<std::string> CatalogId;
  std::optional<std::string> GameAccountId;  // of the account that has paid; older clients did not note it
  bool IsUnreported = false;                 // the store has told of no payment yet, or that it failed
  bool HasFailed = false;                    // the store has listed its purchases since, without this one
  bool IsCancelled = false;                  // the player himself did not pay
  DateTime UpdatedAt;                        // set by the ledger

  std::string ToString() const;
};

// Remembers the purchases that are not settled, in a file. Every change is on disk when the call returns. If the disk
// is full, the change is only in memory until the next one is written.
class ILedger {
 public:
  virtual ~ILedger() = default;

  // Does nothing if the transaction is recorded already.
  virtual void Create(LedgerEntry entry) = 0;
  // Finds the entry that carries the id, whichever of its ids that is.
  virtual std::optional<LedgerEntry> Read(const std::string& id) = 0;
  // Finds the purchase of which the store tells, and notes its transaction. The report has the id of that transaction,
  // unless the payment is pending without one, the store's product, the present account, and the intent if it is known.
  // A purchase that is not in the ledger gets an entry of its own, if there is an account.
  virtual LedgerEntry Claim(const LedgerEntry& report) = 0;
  // The store has listed its unfinished purchases, which are of these products.
  virtual void NoteListed(const std::vector<std::string>& storeProductIds) = 0;
  // The store says that the player has cancelled the purchase.
  virtual void NoteCancelled(const std::string& intentId) = 0;
  // Finds the entry by its transaction, or by its intent if the store has told of none.
  virtual void Delete(const LedgerEntry& entry) = 0;
  // Drops the entries that have not changed for so long; 7 days by default. Pending payments stay.
  virtual void SetInactivePurchaseLifespan(TimeSpan lifespan) = 0;
};

class ILedgerFactory {
 public:
  virtual ~ILedgerFactory() = default;

  // The name of a file in the file manager's folder. Throws ArgumentException if it is empty.
  virtual std::shared_ptr<ILedger> Create(const std::string& fileName) = 0;
};

}  // namespace qs::payments
