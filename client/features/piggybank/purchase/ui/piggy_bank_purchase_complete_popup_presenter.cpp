/*
 * Fills the popup from the result of a purchase and, once the player claims, brings the game up to
 * date and sends the rewards to their counters. Initialize gathers the bought and the special
 * rewards into one list, which both the view and the later flights use. Collect then runs in a
 * fixed order: work out the flights, release the catalogs, refresh, start the flights, tell the
 * stamps and the offers, close.
 */
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_popup_presenter.h"

#include <utility>

#include "base/promise_bridge.h"
#include "base/when_all.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/catch_up.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/store/transaction_result.h"

namespace qs::piggybank {

using rewards::AwardExtensions;

void PiggyBankPurchaseCompletePopupPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  const std::string& type = _result->ProductType;
  View().SetupPiggyBankStampsView(_stamps.IsAvailable(), _stamps.PiggyBankStampsData());
  View().SetupSmashingSequenceView(type, _piggyBanks.PiggyBankData().PiggyBanks(),
                                   _assets.ZarnelPiggyBankPopupCostumeTemplate().get());

  _rewards = AwardExtensions::GetBoughtRewards(_result->Awards).Concat(_result->SpecialRewards).ToVector();
  SetRewards(_rewards);
  View().SetupRewardsView(type, _rewards, AwardExtensions::GetKnownRewards(_result->BonusAwards),
                          !_result->SpecialRewards.empty());
  // Comes last, since the items are described from the rewards and bonus that SetupRewardsView has
  // stored.
  ConfigureView();
}

void PiggyBankPurchaseCompletePopupPresenter::Dispose() { UnblockCatalogs(); }

// Does not pass the token on: if the popup closes meanwhile, the rewards must still reach their counters.
Task<> PiggyBankPurchaseCompletePopupPresenter::Collect(Vector3 claimButtonPosition, CancellationToken token) {
  const auto rewards = RewardsToFly(claimButtonPosition);
  UnblockCatalogs();
  try {
    co_await Refresh();
  } catch (...) {  // the player owns what he has bought all the same
    const auto failure = std::current_exception();
    // A cancelled refresh ends the claim here: nothing is reported and nothing flies. Other
    // failures fall through to the flights below.
    if (IsCancellation(failure)) throw;
    _errors.ReportNewRelicHandledException(errors::QsError::UnableToCollectReward().CloneWithException(failure),
                                           errors::ErrorSeverity::Minor);
    _catchUp.FetchEverything();
  }
  _collection.SynchroniseRewards(rewards, claimButtonPosition);
  _stamps.SetStampsRewardCollectionStatus(true);
  _engagement.PurchaseCompleted();
  if (!token.IsCancelled()) CloseView();
}

Task<> PiggyBankPurchaseCompletePopupPresenter::Refresh() {
  std::vector<Task<>> refreshes;
  refreshes.push_back(ToTask(_piggyBanks.Refresh()));
  // Special rewards also need the list of uncollected rewards, so the claim then waits for two
  // answers instead of one.
  if (!_result->SpecialRewards.empty()) refreshes.push_back(ToTask(_uncollected.GetUncollectedRewards()));
  return WhenAll(std::move(refreshes));
}

// Only one orb flies, and from the middle of the popup. All the others fly from the button.
Seq<rewards::CollectionAnimationReward> PiggyBankPurchaseCompletePopupPresenter::RewardsToFly(
    Vector3 claimButtonPosition) const {
  std::vector<rewards::CollectionAnimationReward> flights;
  bool hasOrb = false;
  for (const auto& each : _rewards) {
    const bool isOrb = rewards::TypeOf(each) == rewards::RewardType::RewardPack;
    // The exchange returns the old value, so the first orb passes and sets the flag, and later
    // ones are skipped. Coins, pack, pack become coins, pack.
    if (isOrb && std::exchange(hasOrb, true)) continue;
    flights.push_back({.Reward = each,
                       .Source = rewards::RewardSourceType::PurchaseMultiplier,
                       .OriginPosition = isOrb ? View().Rect().Position() : claimButtonPosition});
  }
  return flights;
}

// Both Collect and Dispose come here. Clearing the flag first makes sure that one purchase
// unblocks once, whether or not the player claims.
void PiggyBankPurchaseCompletePopupPresenter::UnblockCatalogs() {
  if (std::exchange(_blocksCatalogs, false)) _catalogs.UnBlockCatalogReload();
}

}  // namespace qs::piggybank
