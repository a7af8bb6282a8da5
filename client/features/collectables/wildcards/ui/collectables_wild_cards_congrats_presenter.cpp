/*
 * Shows the wildcards held by the rewards model and then takes the player on to his cards.
 * CloseView only closes the popup, while Leave opens the collectables first and then closes.
 * Outside the tutorial a click on collect runs Leave at once; during the tutorial step the click
 * does nothing and StepFinished runs it.
 */
#include "client/features/collectables/wildcards/ui/collectables_wild_cards_congrats_presenter.h"

#include <utility>
#include <vector>

#include "api/shared/records.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"

namespace qs::collectables {

void CollectablesWildCardsCongratsPresenter::Initialize() {
  View().CloseButton->Clicked += {this, &CollectablesWildCardsCongratsPresenter::CloseView};
  View().CollectButtonPressed += {this, &CollectablesWildCardsCongratsPresenter::OnCollectClicked};
  _isTutorial = _tutorial.IsTutorialStepActive(tutorials::TutorialEvent::WildCardObtained);
  if (_isTutorial) _tutorial.StepFinished += {this, &CollectablesWildCardsCongratsPresenter::Leave};

  std::vector<std::shared_ptr<rewards::IReward>> wildcards;
  for (const auto& each : _rewards.CollectedWildCardRewards()) wildcards.push_back(each.second);
  View().ConfigureView(std::make_shared<charms::UncollectedRewardsViewModel>(std::move(wildcards)));
}

// The tutorial goes on by itself when the player has collected.
void CollectablesWildCardsCongratsPresenter::OnCollectClicked(Vector3) {
  if (!_isTutorial) Leave();
}

void CollectablesWildCardsCongratsPresenter::Leave() {
  OpenCollectables();
  CloseView();
}

void CollectablesWildCardsCongratsPresenter::OpenCollectables() {
  const bool canUpgrade = _prestige.CanPlayerUpgradeToPrestige();
  if (canUpgrade || _tutorial.IsTutorialActive()) {
    // Assigns false too, so that a tutorial without an upgrade doesn't inherit true from an
    // earlier visit.
    _prestige.ShouldForceOpenOnBoardingView = canUpgrade;
    _openCollectables.Execute(true, "");
  } else {
    // Captures the command and not this, because the presenter may be closed by the time the
    // callback runs.
    _openCollectables.Execute([&selection = _openSelection] { selection.Execute(true); });
  }
}

void CollectablesWildCardsCongratsPresenter::CloseView() {
  _rewards.ClearCollectedWildCardRewards();
  // Taking the callback out before calling it limits it to one call, even if the callback itself
  // leads back into CloseView.
  if (const auto closed = std::exchange(_payload.OnWildCardsCongratsClosed, nullptr)) closed();
  BaseClosablePresenter::CloseView();
}

}  // namespace qs::collectables
