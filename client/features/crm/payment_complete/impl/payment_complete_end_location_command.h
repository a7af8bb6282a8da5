/*
 * Reads the stored end location, clears it, and hands it to the CRM navigation command. If none is
 * stored, it does not navigate.
 */
#pragma once

#include "base/container.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"

namespace qs::crm {

class IGameUiCrmCommand;

class PaymentCompleteEndLocationCommand final : public Object, public IPaymentCompleteEndLocationCommand {
 public:
  void Execute() override;

 private:
  IPaymentCompleteLocationModel& _location = Inject<IPaymentCompleteLocationModel>();
  IGameUiCrmCommand& _navigation = Inject<IGameUiCrmCommand>();
};

}  // namespace qs::crm
