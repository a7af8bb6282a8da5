#pragma once

#include <memory>

#include "base/event.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_view_model.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/effects/graphics/radial_segment.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::offers {

// A product's place on the dial, in degrees from its start.
struct DialADealSegmentViewModel {
  DialADealProduct Product;
  std::shared_ptr<rewards::RewardViewProvider> RewardViews;
  float StartAngle = 0;
  float AnglePerChild = 0;
  int Position = 0;  // among the segments
};

// The amount of a segment's extra reward, which looks different while the segment is selected.
class DialADealSegmentRewardView final : public Component {
 public:
  Ref<Text> SelectedRewardText{"_selectedRewardText"};
  Ref<Text> UnSelectedRewardText{"_unSelectedRewardText"};

  // The reward's view writes the amount into the unselected text only.
  void CloneUnselectedValue() { SelectedRewardText->SetText(UnSelectedRewardText->GetText()); }
  void SetSelected(bool isSelected);

 private:
  void OnCreated() override { SetSelected(false); }
};

// Moves a segment to its place, and shows its state.
class DialADealSegmentAnimationManager final : public Component {
 public:
  static constexpr AnimatorHash IsSelectedProp = "IsSelected";
  static constexpr AnimatorHash TierNumber = "Tier";
  static constexpr AnimatorHash ShowSegment = "ShowSegment";
  static constexpr AnimatorHash IsExpired = "IsExpired";

  Ref<Animator> SegmentAnimator{"_animator"};
  Ref<effects::RadialSegment> Segment{"_segment"};

  void Initialize(const DialADealSegmentViewModel& model);
  // Sweeps out from the dial's start to the segment's far edge. Then the near edge follows to its place.
  Task<> AnimateSegment(float seconds, float delay, CancellationToken token);
  void SetSelected(bool isSelected) { SegmentAnimator->SetBool(IsSelectedProp, isSelected); }
  void SetExpired() { SegmentAnimator->SetTrigger(IsExpired); }

 private:
  using SetAngle = void (effects::RadialSegment::*)(float);

  Task<> AnimateAngle(SetAngle set, float from, float to, float seconds, CancellationToken token);

  float _startAngle = 0;
  float _anglePerChild = 0;
  bool _isCheapest = true;
};

// One product on the dial.
class DialADealSegmentView final : public Component {
 public:
  static constexpr const char* BonusPercentageFormat = "+{0}%<sprite=0>";

  Event<int> SegmentSelected;  // carries the position

  Ref<effects::RadialSegment> Segment{"_segment", Presence::Optional};  // unused, but templates set it
  Ref<DialADealSegmentAnimationManager> Animations{"_animationManager"};
  Ref<Button> SelectButton{"_button"};
  Ref<GameObject> RewardsParent{"_rewardsParent"};
  Ref<Text> SelectedDealBonus{"_selectedDealBonus"};
  Ref<Text> DeselectedDealBonus{"_deSelectedDealBonus"};

  bool IsSelected() const { return _isSelected; }

  void Setup(const DialADealSegmentViewModel& model);
  Task<> AnimateSegment(float seconds, float delay, CancellationToken token);
  void SelectSegment();
  void DeselectSegment();
  void SegmentExpired();
  void SetInteractability(bool isInteractable) { SelectButton->Interactable = isInteractable; }

 private:
  void OnCreated() override { SelectButton->Clicked += {this, &DialADealSegmentView::SegmentClicked}; }
  void SegmentClicked();
  void SetSelected(bool isSelected);
  void ShowExtraReward(const DialADealSegmentViewModel& model);

  int _position = 0;
  bool _isSelected = false;
  Handle<DialADealSegmentRewardView> _rewardView;
};

}  // namespace qs::offers
