/*
 * Shows a reward with its chance in a list of odds. GetRewardIconWithChance runs on a template and
 * returns a copy under the parent; SetChance then stores the drop rate in that copy and calls the
 * virtual ShowChance to write it. The live-ops view creates a copy only if it has a picture of the
 * event, and the zappy view takes its odds from a fixed table.
 */
#include "client/features/rewards/odds/drop_rates_reward_view.h"

#include <algorithm>
#include <string_view>

#include "base/log/log.h"
#include "client/core/assets/cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/rewards/packs/reward_pack_id.h"

namespace qs::rewards {
namespace {

// The backend does not send these odds.
struct ZappyDropRateChance {
  std::string_view PackAssetId;
  const char* WinChance;
  const char* TotalPoolSize;
};
// The numbers are kept as text because they go unchanged into the translated sentence; the pack's
// asset id is the lookup key.
constexpr ZappyDropRateChance kZappyDropRates[] = {
    {RewardPackId::Silver, "1", "276M"}, {RewardPackId::Gold, "1", "147M"},     {RewardPackId::Purple, "1", "85M"},
    {RewardPackId::Mythic, "1", "36M"},  {RewardPackId::Supernova, "1", "22M"},
};

std::shared_ptr<assets::ICachedTexture> PictureOf(const std::string& eventInternalName) {
  const auto& services = utils::ApplicationFacade::Instance();
  const auto event = services.LiveOpsModel->GetValidEventByInternalName(eventInternalName);
  // Null if the model returns no valid event of this name, and the live-ops template then creates
  // no view.
  return event ? services.TextureDownloadModel->GetCachedTexture(event->EventButtonUrl) : nullptr;
}

}  // namespace

void RewardPackDropRatesRewardView::OnCreated() {
  IconButton->Clicked += {this, &RewardPackDropRatesRewardView::OnIconClicked};
}

RewardPackDropRatesRewardView* RewardPackDropRatesRewardView::GetRewardIconWithChance(const RewardDropRate&,
                                                                                      GameObject& parent) const {
  // The drop rate is not used yet: the copy shows its chance only after SetChance.
  return &Instantiate(*this, &parent);
}

void RewardPackDropRatesRewardView::SetChance(std::shared_ptr<const RewardDropRate> dropRate) {
  // Must not be null, as the next line dereferences it. The view shares ownership, so the drop
  // rate is still there when a tap comes later.
  _dropRate = std::move(dropRate);
  ShowChance(*_dropRate);
}

void RewardPackDropRatesRewardView::ShowChance(const RewardDropRate& dropRate) {
  // A template may leave this text out, as when it shows the chance in another way.
  if (ChanceText) ChanceText->SetText(utils::DropRatePercentageUtil::Format(dropRate.Chance()));
}

void RewardPackDropRatesRewardView::OnIconClicked() {
  if (_dropRate) RewardIconClicked(_dropRate, *TooltipAnchor);
}

RewardPackDropRatesRewardView* LiveOpsRewardPackDropRatesRewardView::GetRewardIconWithChance(
    const RewardDropRate& dropRate, GameObject& parent) const {
  const auto* collectible = dynamic_cast<const LiveOpsCollectibleItemRewardDropRate*>(&dropRate);
  if (!collectible) {
    Log::Warn(this,
              "LiveOpsRewardChance supports only rewards of type IReward<ILiveOpsCollectible>, which is not a case "
              "for {0}",
              dropRate.Type);
    return nullptr;
  }
  auto picture = PictureOf(collectible->EventInternalName);
  // Checked before the copy is made, so that a missing picture leaves no empty view under the
  // parent.
  if (!picture) return nullptr;
  auto& view = Instantiate(*this, &parent);
  view.EventImage->SetCachedTexture(std::move(picture));
  return &view;
}

// Replaces the base version without calling it, so Chance() is not read here. A drop rate of
// another class, or a pack outside the table, leaves the label as it was.
void ZappyDropRatesRewardView::ShowChance(const RewardDropRate& dropRate) {
  const auto* item = dynamic_cast<const AllocatedItemRewardDropRate*>(&dropRate);
  if (!item) return;
  const auto* odds = std::ranges::find(kZappyDropRates, item->RewardPackAssetId, &ZappyDropRateChance::PackAssetId);
  if (odds == std::end(kZappyDropRates)) return;
  // Reuses the key set in the template; for the Gold pack the two arguments are "1" and "147M".
  ZappyChance->Translate(ZappyChance->TranslationKey, {odds->WinChance, odds->TotalPoolSize});
}

}  // namespace qs::rewards
