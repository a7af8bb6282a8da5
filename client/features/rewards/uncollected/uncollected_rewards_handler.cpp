#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"

#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {

bool BaseUncollectedRewardsHandler::TryExecuteAction() {
  if (_rewards.UncollectedRewards().empty()) return false;
  const auto ofSources = UncollectedRewardsUtilities::FilterBySourceTypes(_rewards.UncollectedRewards(), _sources);
  auto waiting = missions::PersistenceExtensions::FilterOutFinishedLiveOpsEvents(ofSources, _liveOps).ToVector();
  if (waiting.empty()) return false;
  ShowUncollectedRewardsPopup(std::move(waiting));
  return true;
}

void BaseUncollectedRewardsHandler::Subscribe() { TryOn(_rewards.Updated); }

// While the tooltip is shown, the gifts wait, and so do all later handlers in the batch.
void UncollectedCollectableGiftRewardsHandler::ShowUncollectedRewardsPopup(UncollectedRewardList rewards) {
  if (_wildCardTutorial.IsTutorialStepActive(tutorials::TutorialEvent::WildCardTooltip)) return;
  _viewManager.OpenView(views::ViewDefinitions::CollectablesGiftPopup, {.Payload = views::Payload(std::move(rewards))});
}

}  // namespace qs::rewards
