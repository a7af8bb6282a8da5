#pragma once

#include <optional>
#include <string>

#include "base/task.h"

namespace qs::payments {

enum class AdyenEnvironment { Test, Europe, UnitedStates, Australia, India, Apse };

struct AdyenSettings {
  std::string ClientKey;
  bool TokenisationEnabled = false;  // the player's card may be stored
  AdyenEnvironment Environment{};
};

struct AdyenResponse {
  int Code = 0;  // the HTTP status
  std::optional<std::string> Response;
};

// The backend calls of a card payment. What they send and return is card data: never log it.
class IAdyenRestClient {
 public:
  virtual ~IAdyenRestClient() = default;

  virtual Task<AdyenSettings> GetAdyenSettings() = 0;
  virtual Task<AdyenResponse> GetPaymentMethods(std::string currency, int amountInMinorUnits) = 0;
  virtual Task<AdyenResponse> Payments(std::string paymentComponentJson) = 0;
  virtual Task<AdyenResponse> PaymentsDetails(std::string paymentState) = 0;
};

}  // namespace qs::payments
