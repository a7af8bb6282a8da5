#pragma once

#include <string>
#include <vector>

#include "base/object.h"
#include "base/ordered_map.h"
#include "client/features/marketing/tracking/attribution_sdk.h"

namespace qs::sandbox {

// The attribution's SDK on the phone. It learns of every link that opens the client, and tells the client once that has
// started it.
class AttributionSdk final : public Object, public marketing::IAttributionSdk {
 public:
  // The link's query becomes the parameters: "quellstar://open?deep_link_value=shop".
  void OpenLink(const std::string& url);

  // What the client has reported, such as purchases.
  struct Report {
    std::string Name;
    OrderedMap<std::string, std::string> Values;
  };
  std::vector<Report> Reports;
  std::string UserId;
  bool FailsCalls = false;

  bool Start(const Options& options) override;
  void SetCustomerUserId(const std::string& userId) override;
  void SetCurrencyCode(const std::string& currencyCode) override;
  std::string InstallationId() override;
  void SendEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) override;
  void SetUninstallToken(const std::string& token) override;

 private:
  void TellLink();
  void CheckCall() const;

  bool _isStarted = false;
  std::string _link;  // that the client has not been told of
};

}  // namespace qs::sandbox
