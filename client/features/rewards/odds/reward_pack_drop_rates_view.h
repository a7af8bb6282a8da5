#pragma once

#include "client/features/rewards/odds/drop_rates_item_info_panels.h"
#include "client/features/rewards/odds/drop_rates_item_view.h"
#include "client/gui/views/closable_view.h"

namespace qs::rewards {

// The base of the odds popups: a row of items that scrolls sideways. A popup creates its items in their order and then
// calls SetupScrollView:
//
//   void SetupView(const RewardPackDropRatesList& packs) {
//     for (const auto& each : packs) CreateDropRatesItemView({each}, false);
//     SetupScrollView(0);
//   }
class RewardPackDropRatesView : public views::BaseClosableView {
 public:
  static constexpr float ScrollRectOffset = 20;  // the margin at each end of the row
  static constexpr float CentreFocusOffset = 0.5f;

  Ref<RectTransform> ItemContainer{"_itemContainer"};
  Ref<ScrollView> Scroll{"_scrollRect"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  TemplateRef<BaseDropRatesItemView> ItemTemplate{"_itemTemplate"};
  Ref<RewardPackDropRatesItemInfoPanelView> InfoPanel{"_infoPanel"};
  Ref<RewardPackDropRatesItemInfoTooltipView> Tooltip{"_tooltip"};

  void SetLoadingStatus(bool isLoading) { LoadingPanel->SetActive(isLoading); }
  BaseDropRatesItemView& CreateDropRatesItemView(const RewardPackDropRatesList& packs, bool isSelected);
  void OnBackButtonPressed() override;

 protected:
  // Widens the row if it needs to scroll, and brings the selected item to the middle as far as the row allows.
  void SetupScrollView(int selectedIndex);

 private:
  void OnRewardIconClicked(const std::shared_ptr<const RewardDropRate>& dropRate, GameObject& anchor);
  void OnTimeLimitedInfoClicked();
  void OnItemScrolled(const RectTransform& viewport);

  int _itemCount = 0;
};

}  // namespace qs::rewards
