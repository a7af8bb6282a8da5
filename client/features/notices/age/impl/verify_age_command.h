#pragma once

#include <optional>
#include <string>

#include "api/age_assurance/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/exception.h"
#include "client/features/notices/age/platform/age_gate.h"
#include "client/features/notices/age/platform/uni_auth_view.h"

namespace qs::api::age_assurance {
class IAgeAssuranceApi;
}

namespace qs::app {
class IBackgroundRestartManager;
class IFeatureFlagsModel;
}  // namespace qs::app

namespace qs::device {
class IOrientationManager;
}

namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::notices {

class AgeAssuranceAnalytics;

// The store or the vendor's page gave no verdict.
class AgeGateVerificationException : public ExceptionOf<AgeGateVerificationException> {
 public:
  AgeGateVerificationException(notices::AgeSignalStatus status, AgeSignalErrorCode error);
  const notices::AgeSignalStatus AgeSignalStatus;
  const AgeSignalErrorCode Error;
};

// The store's answer that QA has chosen on the console, if any.
struct AgeAssuranceModel final : Object {
  std::optional<AgeGateCustomResponseId> DebugCustomResponseId;
};

// Shows an address that the player must open on another device. Completes when the popup is closed.
class ShowAgeAssuranceQrCodeCommand final : public Object {
 public:
  Task<> Execute(const std::string& url);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Finds out whether the player is an adult: from the device's store or, if that is switched off or fails, on a web page
// of a vendor.
class VerifyAgeCommand final : public Object {
 public:
  static constexpr const char* kStoreVerified = "verified";
  static constexpr const char* kNotVerified = "notVerified";

  // Returns one of the verdicts above from the store, or nothing after the vendor's page, whose verdict the backend
  // gets from the vendor. Fails if the vendor's page did not come to an end or the caller cancels the check.
  Task<std::string> Execute(CancellationToken token = {});

 private:
  Task<bool> VerifyWithStore(AgeGateCustomResponseId customResponse, CancellationToken token);
  Task<> VerifyWithVendor(CancellationToken token);
  Task<> RunVendorFlow(Action endLoading, CancellationToken token);
  Task<std::shared_ptr<api::age_assurance::IGetAgeAssuranceUrlResponse>> GetVendorUrl();
  Task<UniAuthView::Query> OpenVendorPage(std::string url, CancellationToken token);

  Container& _container = Inject<Container>();
  api::age_assurance::IAgeAssuranceApi& _api = Inject<api::age_assurance::IAgeAssuranceApi>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  device::IOrientationManager& _orientation = Inject<device::IOrientationManager>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  AgeAssuranceAnalytics& _analytics = Inject<AgeAssuranceAnalytics>();
  AgeAssuranceModel& _model = Inject<AgeAssuranceModel>();
  ShowAgeAssuranceQrCodeCommand& _showQrCode = Inject<ShowAgeAssuranceQrCodeCommand>();
};

}  // namespace qs::notices
