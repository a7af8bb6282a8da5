#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/store/transaction_result.h"
#include "engine/math.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}

namespace qs::crm {

class IOpenUpSaleCommand;

// Hands a purchase over to the player, and then ends the block on catalog reloads that the purchase began. Each popup
// that completes a purchase has its own instance, and must call UnblockCatalogs when it is disposed.
class PurchaseCollection final : public Object {
 public:
  // Flies the rewards to their counters. Completes when nothing flies any more. Returns whether it had to wait.
  Task<bool> Fly(rewards::RewardSeq rewards, Vector3 from, CancellationToken token);

  // Collects the packs that were bought, and opens their reveal. Returns false if there is nothing to reveal. If the
  // popup closes meanwhile, their contents still reach the counters.
  Task<bool> RevealPacks(rewards::RewardPackRevealOptions options, CancellationToken token);

  void OpenUpsale(std::shared_ptr<const store::TransactionResult> result);

  void UnblockCatalogs();

 private:
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  app::ICatalogReloadManager& _catalogs = Inject<app::ICatalogReloadManager>();
  IOpenUpSaleCommand& _openUpSale = Inject<IOpenUpSaleCommand>();
  bool _blocksCatalogs = true;  // until the popup, or the one after it, unblocks them
};

}  // namespace qs::crm
