#pragma once

#include <string>

#include "base/container.h"
#include "base/event.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/features/shop/webstore/impl/app_charge_data.h"

namespace qs::app {
struct ApplicationConfigurationStorage;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::shop {

class AppChargeAnalyticsModel;

// Takes the web store's links out of those that opened the client. Idle until loading enables it.
class AppChargeDeepLinkValidator final : public Model {
 public:
  using Interfaces = TypeList<>;

  Event<AppChargeData> AppChargeLinkReceived;

  // Also takes a link that arrived earlier.
  void Enable();
  void Reset() override;

 private:
  using Parameters = marketing::IDeepLinkProvider::Parameters;

  void TakeLink();
  // Reports what is wrong with the link, unless it may be for another feature.
  bool IsValid(const Parameters& link, bool isFeatured);
  bool HasValidCallback(const Parameters& link) const;
  void Notify(const Parameters& link) const;
  void ReportRejectedLink(const std::string& reason);

  marketing::IDeepLinkProvider& _deepLinks = Inject<marketing::IDeepLinkProvider>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  AppChargeAnalyticsModel& _analytics = Inject<AppChargeAnalyticsModel>();
};

}  // namespace qs::shop
