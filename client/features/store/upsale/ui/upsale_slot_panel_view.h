#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/store/upsale/ui/upsale_reward_data.h"

namespace qs::store {

// One line of the win panel: the winnings of one type.
class UpsaleSlotPanelRewardView final : public Component {
 public:
  Ref<Image> RewardIconImage{"_rewardIconImage"};
  Ref<Text> RewardText{"_rewardText"};
  Ref<GameObject> Plus{"_plus", Presence::Optional};

  void Setup(std::shared_ptr<const Sprite> icon, std::string text, std::shared_ptr<Font> font);
  void SetIcon(std::shared_ptr<const Sprite> icon) { RewardIconImage->SetSprite(std::move(icon)); }
  void AddWin(std::int64_t amount);
  // From 0 to the amount won.
  void CountUp(float seconds);

 private:
  void ShowAmount(std::int64_t amount);

  std::int64_t _winAmount = 0;
};

// Shows what the offer brings, and then what it has brought.
class UpsaleSlotPanelView final : public Component {
 public:
  Ref<GameObject> PlusImage{"_plusImage"};
  Ref<Animator> PanelAnimator{"_panelAnimator"};
  Ref<Image> RewardIconImage{"_rewardIconImage"};
  Ref<Text> RewardText{"_rewardText"};
  Ref<UpsaleSlotPanelRewardView> MainWinRewardView{"_mainWinRewardView"};
  TemplateRef<UpsaleSlotPanelRewardView> RewardPanelTemplate{"_rewardPanelTemplate"};
  Ref<GameObject> SecondaryRewardParent{"_secondaryRewardTransform"};
  Ref<GameObject> SecondaryWinRewardParent{"_secondaryWinRewardTransform"};
  Setting<float> AwardTickDuration{"_awardTickDuration", 5};

  void SetMainReward(const UpSaleRewardData& look, const std::shared_ptr<const Sprite>& icon);
  void AddSecondaryReward(const UpSaleRewardData& look);
  // Null for a type that was not added.
  UpsaleSlotPanelRewardView* SecondaryReward(api::shared::AwardType type) const;

  void SetSpinning(bool isSpinning) { PanelAnimator->SetBool("IsSpinning", isSpinning); }
  void ShowWins(bool areSeveral);

 private:
  std::vector<std::pair<api::shared::AwardType, Handle<UpsaleSlotPanelRewardView>>> _secondaryRewards;
};

}  // namespace qs::store
