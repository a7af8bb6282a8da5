#pragma once

#include "client/features/rewards/odds/drop_rates_item_info_view.h"
#include "engine/ui/scroll_view.h"

namespace qs::rewards {

// The base of the items in the row of an odds popup. An item stands for a product or a pack.
class BaseDropRatesItemView : public Component {
 public:
  // With the object at which the hint belongs.
  Event<const std::shared_ptr<const RewardDropRate>&, GameObject&> RewardIconButtonPressed;
  Event<> TimeLimitedRewardInfoButtonPressed;
  Event<const RectTransform&> ItemInfoViewsScrollRectValueChanged;  // with the item's viewport

  Ref<GameObject> Highlight{"_highlight"};
  Ref<GameObject> InfoHeader{"_infoHeader"};
  Ref<GameObject> InfoContainer{"_infoContainer"};
  Ref<ScrollView> InfoScroll{"_infoScrollRect"};

  virtual void Initialise(const RewardPackDropRatesList& packs, bool isHighlighted);

 protected:
  void ForwardEventsOf(BaseDropRatesItemInfoView& info);

 private:
  void OnCreated() override;
  void OnScrolled() { ItemInfoViewsScrollRectValueChanged(InfoScroll->View()); }
  void OnRewardIconClicked(const std::shared_ptr<const RewardDropRate>& dropRate, GameObject& anchor);
  void OnTimeLimitedInfoClicked() { TimeLimitedRewardInfoButtonPressed(); }
};

// Lists packs below each other, the rarest first.
class RewardPackDropRatesItemView : public BaseDropRatesItemView {
 public:
  TemplateRef<RewardPackDropRatesItemInfoView> InfoTemplate{"_infoTemplate"};

  // Skips packs that are null, of which the odds are not known.
  void Initialise(const RewardPackDropRatesList& packs, bool isHighlighted) override;
};

}  // namespace qs::rewards
