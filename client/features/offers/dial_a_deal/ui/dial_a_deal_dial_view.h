#pragma once

#include <vector>

#include "client/features/offers/dial_a_deal/ui/dial_a_deal_segment_view.h"
#include "client/gui/widgets/coin_pile_picker.h"
#include "engine/ui/image.h"

namespace qs::offers {

// Shows the coins of the selected product.
class DialADealCoinsView final : public Component {
 public:
  static constexpr AnimatorHash SegmentIndex = "Tier";
  static constexpr int DealExpiredIndex = -1;

  Ref<widgets::CoinPilePicker> CoinPiles{"_coinPilePicker"};
  Ref<Text> CoinValue{"_coinValue"};
  Ref<Text> StrikeThroughCoinValue{"_strikeThroughCoinValue"};
  Ref<Image> CoinPileImage{"_coinPileImage"};
  Ref<Animator> CoinRewardAnimator{"_coinRewardAnimator"};

  void Setup(const DialADealProduct& product);
  void DealExpired() { CoinRewardAnimator->SetInteger(SegmentIndex, DealExpiredIndex); }
};

// Half a dial with a segment for each product.
class DialADealDialView final : public Component {
 public:
  static constexpr float TotalAngle = 180;

  Event<int> SegmentChanged;  // the player tapped a segment

  TemplateRef<DialADealSegmentView> SegmentTemplate{"_segmentView"};
  Ref<GameObject> SegmentsParent{"_segmentViewsParent"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<DialADealCoinsView> Coins{"_coinsView"};
  Setting<float> SegmentAnimationDuration{"_segmentAnimationDuration", 0.5f};  // in seconds

  const std::vector<Handle<DialADealSegmentView>>& Segments() const { return _segments; }

  void Initialize(const std::vector<DialADealProduct>& products, int defaultIndex);
  // Shows the segments one after the other, from the most expensive to the cheapest. Then the player can tap them.
  Task<> AnimateSegments(CancellationToken token);
  void SelectSegment(int index);
  // For good, because the time is up or a product was bought.
  void DealExpired();

 private:
  void SegmentClicked(int index);

  std::vector<Handle<DialADealSegmentView>> _segments;
  std::vector<DialADealProduct> _products;
  int _selectedSegment = 0;
  bool _isExpired = false;
};

}  // namespace qs::offers
