/*
 * Attribution SDK for tests that turns calls into lines of text, so a test can compare their order
 * and content in one list. Two switches make it refuse the start or throw.
 */
#pragma once

#include <string>
#include <vector>

#include "base/exception.h"
#include "base/object.h"
#include "client/features/marketing/tracking/attribution_sdk.h"

namespace qs::marketing {

// Records the calls. A test raises the events.
class RecordingAttributionSdk final : public Object, public IAttributionSdk {
 public:
  std::vector<std::string> Calls;  // "user 7", "af_purchase af_currency=USD af_revenue=4.99 af_quantity=1"
  // Only the result of Start, which is recorded either way.
  bool IsSupported = true;
  bool IsBroken = false;  // every call but the start throws
  std::string Id = "installation";

  // Goes past Record, so the start works even while IsBroken is set.
  bool Start(const Options& options) override {
    Calls.push_back("start " + options.AppId);
    return IsSupported;
  }
  void SetCustomerUserId(const std::string& userId) override { Record("user " + userId); }
  void SetCurrencyCode(const std::string& currencyCode) override { Record("currency " + currencyCode); }
  // Can throw like the others but leaves no line in Calls.
  std::string InstallationId() override {
    if (IsBroken) throw Exception("broken");
    return Id;
  }
  void SendEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) override {
    std::string text = name;
    for (const auto& [key, value] : values) text += " " + key + "=" + value;
    Record(text);
  }
  void SetUninstallToken(const std::string& token) override { Record("token " + token); }

 private:
  void Record(const std::string& call) {
    // Throws before the line is added, so a failed call is not recorded.
    if (IsBroken) throw Exception("broken");
    Calls.push_back(call);
  }
};

}  // namespace qs::marketing
