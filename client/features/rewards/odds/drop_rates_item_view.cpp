/*
 * Builds one item of an odds popup, with an info view for each known pack. The events of those
 * views are raised again as the item's own, so a listener needs to subscribe only to the item.
 */
#include "client/features/rewards/odds/drop_rates_item_view.h"

#include "client/features/rewards/packs/reward_packs_sorter_util.h"

namespace qs::rewards {

void BaseDropRatesItemView::OnCreated() {
  InfoScroll->ValueChanged += {this, [this](Vector2) { OnScrolled(); }};
}

void BaseDropRatesItemView::Initialise(const RewardPackDropRatesList&, bool isHighlighted) {
  Highlight->SetActive(isHighlighted);
}

void BaseDropRatesItemView::ForwardEventsOf(BaseDropRatesItemInfoView& info) {
  info.RewardIconButtonPressed += {this, &BaseDropRatesItemView::OnRewardIconClicked};
  info.TimeLimitedRewardInfoButtonPressed += {this, &BaseDropRatesItemView::OnTimeLimitedInfoClicked};
}

void BaseDropRatesItemView::OnRewardIconClicked(const std::shared_ptr<const RewardDropRate>& dropRate,
                                                GameObject& anchor) {
  RewardIconButtonPressed(dropRate, anchor);
}

void RewardPackDropRatesItemView::Initialise(const RewardPackDropRatesList& packs, bool isHighlighted) {
  BaseDropRatesItemView::Initialise(packs, isHighlighted);
  // Works on a copy, as the caller's list is const. The nulls must go before the header check, the
  // sort and the dereference in the loop.
  auto known = packs;
  std::erase(known, nullptr);
  InfoHeader->SetActive(!known.empty());
  for (const auto& each : RewardPacksSorterUtil::SortDescendingByPriority(std::move(known))) {
    auto& info = InfoTemplate.Create(InfoContainer.Get());
    info.SetupView(*each);
    // Without this, taps inside the new info view would not get past it.
    ForwardEventsOf(info);
  }
}

}  // namespace qs::rewards
