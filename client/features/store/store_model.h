#pragma once

#include "base/event.h"

namespace qs::store {

// What can be bought, and the purchases under way.
class IStoreModel {
 public:
  virtual ~IStoreModel() = default;

  Event<bool> IsResumptionRequiredChanged;

  // Whether a purchase was left unfinished.
  virtual bool IsResumptionRequired() const = 0;
  // Whether the player was already asked to finish the purchase.
  virtual bool ResumptionAttempted() const = 0;
  virtual void SetResumptionAttempted(bool isAttempted) = 0;
};

}  // namespace qs::store
