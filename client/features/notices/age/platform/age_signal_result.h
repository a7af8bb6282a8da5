#pragma once

#include <optional>
#include <string>

#include "base/exception.h"

namespace qs::notices {

enum class AgeSignalStatus { Verified, Supervised, NotVerified, UserDeclined, GenericError };

enum class AgeSignalErrorCode {
  NoError = 0,
  ApiNotAvailable = -1,
  PlayStoreNotFound = -2,
  NetworkError = -3,
  PlayServicesNotFound = -4,
  CannotBindToService = -5,
  PlayStoreVersionOutdated = -6,
  PlayServicesVersionOutdated = -7,
  ClientTransientError = -8,
  AppNotOwned = -9,
  InternalError = -100,
  DeserializationError = 1,  // the client's own: the store's answer could not be read
};

enum class VerificationMethod {
  None,
  SelfDeclared,
  PaymentChecked,
  GovernmentIdChecked,
  CheckedByOtherMethod,
  GuardianDeclared,
  GuardianPaymentChecked,
  GuardianGovernmentIdChecked,
  GuardianCheckedByOtherMethod,
  AmazonStore,
  GooglePlayStore,
};

// What the device's store knows of the player's age.
struct AgeSignalResult {
  AgeSignalStatus Status = AgeSignalStatus::Verified;  // which the store may leave out
  notices::VerificationMethod VerificationMethod = notices::VerificationMethod::None;
  AgeSignalErrorCode ErrorCode = AgeSignalErrorCode::NoError;
  std::optional<int> AgeLower;
  std::optional<int> AgeUpper;
  bool Retryable = false;
  std::string RawResponse;

  // Throws an exception for a text that is no such result.
  static AgeSignalResult Parse(const std::string& json);
  std::string ToString() const;  // without the raw response
};

// The name of an error, also of one that this client doesn't know.
std::string NameOf(AgeSignalErrorCode code);

// The store's answer could not be read.
class AgeGateException : public ExceptionOf<AgeGateException> {
 public:
  explicit AgeGateException(notices::AgeSignalResult result);
  const notices::AgeSignalResult AgeSignalResult;
};

}  // namespace qs::notices
