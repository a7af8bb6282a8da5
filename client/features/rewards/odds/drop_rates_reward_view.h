#pragma once

#include <memory>

#include "client/features/rewards/odds/reward_drop_rates.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Shows one kind of reward with its chance. A template of this class creates its own copies.
class RewardPackDropRatesRewardView : public Component {
 public:
  // With the object at which the hint belongs.
  Event<const std::shared_ptr<const RewardDropRate>&, GameObject&> RewardIconClicked;

  Ref<Text> ChanceText{"_chanceText", Presence::Optional};
  Ref<GameObject> TooltipAnchor{"_tooltipAnchor"};
  Ref<Button> IconButton{"_iconButton"};

  // Returns null if this kind of view cannot show the reward.
  virtual RewardPackDropRatesRewardView* GetRewardIconWithChance(const RewardDropRate& dropRate,
                                                                 GameObject& parent) const;
  void SetChance(std::shared_ptr<const RewardDropRate> dropRate);

 protected:
  virtual void ShowChance(const RewardDropRate& dropRate);

 private:
  void OnCreated() override;
  void OnIconClicked();

  std::shared_ptr<const RewardDropRate> _dropRate;
};

// Shows the picture of a live-ops event.
class LiveOpsRewardPackDropRatesRewardView final : public RewardPackDropRatesRewardView {
 public:
  Ref<widgets::DownloadableImage> EventImage{"_eventImage"};

  // Returns null unless the event is running.
  RewardPackDropRatesRewardView* GetRewardIconWithChance(const RewardDropRate& dropRate,
                                                         GameObject& parent) const override;
};

// Shows the chance of a zappy as "1 in 147M". The key in the template has a placeholder for each of the two numbers.
class ZappyDropRatesRewardView final : public RewardPackDropRatesRewardView {
 public:
  Ref<widgets::Localizable> ZappyChance{"_zappyChance"};

 private:
  void ShowChance(const RewardDropRate& dropRate) override;
};

// Shows the fragment of a charm.
class ShardsSummonDropRatesRewardView final : public RewardPackDropRatesRewardView {
 public:
  Ref<GameObject> CharmFragmentContainer{"_charmFragmentContainer"};
};

}  // namespace qs::rewards
