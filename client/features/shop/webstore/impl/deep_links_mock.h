/*
 * Builds sample deep links as lists of key and value pairs, put together from a few constants. The
 * good links carry the feature, the public key and a flow, plus a callback for the mobile flow.
 * The faulty ones lack or change one of these, and two have nothing to do with the web store.
 */
#pragma once

#include <string>
#include <utility>

#include "client/features/marketing/deep_link_info.h"
#include "client/features/shop/webstore/app_charge_constants.h"

namespace qs::shop {

// Sample links: those that the web store sends, and their faults.
class DeepLinksMock {
 public:
  using Link = marketing::DeepLinkInfo;
  using Keys = AppChargeConstants;

  static Link CreateMobileLink() { return CreateMobileWrongLink(kCallback); }
  static Link CreateMobileWrongLink(std::string callback) {
    return {{kFeature, kPublicKey, {Keys::CallbackKey, std::move(callback)}, kMobile}};
  }
  static Link CreateDesktopLink() { return {{kFeature, kPublicKey, kDesktop}}; }
  // Has both required keys, so the validator gets as far as the flow and refuses its value.
  static Link CreateWrongFlowLink() { return {{kFeature, kPublicKey, {Keys::TypeKey, "unknown"}}}; }
  static Link CreateNoUrlMobileLink() { return {{kFeature, kPublicKey, kMobile}}; }
  // Carries the feature and a flow but no public key, which IsValid reports as missing.
  static Link CreateNoFeatureKeyAppChargerLink() { return {{kFeature, kDesktop}}; }
  static Link CreateNoFlowAppChargerLink() { return {{kFeature, kPublicKey}}; }
  static Link CreateMobileFeaturelessLink() { return {{kPublicKey, {Keys::CallbackKey, kCallback}, kMobile}}; }
  static Link CreateDesktopFeatureLessLink() { return {{kPublicKey, kDesktop}}; }
  static Link CreateFeaturelessLink() { return {{{"Key1", "value1"}, {"Key2", "value2"}}}; }
  // Shares Key2 with CreateFeaturelessLink but gives it another value, value3 instead of value2.
  static Link CreateFeaturelessCollisionLink() { return {{{"Key2", "value3"}, {"Key3", "value4"}}}; }

 private:
  using Pair = std::pair<const char*, const char*>;

  static constexpr const char* kCallback = "https://store.quellstar.example/login";  // on the sandbox's web store
  static constexpr Pair kFeature{"feature", Keys::AppChargeFeatureKey};
  static constexpr Pair kPublicKey{Keys::PublicKey, "1234"};
  static constexpr Pair kMobile{Keys::TypeKey, Keys::MobileAuth};
  static constexpr Pair kDesktop{Keys::TypeKey, Keys::DesktopAuth};
};

}  // namespace qs::shop
