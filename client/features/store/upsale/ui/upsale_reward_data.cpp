/*
 * Finds the look of an award by its type in records that the content supplies, and applies
 * pictures and texts to the views that show it. The lookups scan their list in order, so the first
 * record of a type wins.
 */
#include "client/features/store/upsale/ui/upsale_reward_data.h"

#include "api/shared/records.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/store/upsale/enhanced_award_extension.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::store {
namespace {

using api::shared::AwardType;

// The position matters: record i of the skeleton gets type i, and the length sets the number of
// records.
constexpr AwardType kTypes[] = {AwardType::Coins, AwardType::Gems, AwardType::Zarnel, AwardType::RewardPack};

[[maybe_unused]] const bool kSkeletonHasEachType =
    AmendSkeleton<UpSaleRewardDataConfig>("_rewardsData", {.Count = std::size(kTypes)}) &&
    FinishSkeleton<UpSaleRewardDataConfig>([](UpSaleRewardDataConfig& config) {
      for (std::size_t i = 0; i < std::size(kTypes); ++i) config.RewardsData[i].Type = kTypes[i];
    });

}  // namespace

void ReelSlotView::SetText(const std::string& text) {
  TextContainer->SetActive(true);
  Label->SetText(text);
}

// Null hides the text together with the picture. A later picture does not bring the text back;
// SetText does that.
void ReelSlotView::SetImage(std::shared_ptr<const Sprite> picture) {
  if (!picture) TextContainer->SetActive(false);
  Picture->Owner().SetActive(picture != nullptr);
  if (picture) Picture->SetSprite(std::move(picture));
}

const RewardReelSlotData* UpsaleRewardReelSlotTemplateConfig::GetSlotData(AwardType type) const {
  for (const auto& each : RewardReelSlotDatas) {
    if (each->ReelAwardType == type) return each.get();
  }
  return RewardReelSlotDatas.empty() ? nullptr : &RewardReelSlotDatas[0];
}

void UpsaleReelRewardIcon::SetAmount(std::int64_t amount) {
  RewardAmount->SetText(utils::CurrencyFormatUtil::Format(amount, true));
}

const UpSaleRewardData* UpSaleRewardDataConfig::GetRewardData(AwardType type) const {
  for (const auto& each : RewardsData) {
    if (each->Type == type) return each.get();
  }
  return nullptr;
}

// An orb without an icon of its own falls back to the general icon of its type. The result is null
// if that type has no record.
std::shared_ptr<const Sprite> UpSaleRewardDataConfig::GetIcon(const std::shared_ptr<api::shared::IAward>& award) const {
  if (award->Type == AwardType::RewardPack && RewardPackIcons) {
    if (auto icon = RewardPackIcons->GetAsset(EnhancedAwardExtension::GetRewardPackAssetId(award))) return icon;
  }
  const UpSaleRewardData* look = GetRewardData(award->Type);
  return look ? look->Icon.Get() : nullptr;
}

}  // namespace qs::store
