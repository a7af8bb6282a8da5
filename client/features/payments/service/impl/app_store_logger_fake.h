#pragma once

#include "base/object.h"
#include "client/features/payments/kit/app_store_logger.h"

namespace qs::payments {

// Writes the records of purchases to the client's log, without their secrets. It is called a fake because it reports
// them to no payment provider.
class AppStoreLoggerFake final : public Object, public IAppStoreLogger {
 public:
  AppStoreLoggerFake();

  void RecordEvent(const std::string& channel, const std::string& eventName, const Payload& payload) override;
  void RecordPaymentException(const std::string& channel, const std::exception_ptr& exception) override;
};

}  // namespace qs::payments
