/*
 * Shows what a resumed upsale brought and, on a claim, brings the displayed balances up to date
 * and reveals the reward packs. SetPayload works out the whole configuration, which Initialize
 * hands to the view, so the payload has to be there first. The claim handler reads the same
 * configuration to decide whether there are packs to reveal or the popup can close at once.
 */
#include "client/features/crm/payment_complete/ui/upsale_resumption_presenter.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/features/store/upsale/enhanced_award_extension.h"
#include "client/features/store/upsale/upsale_analytics_model.h"
#include "client/features/wallet/balance_math.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::crm {
namespace {

using api::shared::AwardType;
using store::EnhancedAwardExtension;
using UpsaleAwards = std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>;

// The first reward pack stands for all of them. The result is empty if there is none or if it has
// no applied enhancement.
std::string OrbAssetIdOf(const UpsaleAwards& awards) {
  const auto orb = std::ranges::find_if(
      awards, [](const auto& each) { return each->BaseAward && each->BaseAward->Type == AwardType::RewardPack; });
  if (orb == awards.end() || !(*orb)->AppliedEnhancement) return "";
  return EnhancedAwardExtension::GetRewardPackAssetId((*orb)->AppliedEnhancement->Award);
}

}  // namespace

void UpsaleResumptionPresenter::SetPayload(std::shared_ptr<const store::TransactionResult> result) {
  const UpsaleAwards awards = result->UpsaleAwards.value_or(UpsaleAwards());
  if (result->UpsaleAwards) _analytics.LogUpsaleRewards(ResumptionCatalogId, awards);
  _config.AlreadyCompleted = result->AlreadyCompleted;
  // Must come before newBalance reads the display balances, or a completed purchase would show
  // balances without its awards.
  if (result->AlreadyCompleted) SynchroniseBalances();

  // Sets all four keys, even to zero, because the view reads them with at(), which throws on a
  // missing key.
  for (const AwardType each : {AwardType::Coins, AwardType::Gems, AwardType::Zarnel, AwardType::RewardPack}) {
    _config.Rewards[each] = EnhancedAwardExtension::GetTotalAward(awards, each);
  }
  if (_config.Rewards[AwardType::RewardPack] > 0) _config.OrbAssetId = OrbAssetIdOf(awards);

  // The balances already include the awards of a completed purchase.
  const auto newBalance = [&](wallet::IWalletModel& wallet, AwardType type) {
    // Example: with 500 coins displayed and 100 awarded, an uncompleted purchase gives 600, while
    // a completed one gives the displayed balance unchanged.
    return wallet::Plus(wallet.DisplayBalance().Value(), result->AlreadyCompleted ? 0 : _config.Rewards[type]);
  };
  _config.NewCoinBalance = newBalance(_coins, AwardType::Coins);
  _config.NewGemBalance = newBalance(_gems, AwardType::Gems);
  _config.NewZarnelBalance = newBalance(_zarnel, AwardType::Zarnel);
}

// Listens first: the popup has no other exit, whatever its template lacks.
void UpsaleResumptionPresenter::Initialize() {
  View().ClaimButtonPressed += {this, &UpsaleResumptionPresenter::OnClaimButtonPressed};
  View().Configure(_config);
}

void UpsaleResumptionPresenter::SynchroniseBalances() {
  _coins.SynchronizeDisplayBalance();
  _gems.SynchronizeDisplayBalance();
  _zarnel.SynchronizeDisplayBalance();
}

void UpsaleResumptionPresenter::OnClaimButtonPressed() {
  // The first press finds false and goes on; a later one finds true and only closes the popup, so
  // nothing is claimed twice.
  if (std::exchange(_isClaimed, true)) return CloseView();
  SynchroniseBalances();
  if (_config.Rewards[AwardType::RewardPack] < 1) return CloseView();
  Spawn(Claim(Token()));
}

Task<> UpsaleResumptionPresenter::Claim(CancellationToken token) {
  try {
    if (!co_await _purchase.RevealPacks({}, token)) CloseView();
  } catch (...) {
    // A cancellation is not a failed claim: it goes on to the caller without a warning and without
    // closing the view.
    if (token.IsCancelled()) throw;
    Log::Warn(this, "Upsale : Claim Rewards Failed {0}", MessageOf(std::current_exception()));
    CloseView();
  }
  // The reveal replaces the popup. If it had nothing to show, the button closes the popup.
  if (HasView()) View().AllowAnotherClaim();
}

}  // namespace qs::crm
