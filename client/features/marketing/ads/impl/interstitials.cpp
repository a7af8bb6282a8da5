/*
 * Shows one interstitial ad at a time and reports the outcome through a promise. Show either
 * displays an ad that is ready or starts a load, and OnReady then displays it for the waiting
 * request. The SDK's events settle the request: a shown or closed ad fulfils it, and a failure
 * rejects it. Two pieces of state carry this: the current request, with its IsShown flag, and the
 * flag for a running load.
 */
#include "client/features/marketing/ads/impl/interstitials.h"

#include <utility>

#include "base/log/log.h"
#include "base/promise_utils.h"

namespace qs::marketing {
namespace {

std::string DescriptionOf(const IIronSource::Error& error) { return error ? error->Description : "unknown"; }

}  // namespace

Interstitials::Interstitials(IIronSource& sdk) : _sdk(sdk) {
  _sdk.OnInterstitialAdReadyEvent += {this, [this](const auto&) { OnReady(); }};
  _sdk.OnInterstitialAdLoadFailedEvent += {this, &Interstitials::OnLoadFailed};
  _sdk.OnInterstitialAdShowFailedEvent += {this, [this](const auto& error, const auto&) { OnShowFailed(error); }};
  // Both come for an ad that was shown, in either order.
  _sdk.OnInterstitialAdShowSucceededEvent += {this, [this](const auto&) { OnShown(); }};
  _sdk.OnInterstitialAdClosedEvent += {this, [this](const auto&) { OnShown(); }};
}

void Interstitials::Load() {
  // Sets the flag and reads its old value in one step, so a second call during a load does
  // nothing. OnReady and OnLoadFailed clear it.
  if (std::exchange(_isLoading, true)) return;
  Log::Debug(this, "LoadInterstitial...");
  _sdk.LoadInterstitial();
}

std::shared_ptr<IPromise<>> Interstitials::Show(const std::string& placement) {
  Log::Debug(this, "ShowInterstitial, placement = {0}", placement);
  if (_request) {
    Log::Info(this, "A show interstitial ads request is currently in-flight");
    // The second caller shares the first one's promise, and its own placement is ignored.
    return _request->Result;
  }
  if (!placement.empty() && _sdk.IsInterstitialPlacementCapped(placement)) {
    return FailedPromise(std::make_exception_ptr(AdsProviderException(
        AdsErrorType::PlacementCapReached, "Interstitial is unavailable due to placement cap reached", placement)));
  }
  const auto request = std::make_shared<Request>(placement);
  // Stored before the SDK is asked, since ShowLoaded reads it. The local copy keeps the promise
  // for the return even if an event clears the member meanwhile.
  _request = request;
  _sdk.IsInterstitialReady() ? ShowLoaded() : Load();
  return request->Result;
}

// Needs a current request. IsShown is set before the SDK call, so an event raised during that call
// already finds it true.
void Interstitials::ShowLoaded() {
  Log::Debug(this, "Showing interstitial ad with placement = {0}", _request->Placement);
  _request->IsShown = true;
  _sdk.ShowInterstitial(_request->Placement);
}

void Interstitials::Fail(AdsErrorType type, const std::string& message) {
  // The member is emptied before the promise is rejected, so a listener that calls Show again
  // starts a new request. Without a request, nothing happens.
  if (const auto request = std::exchange(_request, nullptr)) {
    request->Result->ReportFail(std::make_exception_ptr(AdsProviderException(type, message, request->Placement)));
  }
}

void Interstitials::OnReady() {
  Log::Info(this, "On Interstitial Ad Ready");
  _isLoading = false;
  AvailabilityChanged(true);
  // A request already shown is left alone, as this ad was loaded for the next one.
  if (_request && !_request->IsShown) ShowLoaded();
}

void Interstitials::OnLoadFailed(const IIronSource::Error& error) {
  Log::Info(this, "On Interstitial Ad Load Failed with error: {0}", DescriptionOf(error));
  _isLoading = false;
  AvailabilityChanged(false);
  if (_request && _request->IsShown) return;  // this was the load of the next one
  Fail(AdsErrorType::InterstitialNotAvailable, "Error failed to load with error: " + DescriptionOf(error));
}

void Interstitials::OnShowFailed(const IIronSource::Error& error) {
  Log::Info(this, "On Interstitial Ad Show Failed with error: {0}", DescriptionOf(error));
  Fail(AdsErrorType::InterstitialFailedToShow, "Error failed to load with error: " + DescriptionOf(error));
}

void Interstitials::OnShown() {
  Log::Info(this, "On Interstitial Ad Closed");
  // The first of the two events fulfils the request and clears it. The second finds none, or one
  // still waiting for its ad, and stops here.
  if (!_request || !_request->IsShown) return;
  std::exchange(_request, nullptr)->Result->Dispatch();
  const bool isReady = _sdk.IsInterstitialReady();
  // Fetches the next ad ahead of time, so that a later Show needn't wait for a load.
  if (!isReady) Load();
  AvailabilityChanged(isReady);
}

}  // namespace qs::marketing
