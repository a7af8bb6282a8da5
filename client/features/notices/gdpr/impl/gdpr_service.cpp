/*
 * Leads the player through data protection consent. RequestConsent fetches the status, and if
 * consent is required, a popup and then a form in the browser follow. When the player returns to
 * the client, OnPaused fetches the status again, and this repeats until consent is no longer
 * required or the request fails. The pending request is the shared state: answers that belong to a
 * replaced request are ignored. Reviewing the consent later uses the same form, but has a promise
 * of its own.
 */
#include "client/features/notices/gdpr/impl/gdpr_service.h"

#include <utility>

#include "api/gdpr/client.h"
#include "api/gdpr/records.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "base/promise_utils.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/device/engine_application.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/core/device/native_message_box.h"
#include "client/core/network/secret_mask.h"

namespace qs::notices::gdpr {
namespace {

// This backend error means that no consent is required.
constexpr const char* kConsentStatusUrlIsNullString = "Consent Status Url is null";

}  // namespace

GdprService::GdprService() {
  _dataRouter.Subscribe<network::RecordList<api::init::IAbTest>>({this, &GdprService::OnAbTests});
  _lifecycle.ApplicationPaused += {this, &GdprService::OnPaused};
}

void GdprService::OnAbTests(const network::RecordList<api::init::IAbTest>& tests) {
  // Only the variant "disabled" turns the service off; any other result leaves it on, as it is
  // before the tests arrive.
  _isEnabled = app::AbTestExtension::GetAbTestVariantByKey(tests, "gdpr") != "disabled";
  Log::Info(this, "OnServiceEnabled - enabled: {0}", _isEnabled);
}

void GdprService::Reset() {
  _reviewRequest = nullptr;
  _reviewUrl.clear();
  // With the request gone, a status call that is still running finds no match in FollowUp and ends
  // there.
  TakeRequest();
}

std::shared_ptr<IPromise<>> GdprService::RequestConsent(Popup popup) {
  if (!_isEnabled) {
    Log::Info(this, "RequestConsent - Not enabled, returning immediate promise");
    return FulfilledPromise();
  }
  // A caller that joins gets the existing promise, and its own popup is not used. With the
  // redirect off, the old request is replaced instead.
  if (_request && _isRedirected) return _request;

  Log::Info(this, "RequestConsent - Checking consent...");
  TakeRequest();
  // Stored before FollowUp starts, because FollowUp compares its request with this field.
  const auto request = _request = Make<Promise<>>();
  _popup = std::move(popup);
  Spawn(FollowUp(request));
  return request;
}

Task<std::shared_ptr<api::gdpr::IGDPRConsentData>> GdprService::GetStatus() {
  auto status = co_await _api.GetStatus();
  // Turns a null status into a failure, so that FollowUp and PublishStatus can dereference the
  // result.
  if (!status) throw InvalidOperationException("The backend told no consent status");
  co_return status;
}

Task<> GdprService::FollowUp(std::shared_ptr<IPromise<>> request) {
  std::shared_ptr<api::gdpr::IGDPRConsentData> answer;
  std::exception_ptr failure;
  try {
    answer = co_await GetStatus();
  } catch (...) {
    // Kept for later, so that the check for a replaced request covers failures as well as answers.
    failure = std::current_exception();
  }
  if (request != _request) co_return;  // a newer request or a restart replaced this one
  if (failure) {
    OnFailure(failure);
  } else {
    OnAnswer(*answer);
  }
}

void GdprService::OnAnswer(const api::gdpr::IGDPRConsentData& answer) {
  // An answer without a form keeps the address from an earlier one. CanReviewConsent depends on it
  // too.
  if (!answer.ConsentFormUrl.empty()) {
    _reviewUrl = (answer.ConsentFormUrl.starts_with("http") ? "" : "http://") + answer.ConsentFormUrl;
  }
  if (answer.ConsentRequired) {
    Log::Info(this, "ConsentRequestSuccessful - Showing Consent Popup");
    return ShowPopup(answer.PopupText);
  }
  if (const auto request = TakeRequest()) request->Dispatch();
  Publish(answer);
}

void GdprService::ShowPopup(const std::string& text) {
  // The first check and a return from the form can both report that consent is required. The flag
  // keeps the second from opening another popup on top of the first.
  if (std::exchange(_isAsking, true)) return;
  Log::Info(this,
            _popup ? "ShowPopup - Showing popup using popup delegate" : "ShowPopup - Using the showMessage delegate");
  const auto shown = _popup ? _popup(text) : _messageBox.ShowMessageBox("", text, "Ok");
  // Finally also covers a popup that fails, which would otherwise leave _isAsking set and block
  // the next question.
  shown->Finally({this, &GdprService::OnPopupEnded});
}

void GdprService::OnPopupEnded() {
  _isAsking = false;
  // With the redirect off, the request stays pending here and no form is opened.
  if (!_isRedirected || !_request) return;
  if (!_reviewUrl.empty()) return OpenUrl(_reviewUrl);
  // Without a form the player cannot consent, so waiting would block the start with no message.
  FailRequest(std::make_exception_ptr(InvalidOperationException("Consent is required, but there is no form for it")));
}

void GdprService::OnFailure(const std::exception_ptr& failure) {
  Log::Info(this, "ConsentRequestFailed - ErrorType: {0} - Error: {1}", TypeNameOf(failure), failure);
  if (MessageOf(failure) != kConsentStatusUrlIsNullString) return FailRequest(failure);
  if (_request) _request->Dispatch();
}

void GdprService::FailRequest(const std::exception_ptr& failure) {
  if (const auto request = TakeRequest()) request->ReportFail(failure);
}

// Call before completing the request, because one of its listeners may start the next request.
std::shared_ptr<IPromise<>> GdprService::TakeRequest() {
  _popup = nullptr;
  _isAsking = false;
  _isFormOpen = false;
  return std::exchange(_request, nullptr);
}

void GdprService::Publish(const api::gdpr::IGDPRConsentData& answer) {
  // No value counts as given: an unset optional consent publishes true, and only an explicit false
  // publishes false.
  const bool isConsentGiven = answer.OptionalConsent.value_or(true);
  Log::Info(this,
            "ConsentStatusRequestSuccessful - Consent has been responded by user - shouldAsk: {0}, optionalConsent: "
            "{1}",
            answer.ConsentRequired, answer.OptionalConsent);
  Log::Info(this, "ConsentStatusRequestSuccessful - response: {0}", isConsentGiven);
  ConsentUpdated(isConsentGiven);
}

void GdprService::OpenUrl(const std::string& url) {
  Log::Info(this, "OpenUrl - url: " + network::AddressForLog(url));
  // Set before the browser opens, because opening it can pause the client, and the return counts
  // only if this flag is set.
  _isFormOpen = true;
  _application.OpenUrl(url);
}

void GdprService::OnPaused(bool isPaused) {
  // Only a return to the client matters, and only after a form was opened.
  if (isPaused || !_isFormOpen) return;
  if (_request) {
    // The same request is checked again: it completes if consent is no longer required, and
    // otherwise the popup appears once more.
    Spawn(FollowUp(_request));
  } else {
    CheckConsent();
  }
  // Means only that the player is back. The status call started above may still be running.
  if (const auto review = std::exchange(_reviewRequest, nullptr)) review->Dispatch();
}

std::shared_ptr<IPromise<>> GdprService::ReviewConsent() {
  // The address comes only from answers to RequestConsent, as CheckConsent does not store it.
  if (!CanReviewConsent()) {
    Log::Info(this, "ReviewConsent - Review of consent not possible");
    return FulfilledPromise();
  }
  const auto review = _reviewRequest = Make<Promise<>>();
  OpenUrl(_reviewUrl);
  return review;
}

// No one waits for the outcome, so a failed status call does not reach the caller.
void GdprService::CheckConsent() { PublishStatus().Ignore(); }

Task<> GdprService::PublishStatus() { Publish(*co_await GetStatus()); }

void GdprService::ToggleRedirectToReviewUrl(bool isEnabled) {
  Log::Info(this, "ToggleRedirectToReviewUrl - enabled: {0}", isEnabled);
  // OnPopupEnded reads this, so a change affects an open popup only if it is made before the popup
  // is confirmed.
  _isRedirected = isEnabled;
}

}  // namespace qs::notices::gdpr
