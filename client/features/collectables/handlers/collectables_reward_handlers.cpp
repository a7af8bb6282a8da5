/*
 * Decides which popup or reveal of the cards has to open next. A try returns true once it has
 * opened its view, and false if it has nothing to show or must wait. The card reveal and the two
 * handlers for level rewards wait while CanUpgradeItemLevels is true, so that upgrades come first.
 * Gifts take another way: their list is handed to ShowUncollectedRewardsPopup.
 */
#include "client/features/collectables/handlers/collectables_reward_handlers.h"

#include <algorithm>
#include <utility>

#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using views::ViewDefinitions;

bool CollectablesShowCardsRevealHandler::TryExecuteAction() {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  // The album may be null, so it is checked before its boxes. The reveal also waits until no
  // collected rewards are in flight; the boxes stay unopened for a later try.
  if (!album || _upgrades.CanUpgradeItemLevels() || _flights.HasActiveCollectionAnimation()) return false;
  if (!album->HasUnopenedBoxes()) return false;
  _viewManager.OpenView(ViewDefinitions::CollectablesCardsRevealView);
  return true;
}

bool WildcardUpgradeRewardsDisplayHandler::TryExecuteAction() {
  if (!_wildcards.HasUpgradeRewards() || _upgrades.CanUpgradeItemLevels()) return false;
  // The rewards have to be read before they are cleared below, or the popup would have nothing to
  // show.
  ViewManagerCollectablesHomeExtensions::ShowCollectablesItemLevelUpgradeRewards(_viewManager,
                                                                                 _wildcards.GetUpgradeRewards());
  // Without this, the next try would show the same rewards again.
  _wildcards.ClearUpgradeRewards();
  return true;
}

// Nothing is marked as shown here, so a later try finds the same rewards again for as long as they
// are in the uncollected list.
bool UnclaimedLevelRewardsHandler::TryExecuteAction() {
  if (_upgrades.CanUpgradeItemLevels()) return false;
  // The filtered rewards go into a list of their own, which can be moved into the popup.
  auto unclaimed = rewards::UncollectedRewardsUtilities::FilterBySourceTypes(
                       _uncollected.UncollectedRewards(), {rewards::RewardSourceType::CollectableItemLevel})
                       .ToVector();
  if (unclaimed.empty()) return false;
  ViewManagerCollectablesHomeExtensions::ShowCollectablesItemLevelUpgradeRewards(_viewManager, std::move(unclaimed));
  return true;
}

// While the tooltip is shown, the gifts wait, and so do all later handlers in the batch.
void UncollectedCollectableGiftRewardsHandler::ShowUncollectedRewardsPopup(rewards::UncollectedRewardList rewards) {
  if (_wildCardTutorial.IsTutorialStepActive(tutorials::TutorialEvent::WildCardTooltip)) return;
  ViewManagerCollectablesHomeExtensions::ShowCollectablesGiftPopup(_viewManager, std::move(rewards));
}

// Does not wait for upgrades, unlike the handlers for level rewards. It leaves the collected
// rewards in their model, so it opens the popup again on a later try unless they are removed
// elsewhere.
bool CollectablesWildCardsCollectionPopupHandler::TryExecuteAction() {
  if (!_wildcards.IsFeatureEnabled() || _rewards.CollectedWildCardRewards().empty()) return false;
  _viewManager.OpenView(ViewDefinitions::CollectablesWildcardCongratulationsPopup);
  return true;
}

}  // namespace qs::collectables
