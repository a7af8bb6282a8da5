/*
 * Keeps the end location for exactly one purchase start. SetEndLocation marks it as new, the first
 * StartPurchase removes the mark and keeps the location, and a second StartPurchase without a new
 * location drops it.
 */
#pragma once

#include <utility>

#include "client/core/wiring/model.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"

namespace qs::crm {

class PaymentCompleteLocationModel final : public Model, public IPaymentCompleteLocationModel {
 public:
  const std::shared_ptr<api::crm::ICrmTarget>& EndLocation() const override { return _endLocation; }
  void SetEndLocation(std::shared_ptr<api::crm::ICrmTarget> location) override {
    _endLocation = std::move(location);
    _isNew = true;
  }
  void StartPurchase() override {
    if (!std::exchange(_isNew, false)) _endLocation = nullptr;
  }
  // A cleared location also counts as new, which is harmless: the next StartPurchase just keeps
  // the null.
  void Reset() override { ClearEndLocation(); }

 private:
  std::shared_ptr<api::crm::ICrmTarget> _endLocation;
  bool _isNew = false;  // no purchase has started since it was set
};

}  // namespace qs::crm
