#include "client/features/missions/impl/lobby_uncollected_rewards_handler.h"

#include "api/shared/records.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {

using rewards::LiveOpsRewards;
using rewards::RewardSourceType;

bool LobbyUncollectedRewardsHandler::TryExecuteAction() {
  if (!HasRewardsToSort() || _receipts.IsPaymentReceiptCallPending()) return false;
  // Of a run that the tower's end has cut short while the player was away. Its orbs are among the player's orbs.
  const auto ofTower = From(RewardSourceType::JackpotTower).Where([](const auto& each) {
    return rewards::TypeOf(each->Item) != rewards::RewardType::RewardPack;
  });
  const auto leftOver =
      PersistenceExtensions::FilterByInactivePersistenceMissions(All(), _persistence.AllActivePersistenceMissions());
  return TryOffer(views::ViewDefinitions::UncollectedPersistenceRewards,
                  LiveOpsRewards::FilterOutFinishedLiveOpsEvents(leftOver, _liveOps)
                      .Concat(From(RewardSourceType::Crm))
                      .Concat(From(RewardSourceType::PaymentsTransaction))
                      .Concat(From(RewardSourceType::ItemConsumeBonus))
                      .Concat(From(RewardSourceType::DailyBonus))
                      .Concat(ofTower));
}

}  // namespace qs::missions
