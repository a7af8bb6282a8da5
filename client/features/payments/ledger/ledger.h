#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/time.h"

namespace qs::payments {

// A purchase whose receipt was or will be sent to the backend. An absent id is not the same as an empty one.
struct LedgerEntry {
  std::optional<std::string> ProductId;
  std::optional<std::string> StoreProductId;
  std::optional<std::string> TransactionId;
  std::optional<std::string> IntentId;
  std::optional<std::string> OfferId;
  std::optional<std::string> CatalogId;
  std::optional<std::string> GameAccountId;  // of the account that has paid; older clients did not note it
  DateTime UpdatedAt;                        // set by the ledger

  std::string ToString() const;
};

// Remembers the purchases that are not settled, in a file. Every change is on disk when the call returns. A change that
// cannot be written is logged and dropped.
class ILedger {
 public:
  virtual ~ILedger() = default;

  // Does nothing if the transaction is recorded already.
  virtual void Create(LedgerEntry entry) = 0;
  // Finds the entry that carries the id, whichever of its ids that is.
  virtual std::optional<LedgerEntry> Read(const std::string& id) = 0;
  // Adds what is present to the matching entry.
  virtual void Update(const LedgerEntry& entry) = 0;
  virtual void Delete(const LedgerEntry& entry) = 0;
  // Drops the entries that have not changed for so long; 7 days by default.
  virtual void SetInactivePurchaseLifespan(TimeSpan lifespan) = 0;
};

class ILedgerFactory {
 public:
  virtual ~ILedgerFactory() = default;

  // The name of a file in the file manager's folder. Throws ArgumentException if it is empty.
  virtual std::shared_ptr<ILedger> Create(const std::string& fileName) = 0;
};

}  // namespace qs::payments
