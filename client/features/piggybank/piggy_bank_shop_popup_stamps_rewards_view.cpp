/*
 * Fills the panel that shows what a full card of stamps brings. SetRewards shows either the
 * purchase multiplier or the orbs, and the multiplier wins if there are both. The footer follows
 * the orbs, since only they have odds to explain.
 */
#include "client/features/piggybank/piggy_bank_shop_popup_stamps_rewards_view.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {

void PiggyBankShopPopupStampsOrbsRewardView::SetRewardCount(int count, const std::string& assetId) {
  // With the default format a count of 3 gives "x3". A single orb hides the text, so its old
  // content does not matter.
  if (count > 1) MultiplierText->SetText(Format(*MultiplierFormat, count));
  MultiplierText->Owner().SetActive(count > 1);
  OrbImage->SetSprite(Icons->GetAsset(assetId));
}

void PiggyBankShopPopupStampsRewardsView::OnCreated() {
  Orbs->OddsInfoButton->Clicked += {this, [this] { OddsInfoButtonPressed(); }};
}

void PiggyBankShopPopupStampsRewardsView::SetRewards(double purchaseMultiplier, const rewards::RewardSeq& rewards) {
  const bool hasMultiplier = purchaseMultiplier > 1;
  PurchaseMultiplierPanel->SetActive(hasMultiplier);
  // With a multiplier ShowOrbs is not even called, so it logs no warning about the rewards.
  const bool hasOrbs = !hasMultiplier && ShowOrbs(rewards);
  Orbs->SetActive(hasOrbs);
  // The footers are optional references, so they are touched only if the setting says they exist.
  if (!HasFooter) return;
  FooterWithOddsInfo->SetActive(hasOrbs);
  FooterWithoutOddsInfo->SetActive(!hasOrbs);
}

bool PiggyBankShopPopupStampsRewardsView::ShowOrbs(const rewards::RewardSeq& rewards) {
  const auto all = rewards.ToVector();
  const auto isPack = [](const auto& reward) { return rewards::TypeOf(reward) == rewards::RewardType::RewardPack; };
  // An empty list also returns here, which is why front() below has an element.
  if (std::none_of(all.begin(), all.end(), isPack)) return false;

  const auto first = std::dynamic_pointer_cast<const api::shared::IRewardPackReward>(all.front());
  if (!first || !first->Value) {
    Log::Warn(this, "Unable to show orb panel due to incorrect reward configured");
    return false;
  }
  Orbs->SetRewardCount(static_cast<int>(all.size()), first->Value->AssetId);
  return true;
}

}  // namespace qs::piggybank
