/*
 * Declares four small components that show different sorts of reward through the common reward
 * view interface. They do not keep the reward: what is visible lives in the texts, pictures and
 * timers they refer to, and can be replaced by configuring the view again.
 */
#pragma once

#include "client/features/rewards/item_views/reward_view.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// An item that lasts for a limited time.
class TimedRewardView final : public Component, public IRewardView {
 public:
  Ref<Text> Duration{"_durationText"};
  // Required, because Show dereferences it for every duration.
  Asset<widgets::VerboseTimerFormat> Format{"_timerFormat"};

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) override;
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;

 private:
  // Both ways of configuring end here, so a single item and a total are written alike.
  void Show(std::int64_t seconds);
};

// Extra plays of the hold-and-spin bonus.
class HoldAndSpinBonusRewardView final : public Component, public IRewardView {
 public:
  Ref<Text> Amount{"_amount"};
  Ref<GameObject> AmountPanel{"_amountPanel", Presence::Optional};

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) override;
  // Sums the amounts of all rewards; an empty list shows 0.
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;
};

// What a live-ops event collects, with the event's picture.
class LiveOpsItemRewardView final : public Component, public IRewardView {
 public:
  // If it is absent, the view shows the picture alone.
  Ref<Text> Amount{"_amount", Presence::Optional};
  Ref<widgets::DownloadableImage> Picture{"_image"};

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) override;
  // Does nothing unless the first reward is a collectible with a value.
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;

 private:
  // Requires the reward's Value to be set; both callers check it.
  void Show(const api::shared::ILiveOpsCollectibleReward& reward, std::int64_t amount);
};

// A spark that starts a frenzy of some seconds.
class FrenzySparkRewardView final : public Component, public IRewardView {
 public:
  // Without this button, nothing in the class opens the tooltip.
  Ref<Button> InfoButton{"_infoButton", Presence::Optional};
  Ref<widgets::VerboseTimer> Timer{"_timer"};
  Ref<widgets::AutoHideOnTimeOut> Tooltip{"_autoHideTooltip", Presence::Optional};

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) override;
  // Hands the first reward to Configure and ignores the others.
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;

 private:
  // Connects the info button to the tooltip, if there is a button.
  void OnCreated() override;
};

}  // namespace qs::rewards
