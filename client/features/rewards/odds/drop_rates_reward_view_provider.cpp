/*
 * Picks the template for a drop rate and lets it create the view. CreateRewardView asks
 * FindTemplate, which maps the result of KindOf to one of the asset's fields, and then calls the
 * template found, which puts a copy of itself under the parent.
 */
#include "client/features/rewards/odds/drop_rates_reward_view_provider.h"

#include "base/log/log.h"
#include "client/features/rewards/odds/drop_rate_kind.h"

namespace qs::rewards {
namespace {

// Brings the plain and the specialised templates to one return type, so T must be the base view or
// derive from it. The check keeps an unset reference from being dereferenced.
template <class T>
const RewardPackDropRatesRewardView* OriginalOf(const TemplateRef<T>& reference) {
  return reference ? &reference.Original() : nullptr;
}

}  // namespace

RewardPackDropRatesRewardView* RewardPackDropRatesRewardViewProvider::CreateRewardView(const RewardDropRate& dropRate,
                                                                                       GameObject& parent) const {
  // The call is virtual, so a live-ops template can still decline. Its null goes straight to the
  // caller, without the warning below.
  if (const View* original = FindTemplate(dropRate)) return original->GetRewardIconWithChance(dropRate, parent);
  Log::Warn(this, "There is no defined reward chance view for the type {0}", dropRate.Type);
  return nullptr;
}

const RewardPackDropRatesRewardView* RewardPackDropRatesRewardViewProvider::FindTemplate(
    const RewardDropRate& dropRate) const {
  // The kind decides, not the type alone: a Currency reward can lead to the normal shard, special
  // shard or shard fragment template.
  switch (KindOf(dropRate)) {
    case DropRateKind::Coins:
      return OriginalOf(CoinsRewardTemplate);
    case DropRateKind::Gems:
      return OriginalOf(GemsRewardTemplate);
    case DropRateKind::Zarnel:
      return OriginalOf(ZarnelRewardTemplate);
    case DropRateKind::BonusPlay:
      return OriginalOf(BonusPlayRewardTemplate);
    case DropRateKind::ZarnelBoost:
      return OriginalOf(ZarnelBoostRewardTemplate);
    case DropRateKind::Zappy:
      return OriginalOf(ZappyTemplate);
    case DropRateKind::PrestigeCard:
      return OriginalOf(PrestigeCardTemplate);
    case DropRateKind::JackpotCard:
      return OriginalOf(JackpotCardTemplate);
    case DropRateKind::WildcardCard:
      return OriginalOf(WildcardCardTemplate);
    case DropRateKind::LiveOpsItem:
      return OriginalOf(LiveOpsItemRewardTemplate);
    case DropRateKind::NormalShard:
      return OriginalOf(NormalShardTemplate);
    case DropRateKind::SpecialShard:
      return OriginalOf(SpecialShardTemplate);
    case DropRateKind::ShardFragment:
      return OriginalOf(ShardFragmentRewardTemplate);
    // There is no template for this kind, so the reward ends in the warning of CreateRewardView.
    case DropRateKind::Unknown:
      return nullptr;
  }
  return nullptr;
}

}  // namespace qs::rewards
