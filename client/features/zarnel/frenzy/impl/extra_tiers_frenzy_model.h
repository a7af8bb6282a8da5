/*
 * Declares the model that the frenzy's handlers and tutorials ask about the running frenzy, its
 * end, its ticket, its mission and its slot button. Bindable properties announce changes, while
 * the remaining getters compute or return the state of the moment. Event handlers write that state
 * from the injected models, and they take effect once Initialize has subscribed them.
 */
#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/milestone_rewards_data.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
class ITierRewardsModel;
class IUncollectedRewardsModel;
}  // namespace qs::rewards

namespace qs::zarnel {

// The frenzy lasts as long as the player has its item. Two more items say how much the milestones grant meanwhile. The
// ticket consists of the same items, not yet collected.
class ExtraTiersFrenzyModel final : public Model, public IExtraTiersFrenzyModel {
 public:
  void Initialize() override;

  bindings::IBindableProperty<bool>& IsFrenzyActive() const override { return _isFrenzyActive; }
  bindings::IBindableProperty<bool>& HasFrenzyEnded() const override { return _hasFrenzyEnded; }
  // Acknowledges the end. Until this call HasFrenzyEnded stays true and the multiplier stays that
  // of the ended frenzy.
  void FrenzyEndSeen() override;
  // The time of the ticket if there is one, otherwise of the running frenzy.
  TimeSpan FrenzyTicketDuration() const override;
  // The extra share and not the factor: a factor of 1.5 gives 0.5, and no multiplier gives 0.
  float RewardMultiplierValue() const override { return GetRewardMultiplierValue() - 1; }
  std::int32_t FrenzyControlItemId() const override;

  // True as long as the reward that activates the frenzy is uncollected. The other two rewards of
  // a ticket do not count.
  bool IsTicketAvailable() const override { return FindTicket() != nullptr; }
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> GetFrenzyActivationUncollectedRewards() const override;

  bool IsFrenzyMissionAvailable() const override;
  std::shared_ptr<missions::Mission> FrenzyMission() const override { return _frenzyMission; }

  bindings::IBindableProperty<bool>& IsFrenzySlotButtonActive() const override { return _isFrenzySlotButtonActive; }
  std::string FrenzySlotButtonRedirectUrl() const override { return _frenzySlotButtonRedirectUrl; }

 private:
  void OnAccountChanged();
  void OnItemsUpdated();
  void ReadMilestoneRewards();
  // The whole factor, from which RewardMultiplierValue takes 1.
  float GetRewardMultiplierValue() const;
  void OnRewardTiersChanged();
  std::shared_ptr<rewards::IUncollectedReward> FindTicket() const;  // null without one
  void OnMissionsUpdated();
  void RefetchMissions();
  void ReadFeatureFlag();

  bindings::BindableProperty<bool> _isFrenzyActive;
  bindings::BindableProperty<bool> _hasFrenzyEnded;
  bindings::BindableProperty<bool> _isFrenzySlotButtonActive;
  // The pointer is const because the same object is handed to the tier rewards model on each item
  // update. Its contents are replaced, not the object.
  const std::shared_ptr<MilestoneRewardsData> _milestoneRewards = std::make_shared<MilestoneRewardsData>();
  // Null without a frenzy item. It may be set while the frenzy is inactive.
  std::shared_ptr<const api::shared::IAllocatedItem> _frenzyItem;
  std::shared_ptr<missions::Mission> _frenzyMission;
  std::string _frenzySlotButtonRedirectUrl;
  // Remembers a frenzy whose end has not been acknowledged, so that its end can be told from never
  // having had one.
  bool _wasFrenzyActive = false;
  float _previousRewardMultiplierValue = 0;  // of the frenzy that ran last

  account::IUserService& _account = Inject<account::IUserService>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
};

}  // namespace qs::zarnel
