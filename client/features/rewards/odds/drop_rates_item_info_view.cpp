/*
 * Fills the list of one pack's rewards with their odds. SetupView reads the drop rates, sorts them
 * by chance, splits them by resource type and hands each group to Fill, which has the provider
 * create the views. Taps travel the other way, from a reward view through this class's own events
 * to whoever subscribed.
 */
#include "client/features/rewards/odds/drop_rates_item_info_view.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/rewards/odds/drop_rate_kind.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::rewards {

void BaseDropRatesItemInfoView::OnCreated() {
  TimeLimitedInfoButton->Clicked += {this, &BaseDropRatesItemInfoView::OnTimeLimitedInfoClicked};
}

BaseDropRatesItemInfoView::DropRates BaseDropRatesItemInfoView::ReadDropRates(
    const RewardPackRewardDropRates& pack) const {
  try {
    return pack.DropRates.ToVector();
  } catch (const Exception& failure) {
    // With the empty list returned here, SetupView hides the header and both groups but keeps the
    // pack's picture and name.
    Log::Warn(this, "The rewards of {0} cannot be shown: {1}", pack.AssetId, failure.what());
    return {};
  }
}

RewardPackDropRatesRewardView* BaseDropRatesItemInfoView::AddRewardView(
    const std::shared_ptr<const RewardDropRate>& dropRate, GameObject& parent) {
  auto* view = RewardViews->CreateRewardView(*dropRate, parent);
  if (!view) {
    Log::Warn(this, "The view from {0} is null", dropRate->Type);
    return nullptr;
  }
  // The view keeps this drop rate and sends it back with a tap; without one, a tap raises nothing.
  view->SetChance(dropRate);
  view->RewardIconClicked += {this, &BaseDropRatesItemInfoView::OnRewardIconClicked};
  return view;
}

void BaseDropRatesItemInfoView::OnRewardIconClicked(const std::shared_ptr<const RewardDropRate>& dropRate,
                                                    GameObject& anchor) {
  RewardIconButtonPressed(dropRate, anchor);
}

// Each call adds reward views and removes none, so an instance is set up once, for one pack.
void RewardPackDropRatesItemInfoView::SetupView(const RewardPackRewardDropRates& pack) {
  PackImage->SetSprite(Icons->GetAsset(pack.AssetId));
  PackName->SetText(pack.Name);

  auto dropRates = ReadDropRates(pack);
  // Equal chances keep the pack's order: 5, 40, 5 becomes 40 and then the two 5s as they came.
  std::ranges::stable_sort(dropRates, std::greater(), &RewardDropRate::Chance);
  DropRates permanent;
  DropRates timeLimited;
  for (auto& each : dropRates) {
    const auto type = RewardExtensions::GetResourceType(each->Type);
    // A reward whose resource type is neither of these two lands in no group and is not shown.
    if (type == RewardPackRewardResourceType::Permanent) permanent.push_back(each);
    if (type == RewardPackRewardResourceType::TimeLimited) timeLimited.push_back(each);
  }
  TimeLimitedHeader->SetActive(!timeLimited.empty());
  Fill(*PermanentRewards, std::move(permanent));
  Fill(*TimeLimitedRewards, std::move(timeLimited));
  RebuildLayout(*RewardsParent);
}

void RewardPackDropRatesItemInfoView::Fill(GameObject& container, DropRates dropRates) {
  container.SetActive(!dropRates.empty());
  const auto isZappy = [](const auto& each) { return KindOf(*each) == DropRateKind::Zappy; };
  const auto zappy = std::ranges::find_if(dropRates, isZappy);
  // Rotating keeps the others in order: A, Zappy, B, C becomes A, B, C, Zappy.
  if (zappy != dropRates.end()) std::rotate(zappy, zappy + 1, dropRates.end());  // it comes last, whatever its chance
  // The returned view is not needed here, and a reward that gets none has already been logged.
  for (const auto& each : dropRates) AddRewardView(each, container);
}

}  // namespace qs::rewards
