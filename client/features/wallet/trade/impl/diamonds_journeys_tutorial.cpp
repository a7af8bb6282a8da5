/*
 * Sets up the journeys tutorial for diamonds: its journey name, its seen flag and its two popups
 * in order. Whether it is shown follows the diamonds feature flag, and the amount on the popup
 * comes from the rewards of the current step.
 */
#include "client/features/wallet/trade/impl/diamonds_journeys_tutorial.h"

#include "api/shared/records.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::wallet {

DiamondsJourneysTutorial::DiamondsJourneysTutorial() : JourneysTutorial("diamonds_tutorial_journey") {
  using views::ViewDefinitions;
  TutorialFlag = "hard_currency_tutorial_seen";
  TutorialViewDefinitions = {ViewDefinitions::DiamondTradeTutorialIntroPopup,
                             ViewDefinitions::DiamondTradeTutorialInfoPopup};
  // The flag is read in the callback, when flags are available, because the constructor may run
  // before that.
  _featureFlags.AreFeatureFlagsAvailable().Bind(Action(this, &DiamondsJourneysTutorial::OnFeatureFlags));
}

void DiamondsJourneysTutorial::OnFeatureFlags() {
  ShowTutorial = _featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDiamonds);
}

std::optional<tutorials::JourneysTutorialViewModel> DiamondsJourneysTutorial::TryGetPayloadOfCurrentStep(
    const Rewards& rewards) const {
  for (const auto& each : rewards) {
    const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(each);
    // Passes over rewards that are no currency, have no value or hold another currency. The first
    // diamonds reward wins: for 100 coins, 20 diamonds and 30 diamonds, the amount is taken from
    // the 20.
    if (!currency || !currency->Value || currency->Value->Type != "diamonds") continue;
    return tutorials::JourneysTutorialViewModel{.RewardAmount = rewards::RewardExtensions::GetAmount(each)};
  }
  return std::nullopt;
}

}  // namespace qs::wallet
