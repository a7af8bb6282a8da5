#pragma once

namespace qs::shop {

// The words of the links and addresses that the client and the web store exchange.
struct AppChargeConstants {
  // Keys and values of a deep link.
  static constexpr const char* AppChargeFeatureKey = "appcharge";
  static constexpr const char* TypeKey = "flow";
  static constexpr const char* PublicKey = "public_key";
  static constexpr const char* CallbackKey = "callback";
  static constexpr const char* MobileAuth = "mobile";
  static constexpr const char* DesktopAuth = "desktop";

  // Query parameters of the callback address.
  static constexpr const char* OtpKey = "proofKey";
  static constexpr const char* PrivateKey = "token";

  // The additional information that marks the products of a CRM offer as sold in the web store.
  static constexpr const char* AppChargeCrmAdditionalInfoName = "checkout";
  static constexpr const char* AppChargeCrmAdditionalInfoValue = "appcharge";
};

}  // namespace qs::shop
