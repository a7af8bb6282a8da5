#pragma once

#include <string>
#include <string_view>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/exception.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::marketing {

class IAttributionSdk;

class AttributionException : public ExceptionOf<AttributionException> {
  using ExceptionOf::ExceptionOf;
};

// Calls the attribution's SDK. A call that fails is reported to the monitoring, and the client carries on.
class AttributionTracker final : public Object {
 public:
  // Returns false if the device has no attribution. The other calls come after a successful start.
  [[nodiscard]] bool Start(const api::init::IAppsflyerConfiguration& settings);

  void SetUserId(const std::string& userId);
  void SetCurrencyCode(const std::string& currencyCode);
  void SetPushToken(const std::string& token);
  void TrackPayment(const std::string& currency, const std::string& price, int quantity);
  // The SDK's own id. Empty if there is none.
  std::string InstallationId();

 private:
  template <class Call>
  void Try(std::string_view name, Call call);

  IAttributionSdk& _sdk = Inject<IAttributionSdk>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  bool _areEventsReported = false;  // as the backend wishes
};

}  // namespace qs::marketing
