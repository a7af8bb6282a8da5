#pragma once

#include "base/container.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/wallet/trade/diamonds_journeys_tutorial.h"
#include "client/gui/popups/handler.h"

namespace qs::wallet {

// Introduces diamonds in the lobby, unless the player gets the newer onboarding.
class DiamondCurrencyTutorialPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override {
    return _tutorial.ShouldShowTutorial() && !_onboarding.IsFeatureEnabled() && _tutorial.ShowTutorialStep();
  }

 private:
  IDiamondsJourneysTutorial& _tutorial = Inject<IDiamondsJourneysTutorial>();
  tutorials::IFtueNextGenModel& _onboarding = Inject<tutorials::IFtueNextGenModel>();
};

}  // namespace qs::wallet
