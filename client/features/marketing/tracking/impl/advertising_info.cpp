/*
 * Reads the advertising id and the player's consent through Java, first from Google's services and
 * then from the system's settings. A Java exception in the first source leads to the second, and
 * one in the second leads to nullopt.
 */
#include "client/features/marketing/tracking/impl/advertising_info.h"

#include "base/log/log.h"
#include "client/core/device/java_calls.h"

namespace qs::marketing {

using device::AndroidComponentsProvider;
using device::OsUtils;

namespace {

AdvertisingInfo AskGoogle() {
  const auto info = OsUtils::JavaCall<JavaObject>("com.google.android.gms.ads.identifier.AdvertisingIdClient",
                                                  "getAdvertisingIdInfo", AndroidComponentsProvider::CurrentActivity());
  // Java tells whether tracking is limited, the record whether it is enabled, hence the negation.
  return {info.Call<std::string>("getId"), !info.Call<bool>("isLimitAdTrackingEnabled")};
}

// Phones without Google's services keep both in the system's settings.
AdvertisingInfo ReadSystemSettings() {
  const auto resolver = AndroidComponentsProvider::CurrentActivity().Call<JavaObject>("getContentResolver");
  const char* const settings = "android.provider.Settings$Secure";
  // Here 0 means that tracking is not limited. If the setting is missing, getInt throws and the id
  // is given up too.
  return {OsUtils::JavaCall<std::string>(settings, "getString", resolver, "advertising_id"),
          OsUtils::JavaCall<int>(settings, "getInt", resolver, "limit_ad_tracking") == 0};
}

}  // namespace

std::optional<AdvertisingInfo> ReadAdvertisingInfo() {
  try {
    return AskGoogle();
  } catch (const JavaException&) {
  }
  try {
    return ReadSystemSettings();
  } catch (const JavaException& failure) {
    Log::Debug(nullptr, "Fail to request Ad ID from native bridge error:{0}", failure.Message());
    return std::nullopt;
  }
}

}  // namespace qs::marketing
