/*
 * Works out the player's perk on coin purchases and which state the shop shows for it. Once the
 * feature flag allows perks, changes to the tiers and to the allocated items each rewrite their
 * own part of _perk, and Update then derives the state and raises the event. A new tier list also
 * runs the handler of the current tier, because the next perk tier depends on both.
 */
#include "client/features/shop/impl/shop_perks_model.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/decimal.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/payments/product_types.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/shop/impl/sales_and_perks_rollout.h"

namespace qs::shop {
namespace {

// A multiplier that does not cover the general catalog is no perk, whatever other catalogs it
// lists.
bool IsPerkItem(const api::shared::IAllocatedItem& item) {
  return item.GetItemType() == api::shared::AllocatedItemType::CoinsPurchaseMultiplier &&
         std::ranges::count(item.GetCatalogTypes(), payments::CatalogType::General) > 0;
}

bool BringsPerk(const std::shared_ptr<rewards::RewardTier>& tier) {
  return std::ranges::any_of(tier->Rewards, [](const std::shared_ptr<rewards::Reward>& reward) {
    // The cast gives null for rewards of other kinds, which are passed over.
    const auto* item = dynamic_cast<api::shared::IAllocatedItemReward*>(reward->RawReward.get());
    return item && item->Value && IsPerkItem(*item->Value);
  });
}

// In binary arithmetic, a multiplier of 1.15 would be a bonus of 14 percent.
int PercentOf(double multiplier) {
  constexpr int kDecimals = 2;
  // 1.15 less 1 is 0.15, which gives 15. Rounding comes first, so 1.157 becomes 1.16 and gives 16.
  return static_cast<int>(((Decimal::FromDouble(multiplier).Round(kDecimals) - 1) * 100).ToInt64());
}

}  // namespace

void ShopPerksModel::Initialize() {
  _featureFlags.AreFeatureFlagsAvailable().Bind(Callback<bool>(this, &ShopPerksModel::OnFeatureFlagsAvailable));
}

// The flags of the next account decide anew whether it has perks.
void ShopPerksModel::Reset() {
  Unsubscribe();
  _isInitialised = false;
  _perk = {};
  _perkTiers.clear();
}

void ShopPerksModel::Unsubscribe() {
  _tiers.RewardTiers().OnChange -= {this, &ShopPerksModel::OnRewardTiersChanged};
  _tiers.CurrentServerTier().OnChange -= {this, &ShopPerksModel::OnCurrentTierChanged};
  _items.OnItemsUpdated -= {this, &ShopPerksModel::OnItemsUpdated};
  _items.OnItemExpired -= {this, &ShopPerksModel::OnItemExpired};
}

void ShopPerksModel::OnFeatureFlagsAvailable(bool areAvailable) {
  // Without the second check, another report of available flags would add the handlers again. The
  // field stays false while the flag is missing or different, so a later report can still turn
  // perks on.
  if (!areAvailable || _isInitialised) return;
  const auto flag = _featureFlags.GetFeatureFlag(SalesAndPerksRollout::Flag);
  if (!flag || flag->Value != SalesAndPerksRollout::TierPerksEnabled) return;
  _tiers.RewardTiers().OnChange += {this, &ShopPerksModel::OnRewardTiersChanged};
  _tiers.CurrentServerTier().OnChange += {this, &ShopPerksModel::OnCurrentTierChanged};
  _items.OnItemsUpdated += {this, &ShopPerksModel::OnItemsUpdated};
  _items.OnItemExpired += {this, &ShopPerksModel::OnItemExpired};
  // Takes in the tiers that are already there instead of waiting for their next change.
  OnRewardTiersChanged(_tiers.RewardTiers().Value());
  _isInitialised = true;
}

void ShopPerksModel::OnRewardTiersChanged(std::shared_ptr<const rewards::RewardTierList> tiers) {
  // Null keeps the former perk tiers, though the current tier is still read again below.
  if (tiers) {
    _perkTiers.clear();
    for (const auto& each : *tiers) {
      if (BringsPerk(each)) _perkTiers.push_back(each);
    }
    // Both upper_bound and the look at the front in FindState need ascending order.
    std::ranges::sort(_perkTiers, {}, &rewards::RewardTier::TierIndex);
  }
  OnCurrentTierChanged(_tiers.CurrentServerTier().Value());
}

void ShopPerksModel::OnCurrentTierChanged(std::shared_ptr<rewards::RewardTier> tier) {
  if (!tier) return;
  _perk.CurrentTierName = tier->Name;
  _perk.CurrentTierIndex = tier->TierIndex;
  if (!_perkTiers.empty()) {
    // Finds the first perk tier above the current one: with perk tiers 3, 6 and 9, tier 6 leads to
    // 9 and tier 9 to none.
    const auto next = std::ranges::upper_bound(_perkTiers, tier->TierIndex, {}, &rewards::RewardTier::TierIndex);
    _perk.HasNextPerkTier = next != _perkTiers.end();
    // The name keeps its old value if there is no next tier, so it means something only together
    // with HasNextPerkTier.
    if (_perk.HasNextPerkTier) _perk.NextPerkTierName = (*next)->Name;
  }
  Update();
}

void ShopPerksModel::OnItemsUpdated() {
  if (const Item item = FindPerkItem()) {
    ReadPerkItem(*item);
  } else if (_perk.Exists) {
    ResetPerk();
  }
}

void ShopPerksModel::OnItemExpired() {
  // The expired item may have been another one, so the perk goes only when no perk item is left.
  if (_perk.Exists && !FindPerkItem()) ResetPerk();
}

ShopPerksModel::Item ShopPerksModel::FindPerkItem() const {
  const auto& items = _items.AllocatedItems();
  const auto found = std::ranges::find_if(items, [](const Item& item) { return IsPerkItem(*item); });
  return found == items.end() ? nullptr : *found;
}

void ShopPerksModel::ReadPerkItem(const api::shared::IAllocatedItem& item) {
  _perk.Exists = true;
  _perk.PerkValue = item.GetValue() ? PercentOf(*item.GetValue()) : 0;
  // A missing count becomes 0, and then FindState does not report the perk as active.
  _perk.CurrentUses = item.GetRemainingUseCount().value_or(0);
  _perk.MaxUses = item.GetUseCount().value_or(0);
  Update();
}

void ShopPerksModel::ResetPerk() {
  _perk.Exists = false;
  // The tier fields stay, because FindState goes by them once no uses are left.
  _perk.CurrentUses = _perk.MaxUses = _perk.PerkValue = 0;
  Update();
}

void ShopPerksModel::Update() {
  // Comes before the event, so that listeners already read the new state.
  _perk.State = FindState();
  ShopPerkUpdated();
}

ShopPerkState ShopPerksModel::FindState() const {
  // Uses left outrank the tiers. Without any, and with perk tiers 3 and 6, tier 2 gives Hidden,
  // tier 4 ReachTier and tier 6 NextSeason.
  if (_perk.CurrentUses != 0) return ShopPerkState::Active;
  const bool wasPerkTierReached = !_perkTiers.empty() && _perkTiers.front()->TierIndex <= _perk.CurrentTierIndex;
  if (!wasPerkTierReached) return ShopPerkState::Hidden;
  return _perk.HasNextPerkTier ? ShopPerkState::ReachTier : ShopPerkState::NextSeason;
}

bool ShopPerksModel::ShouldShowShopPerkTransition() const {
  const Item item = FindPerkItem();
  return item && _perk.State != ShopPerkState::Hidden && !item->GetSeen();
}

void ShopPerksModel::SetShopPerkTransitionSeen() {
  if (const Item item = FindPerkItem()) _items.UpdateAllocatedItemsSeen({item});
}

}  // namespace qs::shop
