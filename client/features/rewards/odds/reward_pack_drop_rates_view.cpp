/*
 * Runs the row of items in an odds popup and the two overlays above it, the hint of a reward and
 * the explanation of time-limited rewards. Each created item reports its clicks and its scrolling
 * to the view, which opens or hides the overlays in response. The number of created items decides
 * how wide the row becomes, so SetupScrollView has to follow the last CreateDropRatesItemView.
 */
#include "client/features/rewards/odds/reward_pack_drop_rates_view.h"

#include <algorithm>

#include "engine/assets/skeleton_rule.h"

namespace qs::rewards {
namespace {

// The field is declared with the base type BaseDropRatesItemView, so this rule names the concrete
// type to make for it. The constant exists for the call, which runs during static initialisation.
// The string must equal the one in the field's declaration.
const bool kItemsListPacks = AmendSkeleton<RewardPackDropRatesView>(
    "_itemTemplate", {.Make = &ComponentType::Of<RewardPackDropRatesItemView>()});

}  // namespace

BaseDropRatesItemView& RewardPackDropRatesView::CreateDropRatesItemView(const RewardPackDropRatesList& packs,
                                                                        bool isSelected) {
  auto& item = ItemTemplate.Create(&ItemContainer->Owner());
  item.Initialise(packs, isSelected);
  item.RewardIconButtonPressed += {this, &RewardPackDropRatesView::OnRewardIconClicked};
  item.TimeLimitedRewardInfoButtonPressed += {this, &RewardPackDropRatesView::OnTimeLimitedInfoClicked};
  item.ItemInfoViewsScrollRectValueChanged += {this, &RewardPackDropRatesView::OnItemScrolled};
  // SetupScrollView computes the row's width from this count, so an item added in another way
  // would not be given room.
  ++_itemCount;
  return item;
}

// The first press closes only the explanation if it is open; the next one closes the popup.
void RewardPackDropRatesView::OnBackButtonPressed() {
  InfoPanel->Container->IsActive() ? InfoPanel->SetActive(false) : BaseClosableView::OnBackButtonPressed();
}

void RewardPackDropRatesView::SetupScrollView(int selectedIndex) {
  const float itemWidth = ItemTemplate.Original().Rect().Size().X;
  const float total = itemWidth * static_cast<float>(_itemCount) + 2 * ScrollRectOffset;
  // A row that fits keeps its size and position. Two items of 300 need 2 * 300 + 2 * 20 = 640, so
  // nothing changes in a width of 700.
  if (Scroll->Rect().Size().X >= total) return;

  ItemContainer->SetSize(Axis::Horizontal, total);
  const float viewport = Scroll->View().Size().X;
  // The middle of the selected item minus half the viewport. For item 2 of width 300 in a viewport
  // of 600 that is 2.5 * 300 + 20 - 300 = 470.
  const float centred = (static_cast<float>(selectedIndex) + CentreFocusOffset) * itemWidth + ScrollRectOffset -
                        CentreFocusOffset * viewport;
  // Keeps the row's ends from being pulled into the viewport. With three items the row is 940
  // wide, so 470 is cut to 940 - 600 = 340; for item 0 the result of -130 becomes 0.
  const float offset = std::max(0.0f, std::min(centred, total - viewport));
  // The content moves left to show what lies further right, hence the minus sign.
  Scroll->Content->SetAnchoredPosition({-offset, Scroll->Content->AnchoredPosition().Y});
}

void RewardPackDropRatesView::OnRewardIconClicked(const std::shared_ptr<const RewardDropRate>& dropRate,
                                                  GameObject& anchor) {
  Tooltip->SetActive(*dropRate, anchor);
}

void RewardPackDropRatesView::OnTimeLimitedInfoClicked() {
  Tooltip->SetDisabled();
  InfoPanel->SetActive(true);
}

void RewardPackDropRatesView::OnItemScrolled(const RectTransform& viewport) {
  if (!Tooltip->IsActive()) return;
  const auto visible = viewport.WorldCorners();
  const auto tooltip = Tooltip->Rect().WorldCorners();
  // Corner 1 gives the upper edge and corner 0 the lower one. The hint goes as soon as either of
  // its edges leaves the visible part, not only when all of it is outside.
  if (tooltip[1].Y > visible[1].Y || tooltip[0].Y < visible[0].Y) Tooltip->SetDisabled();
}

}  // namespace qs::rewards
