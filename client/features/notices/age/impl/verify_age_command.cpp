/*
 * Runs the age check as a chain of coroutines. Execute asks the device's store if the feature flag
 * is on, and a failure there leads on to the vendor's page unless the caller has cancelled. The
 * vendor's path fetches an address from the backend, opens it in portrait or, where the OS is
 * reported as too old, shows it as a QR code, and then turns the screen back to landscape.
 * Failures travel up as exceptions, except that VerifyWithVendor takes the backend's refusal of an
 * already verified player as a normal end.
 */
#include "client/features/notices/age/impl/verify_age_command.h"

#include <utility>

#include "api/age_assurance/client.h"
#include "base/enum_name.h"
#include "base/format.h"
#include "base/scope_guard.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/device/orientation_manager.h"
#include "client/core/network/api_exception.h"
#include "client/features/notices/age/impl/age_assurance_analytics.h"
#include "client/features/notices/age/ui/qr_code_popup.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::notices {
namespace {

using api::age_assurance::IGetAgeAssuranceUrlResponse;
using network::ApiException;

constexpr int kAdultAge = 18;
// A refusal by the backend that counts as a finished check: GetVendorUrl logs it as a success and
// VerifyWithVendor swallows it.
constexpr int kAlreadyVerifiedErrorCode = 803;
// UniAuthView takes a link for the page's answer if it starts with this text, so it must agree
// with the link that ends the vendor's page.
constexpr const char* kCallbackUrl = "quellstar://callbackurl";

void Log(std::string text) { Platform::Get<IEngineLog>().Info(std::move(text)); }

std::string Describe(const ApiException& failure) {
  return Format("ApiException: ErrorCode: {0}, Message: {1}", failure.ErrorCode, failure.Message());
}

// What monitoring gets to know of a vendor's page that did not come to an end.
std::string Describe(const std::exception_ptr& failure) {
  if (const auto* view = As<UniAuthViewException>(failure)) {
    return "UniAuthViewException: Failed to open " + view->Message();
  }
  if (const auto* api = As<ApiException>(failure)) return Describe(*api);
  return TypeNameOf(failure) + ": Message: " + MessageOf(failure);
}

}  // namespace

AgeGateVerificationException::AgeGateVerificationException(notices::AgeSignalStatus status, AgeSignalErrorCode error)
    : ExceptionOf(
          Format("AgeGateVerificationException: ErrorCode: {0}, Message: {1}", NameOf(error), EnumName(status))),
      AgeSignalStatus(status),
      Error(error) {}

Task<> ShowAgeAssuranceQrCodeCommand::Execute(const std::string& url) {
  QrCodeViewPayload payload{.Code = MakeQrCode(url)};
  // Taken before the payload is moved into the view, after which payload.Closed must no longer be
  // read.
  const auto closed = payload.Closed.GetTask();
  _viewManager.OpenView(views::ViewDefinitions::PlayerNoticeAgeAssuranceQrCode,
                        {.Payload = views::Payload(std::move(payload))});
  return closed;
}

Task<std::string> VerifyAgeCommand::Execute(CancellationToken token) {
  const auto store = _featureFlags.GetSetting<app::AgeStoreFeatureSettings>();
  if (store && store->IsEnabled) {
    try {
      const auto customResponse = static_cast<AgeGateCustomResponseId>(store->CustomResponse);
      co_return co_await VerifyWithStore(customResponse, token) ? kStoreVerified : kNotVerified;
    } catch (...) {
      // A cancelled check ends here. After other failures the handler falls through to the vendor
      // below it, since C++ allows no co_await inside a handler.
      token.ThrowIfCancelled();  // otherwise the vendor can still tell
    }
  }
  co_await VerifyWithVendor(token);
  co_return "";
}

// The guards do nothing if the client is destroyed during the check.
Task<bool> VerifyAgeCommand::VerifyWithStore(AgeGateCustomResponseId customResponse, CancellationToken token) {
  _backgroundRestarts.BlockRestartInBackground();
  const ScopeGuard unblock(Action(&_container, [this] { _backgroundRestarts.UnblockRestartInBackground(); }));
  _interactions.BeginLoadingProcess(true);
  const ScopeGuard endLoading(Action(&_container, [this] { _interactions.EndLoadingProcess(); }));
  _analytics.LogPlatformStart();
  try {
    const auto gate = Make<AgeGate>(_model.DebugCustomResponseId.value_or(customResponse));
    const AgeSignalResult result = co_await gate->GetUserAge(token);
    Log("VerifyAgeCommand: StoreVerification result = " + result.ToString());
    // Just these two statuses are an answer. UserDeclined, for instance, is thrown, logged as a
    // failed platform check below and sends Execute on to the vendor.
    if (result.Status != AgeSignalStatus::Verified && result.Status != AgeSignalStatus::Supervised) {
      throw AgeGateVerificationException(result.Status, result.ErrorCode);
    }
    _analytics.LogPlatformEnd(true);
    // Without a lower bound the age counts as 0, so a bare Verified gives notVerified. Verified
    // with 18 gives verified, with 17 notVerified; Supervised gives notVerified even with 20.
    const bool isAdult = result.AgeLower.value_or(0) >= kAdultAge;
    co_return result.Status == AgeSignalStatus::Verified ? isAdult : false;
  } catch (...) {
    const std::string reason = MessageOf(std::current_exception());
    Log("VerifyAgeCommand: StoreAgeVerification failed " + reason);
    _analytics.LogPlatformEnd(false, reason);
    throw;
  }
}

