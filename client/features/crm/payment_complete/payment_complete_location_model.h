#pragma once

#include <memory>

#include "api/crm/forward.h"

namespace qs::crm {

// Where the player is taken after a purchase that a CRM has started. The CRM sets it just before the purchase.
class IPaymentCompleteLocationModel {
 public:
  virtual ~IPaymentCompleteLocationModel() = default;

  virtual const std::shared_ptr<api::crm::ICrmTarget>& EndLocation() const = 0;  // may be null
  virtual void SetEndLocation(std::shared_ptr<api::crm::ICrmTarget> location) = 0;
  void ClearEndLocation() { SetEndLocation(nullptr); }
  // Called when any purchase starts. Clears a location that is left from an earlier one.
  virtual void StartPurchase() = 0;
};

// Takes the player there, once.
class IPaymentCompleteEndLocationCommand {
 public:
  virtual ~IPaymentCompleteEndLocationCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::crm
