/*
 * Fills the receipt with the coins and one other kind of reward from a purchase, and reports the
 * claim. Coins get a pile picture chosen by tier, packs are shown with their number, and other
 * rewards use the view that the provider returns.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_payment_receipt_view.h"

#include "api/shared/records.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "engine/scene/game_object.h"
#include "engine/ui/image.h"

namespace qs::offers {

using rewards::RewardType;

void DialADealPaymentReceiptView::ClaimClicked() {
  // Disabled before the event goes out, so a second click raises no second claim; nothing here
  // enables it again.
  ClaimButton->Interactable = false;
  ClaimRewards(ClaimButton->Rect().Position());
}

void DialADealPaymentReceiptView::SetRewards(const std::vector<std::shared_ptr<api::shared::IAward>>& awards,
                                             int relativeTier) {
  const auto all = rewards::AwardExtensions::GetBoughtRewards(awards);
  const auto coins = all.First([](const auto& each) { return each->Type == RewardType::Coins; });
  // The first reward that is not coins decides what is shown: if a pack comes before some other
  // reward, the other one is left out.
  const auto other = all.First([](const auto& each) { return each->Type != RewardType::Coins; });
  if (coins) ShowCoins(coins, relativeTier);
  if (!other) return;
  if (other->Type == RewardType::RewardPack) {
    ShowPacks(
        rewards::RewardPacksPayload(all.Where([](const auto& each) { return each->Type == RewardType::RewardPack; })));
  } else if (auto* view = RewardViews->GetRewardInstance(other, *RewardsParent)) {
    view->Configure(other, nullptr);
  }
}

void DialADealPaymentReceiptView::ShowCoins(const std::shared_ptr<rewards::IReward>& coins, int relativeTier) {
  auto* view = RewardViews->GetRewardInstance(coins, *RewardsParent);
  if (!view) return;
  view->Configure(coins, nullptr);
  // A view of another type, or one without an icon slot, stays as Configure left it.
  const auto* currency = dynamic_cast<const rewards::CurrencyRewardView*>(view);
  if (!currency || !currency->IconSlotTransform) return;
  currency->IconSlotTransform->Owner().GetOrAdd<Image>().SetSprite(CoinPiles->GetCoinPile(relativeTier));
}

// Only those of the first kind.
void DialADealPaymentReceiptView::ShowPacks(const rewards::RewardPacksPayload& packs) {
  // Calling front() on an empty list is undefined.
  if (packs.Collections().empty()) return;
  const auto& first = packs.Collections().front();
  RewardViews->GetRewardPackInstance(*RewardsParent).SetReward(first.Key, static_cast<int>(first.Packs.size()));
}

}  // namespace qs::offers
