/*
 * Asks a Java class for the install attributes and copies the fields of its object into a map of
 * texts.
 */
#include "client/features/marketing/tracking/install_referrer.h"

#include <cstdint>
#include <optional>

#include "client/core/device/java_calls.h"

namespace qs::marketing {

OrderedMap<std::string, std::string> GetInstallAttributes(const std::string& facebookAppId) {
  const auto known =
      device::OsUtils::JavaCall<JavaObject>("com.orvane.android.MetaInstallReferrer", "getInstallAttributes",
                                            device::AndroidComponentsProvider::CurrentActivity(), facebookAppId);
  OrderedMap<std::string, std::string> attributes;
  if (!known) return attributes;
  attributes["timestamp"] = std::to_string(known.Call<std::int64_t>("getTimestamp"));
  // The referrer may be missing, and then its key is left out, while "timestamp" and "isCT" are
  // set whenever there is an object.
  if (const auto referrer = known.Call<std::optional<std::string>>("getInstallReferrer")) {
    attributes["installReferrer"] = *referrer;
  }
  attributes["isCT"] = std::to_string(known.Call<int>("getClickThrough"));
  return attributes;
}

}  // namespace qs::marketing
