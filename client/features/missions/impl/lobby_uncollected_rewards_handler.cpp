/*
 * Gathers the uncollected rewards that the player would otherwise not be shown and offers them
 * together in one view. Rewards of inactive missions pass through a second filter for finished
 * live-ops events, then the rewards of a fixed set of sources join them, and the tower's orbs are
 * taken out last.
 */
#include "client/features/missions/impl/lobby_uncollected_rewards_handler.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "api/shared/records.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {
namespace {

using rewards::LiveOpsRewards;
using rewards::RewardSourceType;

// Rewards from these sources are added whole, without passing the mission and live-ops filters.
constexpr RewardSourceType kSourcesWithoutScreen[] = {
    RewardSourceType::Crm,        RewardSourceType::PaymentsTransaction, RewardSourceType::ItemConsumeBonus,
    RewardSourceType::DailyBonus, RewardSourceType::JackpotTower,
};

// When the tower ends during a run, the run's rewards wait for the player here, but its orbs behind the button for
// orbs.
bool IsOrbOfTower(const std::shared_ptr<rewards::IUncollectedReward>& reward) {
  return reward->Source == RewardSourceType::JackpotTower &&
         rewards::TypeOf(reward->Item) == rewards::RewardType::RewardPack;
}

}  // namespace

bool LobbyUncollectedRewardsHandler::TryExecuteAction() {
  // Gives the turn away while a receipt call is pending, before any filtering is done.
  if (!HasRewardsToSort() || _receipts.IsPaymentReceiptCallPending()) return false;
  const auto leftOver =
      PersistenceExtensions::FilterByInactivePersistenceMissions(All(), _persistence.AllActivePersistenceMissions());
  auto waiting = LiveOpsRewards::FilterOutFinishedLiveOpsEvents(leftOver, _liveOps).ToVector();
  for (const RewardSourceType source : kSourcesWithoutScreen) {
    std::ranges::move(From(source), std::back_inserter(waiting));
  }
  // Has to follow the loop above, which adds the tower's rewards: a RewardPack from the tower is
  // removed here, while its rewards of other types stay.
  std::erase_if(waiting, IsOrbOfTower);
  return TryOffer(views::ViewDefinitions::UncollectedPersistenceRewards, std::move(waiting));
}

}  // namespace qs::missions
