/*
 * Picks the web store's links out of the deep links, checks them and passes them on as
 * AppChargeData through AppChargeLinkReceived. Enable subscribes and then looks for a link that is
 * already there; from then on each DeepLinkReceived event leads to the same TakeLink. Only a link
 * that passed IsValid reaches Notify and is consumed.
 */
#include "client/features/shop/webstore/impl/app_charge_deep_link_validator.h"

#include "base/log/log.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/shop/webstore/app_charge_constants.h"
#include "client/features/shop/webstore/impl/app_charge_analytics_model.h"
#include "client/features/shop/webstore/impl/callback_address.h"

namespace qs::shop {
namespace {

using Keys = AppChargeConstants;

constexpr errors::CataloguedError kRejectedLink{"DEEPLINK_APPCHARGE_OTP_ERROR"};

}  // namespace

void AppChargeDeepLinkValidator::Enable() {
  // Makes a second Enable leave one subscription instead of two.
  Reset();
  _deepLinks.DeepLinkReceived += {this, &AppChargeDeepLinkValidator::TakeLink};
  TakeLink();
}

void AppChargeDeepLinkValidator::Reset() {
  _deepLinks.DeepLinkReceived -= {this, &AppChargeDeepLinkValidator::TakeLink};
}

void AppChargeDeepLinkValidator::TakeLink() {
  const Parameters featured = _deepLinks.GetDeepLink(Keys::AppChargeFeatureKey);
  if (!featured.empty() && IsValid(featured, true)) {
    Notify(featured);
    return _deepLinks.ConsumeFeature(Keys::AppChargeFeatureKey);
  }
  // Reached also when the featured link was rejected. This link may belong to another feature, so
  // only the three keys read here are consumed.
  const Parameters generic = _deepLinks.GetDeepLink();
  if (!generic.empty() && IsValid(generic, false)) {
    Notify(generic);
    _deepLinks.ConsumeKeys({Keys::CallbackKey, Keys::PublicKey, Keys::TypeKey});
  }
}

bool AppChargeDeepLinkValidator::IsValid(const Parameters& link, bool isFeatured) {
  for (const char* each : {Keys::TypeKey, Keys::PublicKey}) {
    if (link.contains(each)) continue;
    if (isFeatured) ReportRejectedLink(std::string("OTP Flow failed due missing key: ") + each);
    return false;
  }
  // With both keys present the link counts as the web store's, so from here on a fault is reported
  // even without the feature.
  const std::string& flow = link.at(Keys::TypeKey);
  if (flow == Keys::DesktopAuth) return true;
  if (flow != Keys::MobileAuth) {
    ReportRejectedLink("DeepLink received without valid type key -> " + flow);
    return false;
  }
  if (HasValidCallback(link)) return true;
  ReportRejectedLink(std::string("OTP Flow failed due invalid or missing key: ") + Keys::CallbackKey);
  _analytics.LogIncorrectCallbackUrl();
  return false;
}

bool AppChargeDeepLinkValidator::HasValidCallback(const Parameters& link) const {
  const auto callback = link.find(Keys::CallbackKey);
  // Only the verdict is kept: the link travels on escaped, and AppChargeService parses it again
  // before it opens anything.
  return callback != link.end() && ParseCallback(callback->second, _configuration.WebStoreCallbackHosts);
}

void AppChargeDeepLinkValidator::Notify(const Parameters& link) const {
  const bool isDesktop = link.at(Keys::TypeKey) == Keys::DesktopAuth;
  // A desktop link may carry a callback that IsValid did not check, so it is dropped. For a mobile
  // link, at cannot throw, because IsValid found the key.
  AppChargeLinkReceived({.PublicKey = link.at(Keys::PublicKey),
                         .CallbackURL = isDesktop ? "" : link.at(Keys::CallbackKey),
                         .IsDesktop = isDesktop});
}

void AppChargeDeepLinkValidator::ReportRejectedLink(const std::string& reason) {
  Log::Warn(this, reason);
  _errors.ReportNewRelicHandledException(kRejectedLink().CloneWithException(std::make_exception_ptr(Exception(reason))),
                                         errors::ErrorSeverity::Silent);
}

}  // namespace qs::shop
