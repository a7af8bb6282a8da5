/*
 * Fills the drop rates popup from the top down. The view makes a panel for each summon, the panel
 * shows the header and cost for its shard type, and an info block made from the panel's template
 * lists the rewards. The view model is only handed along until the block uses it to sort the
 * rewards and build their fragments.
 */
#include "client/features/charms/odds/ui/shards_summon_drop_rates_view.h"

#include <string>

#include "client/features/charms/models/charm_data.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::charms {
namespace {

// Makes the items of the base view ShardsSummonDropRatesItemView components, which the cast in
// ShardsSummonDropRatesView::SetupView relies on. The constant exists only so that the call runs
// during static initialization.
const bool kItemsAreSummons = AmendSkeleton<ShardsSummonDropRatesView>(
    "_itemTemplate", {.Make = &ComponentType::Of<ShardsSummonDropRatesItemView>()});

}  // namespace

void ShardsSummonDropRatesItemInfoView::SetupView(const rewards::RewardPackDropRatesList& packs,
                                                  const ShardsSummonDropRatesViewModel& viewModel) {
  PackHeader->SetActive(false);
  TimeLimitedHeader->SetActive(false);
  // The rates of all packs go into one list before sorting, so that the charms are ordered across
  // packs and not within each.
  DropRates dropRates;
  for (const auto& each : packs) {
    const auto pack = ReadDropRates(*each);
    dropRates.insert(dropRates.end(), pack.begin(), pack.end());
  }
  for (const auto& [charm, dropRate] : SortByCharm(dropRates, viewModel.CharmsModel)) {
    auto* view = dynamic_cast<rewards::ShardsSummonDropRatesRewardView*>(AddRewardView(dropRate, *PermanentRewards));
    // A reward with another kind of view keeps its row, but gets no fragment.
    if (!view) continue;
    FragmentBuilder->BuildFragment(viewModel.IconDownloadManager, *charm, view->CharmFragmentContainer.Get());
  }
  RebuildLayout(*RewardsParent);
}

void ShardsSummonDropRatesItemView::SetupView(const ShardSummonDropRatesData& summon,
                                              const ShardsSummonDropRatesViewModel& viewModel) {
  // Any type other than Normal gets the advanced header and cost.
  const bool isBasic = summon.ShardType == CharmsShardType::Normal;
  BasicSummonHeader->SetActive(isBasic);
  AdvancedSummonHeader->SetActive(!isBasic);
  BasicCost->Owner().SetActive(isBasic);
  AdvancedCost->Owner().SetActive(!isBasic);
  (isBasic ? BasicCost : AdvancedCost)->SetText(std::to_string(summon.Cost));

  InfoHeader->SetActive(!summon.DropRates.empty());
  // A summon without rates still shows its header and cost, but has no info block.
  if (summon.DropRates.empty()) return;
  auto& info = InfoTemplate.Create(InfoContainer.Get());
  info.SetupView(summon.DropRates, viewModel);
  ForwardEventsOf(info);
}

void ShardsSummonDropRatesView::SetupView(const std::vector<ShardSummonDropRatesData>& summons,
                                          const ShardsSummonDropRatesViewModel& viewModel) {
  for (const auto& each : summons) {
    auto& item = CreateDropRatesItemView(each.DropRates, false);
    if (auto* panel = dynamic_cast<ShardsSummonDropRatesItemView*>(&item)) panel->SetupView(each, viewModel);
  }
  CloseButtonContainer->SetSiblingIndex(static_cast<int>(summons.size()));  // right behind the panels
  Scroll->Horizontal = false;
  PopupAnimator->SetTrigger("Show");
}

}  // namespace qs::charms
