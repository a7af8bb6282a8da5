/*
 * Turns the store's JSON answer into an AgeSignalResult and writes results and errors as text for
 * logs and exceptions. Parse goes through the members once; those it doesn't know are skipped and
 * absent ones keep their defaults. Enum members may be given as a number or a name: numbers are
 * taken unchecked, while an unknown name throws.
 */
#include "client/features/notices/age/platform/age_signal_result.h"

#include <utility>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/json.h"
#include "base/text.h"

namespace qs::notices {
namespace {

// Read in both directions, by ErrorOf and NameOf. The codes have a gap from -9 to -100, so a count
// like that of ValueOf cannot find their names, and a new code needs a row here.
constexpr std::pair<AgeSignalErrorCode, const char*> kErrorNames[] = {
    {AgeSignalErrorCode::NoError, "NoError"},
    {AgeSignalErrorCode::ApiNotAvailable, "ApiNotAvailable"},
    {AgeSignalErrorCode::PlayStoreNotFound, "PlayStoreNotFound"},
    {AgeSignalErrorCode::NetworkError, "NetworkError"},
    {AgeSignalErrorCode::PlayServicesNotFound, "PlayServicesNotFound"},
    {AgeSignalErrorCode::CannotBindToService, "CannotBindToService"},
    {AgeSignalErrorCode::PlayStoreVersionOutdated, "PlayStoreVersionOutdated"},
    {AgeSignalErrorCode::PlayServicesVersionOutdated, "PlayServicesVersionOutdated"},
    {AgeSignalErrorCode::ClientTransientError, "ClientTransientError"},
    {AgeSignalErrorCode::AppNotOwned, "AppNotOwned"},
    {AgeSignalErrorCode::InternalError, "InternalError"},
    {AgeSignalErrorCode::DeserializationError, "DeserializationError"},
};

// The store gives a number or a name. It may know numbers that this client doesn't.
AgeSignalErrorCode ErrorOf(const Json& value) {
  // A number such as -42 is kept as it is, and NameOf later prints it as "-42".
  if (!value.IsText()) return static_cast<AgeSignalErrorCode>(value.As<int>());
  for (const auto& [code, name] : kErrorNames) {
    if (EqualsIgnoreCase(name, value.As<std::string>())) return code;
  }
  throw FormatException("There is no error " + value.As<std::string>());
}

// Tries the names from 0 up to last, so the enum must have no gaps and Parse must pass its final
// value. For AgeSignalStatus "supervised" matches number 1. A number such as 77 is cast without a
// check.
template <class E>
E ValueOf(const Json& value, E last) {
  if (!value.IsText()) return static_cast<E>(value.As<int>());
  for (int number = 0; number <= static_cast<int>(last); ++number) {
    const E each = static_cast<E>(number);
    if (EqualsIgnoreCase(EnumName(each), value.As<std::string>())) return each;
  }
  throw FormatException(value.ToString() + " is no value of this member");
}

std::optional<int> AgeOf(const Json& value) {
  return value.IsNull() ? std::nullopt : std::optional<int>(value.As<int>());
}

}  // namespace

AgeSignalResult AgeSignalResult::Parse(const std::string& json) {
  AgeSignalResult result;
  const Json members = Json::Parse(json);
  if (!members.IsObject()) throw FormatException("The store's answer is no object");
  for (const auto& [name, value] : members.Members()) {
    const auto is = [&name](std::string_view member) { return EqualsIgnoreCase(name, member); };
    // Without this member Status stays Verified, and VerifyAgeCommand then goes by AgeLower alone.
    if (is("Status")) result.Status = ValueOf(value, AgeSignalStatus::GenericError);
    if (is("VerificationMethod")) {
      result.VerificationMethod = ValueOf(value, notices::VerificationMethod::GooglePlayStore);
    }
    if (is("ErrorCode")) result.ErrorCode = ErrorOf(value);
    if (is("AgeLower")) result.AgeLower = AgeOf(value);
    if (is("AgeUpper")) result.AgeUpper = AgeOf(value);
    if (is("Retryable")) result.Retryable = value.As<bool>();
    if (is("RawResponse")) result.RawResponse = value.Or("");
  }
  return result;
}

std::string AgeSignalResult::ToString() const {
  // An absent age is printed as -1. The doubled braces are the format's escape for single ones.
  return Format(
      "class AgeSignalResult {{\n  Status: {0}\n  VerificationMethod: {1}\n  ErrorCode: {2}\n  AgeLower: {3}\n"
      "  AgeUpper: {4}\n  Retryable: {5}\n}}\n",
      EnumName(Status), EnumName(VerificationMethod), NameOf(ErrorCode), AgeLower.value_or(-1), AgeUpper.value_or(-1),
      Retryable);
}

std::string NameOf(AgeSignalErrorCode code) {
  for (const auto& [each, name] : kErrorNames) {
    if (each == code) return name;
  }
  return std::to_string(static_cast<int>(code));
}

AgeGateException::AgeGateException(notices::AgeSignalResult result)
    : ExceptionOf(
          Format("AgeGateException: ErrorCode: {0}, Message: {1}", NameOf(result.ErrorCode), EnumName(result.Status))),
      AgeSignalResult(std::move(result)) {}

}  // namespace qs::notices