Task<> VerifyAgeCommand::VerifyWithVendor(CancellationToken token) {
  _backgroundRestarts.BlockRestartInBackground();
  const ScopeGuard unblock(Action(&_container, [this] { _backgroundRestarts.UnblockRestartInBackground(); }));
  _interactions.BeginLoadingProcess(true);
  bool isLoading = true;
  // Runs EndLoadingProcess once at most: the QR code path calls this early and the guard calls it
  // again at the end.
  const Action endLoading(&_container, [this, &isLoading] {
    if (std::exchange(isLoading, false)) _interactions.EndLoadingProcess();
  });
  const ScopeGuard endLoadingAtTheEnd(endLoading);

  // Kept for later, because the screen must be turned back before the failure goes on and a
  // handler cannot co_await.
  std::exception_ptr failure;
  try {
    co_await RunVendorFlow(endLoading, token);
  } catch (const ApiException& refusal) {
    if (refusal.ErrorCode != kAlreadyVerifiedErrorCode) failure = std::current_exception();
  } catch (...) {
    failure = std::current_exception();
  }
  // A check is cancelled when the client restarts, which turns the screen too, or quits.
  if (!token.IsCancelled()) co_await _orientation.ChangeOrientation(ScreenOrientation::LandscapeLeft);
  if (failure) std::rethrow_exception(failure);
}

Task<> VerifyAgeCommand::RunVendorFlow(Action endLoading, CancellationToken token) {
  _analytics.LogVendorStart();
  const auto page = co_await GetVendorUrl();
  if (page->OsBelowMinSupported) {
    endLoading();
    co_await _showQrCode.Execute(page->Url);
    _analytics.LogVendorEnd();
    co_return;
  }
  co_await _orientation.ChangeOrientation(ScreenOrientation::Portrait, token);
  const UniAuthView::Query values = co_await OpenVendorPage(page->Url, token);
  const auto result = values.find("result");
  if (result == values.end()) {
    // A link without a result gives no verdict and fails the check. A result other than PASS, such
    // as pass, is a normal end that merely lacks the vendor's end event.
    throw AgeGateVerificationException(AgeSignalStatus::GenericError, AgeSignalErrorCode::NoError);
  }
  Log("VerifyAgeCommand: result = " + result->second);
  if (result->second == "PASS") _analytics.LogVendorEnd();
}

Task<std::shared_ptr<IGetAgeAssuranceUrlResponse>> VerifyAgeCommand::GetVendorUrl() {
  _analytics.LogGetUrlStart();
  try {
    const auto response = co_await _api.GetAgeAssuranceUrl();
    if (!response || response->Url.empty()) throw Exception("The backend sent no address for the age check.");
    _analytics.LogGetUrlEnd(true);
    co_return response;
  } catch (const ApiException& failure) {
    if (failure.ErrorCode == kAlreadyVerifiedErrorCode) {
      // This refusal is logged as a successful view, though no page was opened, and still rethrown
      // so that RunVendorFlow stops.
      _analytics.LogVendorViewEnd(true, "AlreadyVerified", false);
    } else {
      _analytics.LogGetUrlEnd(false, Describe(failure));
    }
    throw;
  } catch (...) {
    _analytics.LogGetUrlEnd(false, MessageOf(std::current_exception()));
    throw;
  }
}

Task<UniAuthView::Query> VerifyAgeCommand::OpenVendorPage(std::string url, CancellationToken token) {
  const auto view = Make<UniAuthView>(kCallbackUrl);
  _analytics.LogVendorViewStart();
  try {
    const UniAuthView::Query values = co_await view->OpenAuthSession(url, token);
    // Success means that the page came back with a link, whatever its query says; RunVendorFlow
    // judges the result.
    _analytics.LogVendorViewEnd(true, "", false);
    co_return values;
  } catch (const OperationCancelledException&) {
    _analytics.LogVendorViewEnd(false, "OperationCanceledException", true);
    throw;
  } catch (...) {
    _analytics.LogVendorViewEnd(false, Describe(std::current_exception()), false);
    throw;
  }
}

}  // namespace qs::notices
