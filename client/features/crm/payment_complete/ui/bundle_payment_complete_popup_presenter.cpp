#include "client/features/crm/payment_complete/ui/bundle_payment_complete_popup_presenter.h"

#include <algorithm>
#include <utility>

#include "base/promise_bridge.h"
#include "client/core/app/background_restart_manager.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/payments/product_types.h"
#include "client/features/rewards/award_extensions.h"
#include "engine/waits.h"

namespace qs::crm {

using charms::CharmsDestinationView;
using effects::CollectionItemType;
using rewards::AwardExtensions;
using rewards::ShardsAwardExtensions;

void BundlePaymentCompletePopupPresenter::SetPayload(std::shared_ptr<const store::TransactionResult> result) {
  _result = std::move(result);
  SetRewards(rewards::AwardExtensions::GetBoughtRewards(_result->Awards));
}

// Blocks the restarts first: Dispose unblocks them even if the rest fails.
void BundlePaymentCompletePopupPresenter::Initialize() {
  _backgroundRestarts.BlockRestartInBackground();
  UncollectedRewardsPresenter::Initialize();
  ConfigureView();
}

void BundlePaymentCompletePopupPresenter::Dispose() {
  _backgroundRestarts.UnblockRestartInBackground();
  _purchase.UnblockCatalogs();
}

Task<> BundlePaymentCompletePopupPresenter::Collect(Vector3 claimButtonPosition, CancellationToken token) {
  if (std::exchange(_isCollected, true)) co_return CloseView();
  try {
    co_await FlyRewards(claimButtonPosition, token);
    co_await LeadOn(token);
  } catch (...) {
    // Packs that could not be collected wait for the player in the uncollected rewards.
    if (!token.IsCancelled()) CloseView();
    throw;
  }
  // The next screen replaces the popup. If it had nothing to show, the button closes the popup.
  if (HasView()) View().AllowAnotherClaim();
}

// Also called while the popup plays out. That must not lead away from what comes next.
void BundlePaymentCompletePopupPresenter::CloseView() {
  if (HasPlayerLeft()) return;
  UncollectedRewardsPresenter::CloseView();
  _endLocation->Execute();
  _purchase.UnblockCatalogs();
}

Task<> BundlePaymentCompletePopupPresenter::FlyRewards(Vector3 from, CancellationToken token) {
  if (!co_await _purchase.Fly(rewards::AwardExtensions::GetBoughtRewards(_result->Awards), from, token)) co_return;
  const auto counter = AwaitedCounter();
  if (!counter) co_return;
  co_await ToTask(_flights.SynchronizeWallet(*counter), token);
  co_await Delay(TimeSpan::FromSeconds(IncrementAnimationCompleteOffsetTime), token);
}

std::optional<CollectionItemType> BundlePaymentCompletePopupPresenter::AwaitedCounter() const {
  const auto& awards = _result->Awards;
  if (std::ranges::any_of(awards, AwardExtensions::IsDiamondAward)) return CollectionItemType::Diamonds;
  if (std::ranges::any_of(awards, ShardsAwardExtensions::IsNormalShardsAward)) return CollectionItemType::NormalShards;
  if (std::ranges::any_of(awards, ShardsAwardExtensions::IsSpecialShardsAward)) {
    return CollectionItemType::SpecialShards;
  }
  return std::nullopt;
}

Task<> BundlePaymentCompletePopupPresenter::LeadOn(CancellationToken token) {
  if (_result->ProductType == payments::ProductType::Currency) co_return CloseView();

  const bool leadsToCards = std::ranges::any_of(_result->Awards, AwardExtensions::IsCollectablesCardAward) &&
                            _collectables.Availability().Value()->IsAvailable();
  const auto openCharms = [charms = _charms](CharmsDestinationView each) { charms->Execute(CRMSourceLocation, each); };
  const auto destinations = CharmsDestinations();
  if (_result->UpsaleOffer) {
    co_return _purchase.OpenUpsale(_result);  // the charms would replace the offer; the hub tells of new fragments too
  } else if (HasRewardPackReward()) {
    // The charms and the place that the CRM named would replace the reveal, so they open after it.
    const rewards::RewardPackRevealOptions options{
        .ShouldOpenCollectablesHomeAfterReveal = leadsToCards,
        .OnRewardPackRevealCompleted =
            [=, endLocation = _endLocation] {
              if (!leadsToCards) endLocation->Execute();
              std::ranges::for_each(destinations, openCharms);
            },
    };
    if (co_await _purchase.RevealPacks(options, token)) co_return;
    CloseView();
  } else if (leadsToCards) {
    _openCollectables.Execute(true, "");
  } else {
    CloseView();
  }
  for (const CharmsDestinationView each : destinations) {
    CloseView();
    openCharms(each);
  }
}

std::vector<CharmsDestinationView> BundlePaymentCompletePopupPresenter::CharmsDestinations() const {
  std::vector<CharmsDestinationView> destinations;
  if (!_result->IsResumedPurchase) return destinations;
  const auto& awards = _result->Awards;
  if (std::ranges::any_of(awards, AwardExtensions::IsCharmsFragmentsAward)) {
    destinations.push_back(CharmsDestinationView::FRAGMENT_REVEAL);
  }
  if (std::ranges::any_of(awards, ShardsAwardExtensions::IsShardsAward)) {
    destinations.push_back(CharmsDestinationView::SHARDS);
  }
  return destinations;
}

}  // namespace qs::crm
