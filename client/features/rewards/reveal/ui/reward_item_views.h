#pragma once

#include <string>

#include "client/features/rewards/reveal/ui/reward_item_view.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/verbose_timer_format.h"
#include "engine/assets/asset_field.h"

namespace qs::rewards {

class RewardPackRevealOrbCurrencyRewardItemView final : public RewardPackRevealOrbRewardItemView {
 public:
  Setting<bool> ShrinkAmount{"_shrinkAmount"};

 private:
  std::string GetFormattedValue(std::int64_t value) const override;
  std::int64_t GetRewardValue(const std::shared_ptr<IReward>& reward) const override;
};

// Counts boxes of cards.
class RewardPackRevealOrbCollectableBoxRewardItemView final : public RewardPackRevealOrbRewardItemView {
 public:
  bool IsRewardSupported(const std::shared_ptr<IReward>& reward) const override;

 private:
  std::string GetFormattedValue(std::int64_t value) const override { return std::to_string(value); }
  std::int64_t GetRewardValue(const std::shared_ptr<IReward>& reward) const override;
};

// Belongs to the first collectible that it shows, for the rest of its life.
class RewardPackRevealOrbLiveOpsItemRewardItemView final : public RewardPackRevealOrbRewardItemView {
 public:
  Ref<widgets::DownloadableImage> Picture{"_image"};

  bool IsRewardSupported(const std::shared_ptr<IReward>& reward) const override;
  void AddReward(const std::shared_ptr<IReward>& reward, bool revealAtOnce) override;
  void Prepare(const std::shared_ptr<IReward>& reward) override { SetCachedIcon(reward); }

 private:
  std::string GetFormattedValue(std::int64_t value) const override;
  std::int64_t GetRewardValue(const std::shared_ptr<IReward>& reward) const override;
  void SetCachedIcon(const std::shared_ptr<IReward>& reward);

  std::string _eventInternalName;  // empty until it belongs to a collectible
  std::string _collectibleInternalName;
};

// Shows for how long the player gets an item.
class RewardPackRevealOrbTimeRewardItemView final : public RewardPackRevealOrbRewardItemView {
 public:
  Asset<widgets::VerboseTimerFormat> TimerFormat{"_timerFormat"};

 private:
  std::string GetFormattedValue(std::int64_t value) const override;
  std::int64_t GetRewardValue(const std::shared_ptr<IReward>& reward) const override;
};

// Shows the points of a single wildcard, or the number of several.
class RewardPackRevealOrbWildCardRewardItemView final : public RewardPackRevealOrbRewardItemView {
 public:
  bool IsRewardSupported(const std::shared_ptr<IReward>& reward) const override;
  void AddReward(const std::shared_ptr<IReward>& reward, bool revealAtOnce) override;
  void Clear() override;
  void ResetNewValue() override;

 private:
  std::string GetFormattedValue(std::int64_t value) const override;
  std::int64_t GetRewardValue(const std::shared_ptr<IReward>& reward) const override;

  int _count = 0;
};

// Has no value. A near miss disappears again once it was seen.
class RewardPackRevealZappyRewardItemView final : public RewardPackRevealOrbRewardItemView {
 public:
  bool IsRewardSupported(const std::shared_ptr<IReward>& reward) const override;
  void RevealValue() override;

 private:
  std::string GetFormattedValue(std::int64_t) const override { return ""; }
  std::int64_t GetRewardValue(const std::shared_ptr<IReward>&) const override { return 0; }
};

}  // namespace qs::rewards
