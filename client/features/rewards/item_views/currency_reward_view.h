#pragma once

#include <cstdint>

#include "client/features/rewards/item_views/reward_view.h"
#include "client/features/rewards/wrapped_reward.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// An amount of one currency.
class CurrencyRewardView : public Component, public IRewardView {
 public:
  Ref<Text> Amount{"_amount", Presence::Optional};
  Ref<Text> BaseAmount{"_baseAmount", Presence::Optional};  // the amount before a boost
  Ref<GameObject> BaseRewardContainer{"_baseRewardContainer", Presence::Optional};
  Setting<bool> Shrinks{"_shrink"};  // only round amounts: "15K", but "15,500"
  Setting<bool> ShrinksFromTenThousand{"_shrinkFromTenThousand"};
  Ref<RectTransform> IconSlotTransform{"_iconSlotTransform", Presence::Optional};  // for a subclass's own icon

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) override;
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;
  void Configure(std::int64_t amount) {
    if (Amount) SetAmount(amount);
  }

  void SetBaseReward(std::int64_t amount);
  void SetAmountActive(bool isActive);
  // Shows large amounts in short from now on.
  void SetShortenedAmount();

  // The type of the reward last given to Configure.
  WrappedRewardType ShownType() const { return _shownType; }

 private:
  void SetAmount(std::int64_t amount);
  std::string Format(std::int64_t amount) const;

  WrappedRewardType _shownType = WrappedRewardType::Unknown;
  std::int64_t _amountValue = 0;
};

}  // namespace qs::rewards
