#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_rings.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_movement.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_segment_item.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator_hash.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// The wheel with one or two rings of ten segments. It spins once: when the player taps, or by itself after a while.
class ZarnelWheelView final : public Component {
 public:
  using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;

  static constexpr int WheelTotalPositions = 10;
  static constexpr float SegmentDegrees = ZarnelWheelMovement::FullTurn / WheelTotalPositions;
  static constexpr AnimatorHash Claim = "Claim";  // a bool of the shown wheel's animator: it has landed

  Event<> OnSpinButtonClick;
  Event<> WheelSpinFinished;  // it is up to speed and waits for SetTargetRewards
  Event<const Rewards&> WheelTargetReached;

  Ref<GameObject> SingleTierWheel{"_singleTierWheelTransform"};
  RefList<ZarnelWheelSegmentItem> SingleTierSegments{"_singleTierSegmentItems"};
  Ref<ZarnelWheelMovement> SingleTierMovement{"_singleTierOuterWheel"};
  Ref<GameObject> TwoTierWheel{"_twoTierWheelTransform"};
  RefList<ZarnelWheelSegmentItem> TwoTierOuterSegments{"_twoTierOuterSegmentItems"};
  RefList<ZarnelWheelSegmentItem> TwoTierInnerSegments{"_twoTierInnerSegmentItems"};
  Ref<ZarnelWheelMovement> TwoTierOuterMovement{"_twoTierOuterWheel"};
  Ref<ZarnelWheelMovement> TwoTierInnerMovement{"_twoTierInnerWheel"};
  Ref<Button> SpinButton{"_spinButton", Presence::Optional};                // missing where the wheel is only shown
  Setting<float> SpinButtonTimeout{"_spinButtonTimeoutForAutoTrigger", 4};  // in seconds
  Setting<bool> CanSpin{"_canSpin", true};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Asset<ValueRewardIconConfig> CoinIcons{"_coinIconConfig", Presence::Optional};

  void ConfigureZarnelWheel(ZarnelWheelRings rings);
  void InitiateTimedSpin();
  void StartSpin();
  // Lands each ring on what it has won: the outer one on the first reward, the inner one on the second.
  void SetTargetRewards(Rewards won);
  // Shows a reward outside of the rings, with the picture that its amount has on them.
  void ConfigureRewardSegmentItem(ZarnelWheelSegmentItem& segment, const std::shared_ptr<rewards::IReward>& reward,
                                  const rewards::RewardViewProvider& views) const;

 private:
  ZarnelWheelMovement& OuterMovement() const {
    return _rings.IsTwoTier() ? *TwoTierOuterMovement : *SingleTierMovement;
  }
  const TemplateRef<GameObject>* IconOf(std::int64_t amount) const;
  Routine SpinAfterTimeout();
  void TriggerSpin();
  void OnInitialSpinComplete() { WheelSpinFinished(); }
  void OnOuterTargetReached();
  void OnInnerTargetReached();
  void FinishLanding();

  ZarnelWheelRings _rings;
  std::vector<std::int64_t> _rewardValues;  // the different amounts of coins on the outer ring
  Rewards _collectedRewards;
  bool _spinTriggered = false;
  bool _outerWheelTargetReached = false;
  bool _innerWheelTargetReached = false;
};

}  // namespace qs::zarnel
