/*
 * Declares the diamonds tutorial, whose Interfaces list tells the installer what to bind it as,
 * including a startup tutorial.
 */
#pragma once

#include "client/features/wallet/trade/diamonds_journeys_tutorial.h"

namespace qs::app {
class IFeatureFlagsModel;
}

namespace qs::wallet {

class DiamondsJourneysTutorial final : public tutorials::JourneysTutorial, public IDiamondsJourneysTutorial {
 public:
  using Interfaces = TypeList<IDiamondsJourneysTutorial, IStartupTutorial>;

  DiamondsJourneysTutorial();

 private:
  // Gives nullopt when the rewards contain no diamonds, so there is no amount to present.
  std::optional<tutorials::JourneysTutorialViewModel> TryGetPayloadOfCurrentStep(const Rewards& rewards) const override;
  void OnFeatureFlags();

  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
};

}  // namespace qs::wallet
