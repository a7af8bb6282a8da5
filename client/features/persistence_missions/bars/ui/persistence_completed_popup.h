/*
 * Announces a completed mission with a claim button, a reward and a rewards count. The mission
 * reaches the presenter as a payload and stays there as a shared pointer, while the view is filled
 * through Configure, which takes the mission together with the count.
 */
#pragma once

#include <memory>

#include "client/features/persistence_missions/persistence_reward_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::missions {
// A forward declaration is enough here, because the presenter keeps the models and the command
// only as references.
class IMissionsModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}

namespace qs::persistence_missions {

class IOpenPersistenceGamePopupCommand;

class PersistenceCompletedPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<Text> RewardsCount{"_rewardsCount"};
  Ref<PersistenceRewardView> PersistenceReward{"_persistenceReward"};
  Ref<GameObject> MoreRewardsIndicator{"_moreRewardsIndicator"};

  void Configure(const std::shared_ptr<missions::Mission>& mission, int rewardsCount);
};

// Celebrates a completed mission and leads to the popup in which the player claims its rewards.
class PersistenceCompletedPopupPresenter final : public views::BaseClosablePresenter<PersistenceCompletedPopupView>,
                                                 public views::IPayloadReceiver<std::shared_ptr<missions::Mission>> {
 public:
  // Taken by value and moved, so the presenter shares ownership of the mission. Until this has run
  // _mission is null, and whatever reads it depends on the payload having come first.
  void SetPayload(std::shared_ptr<missions::Mission> mission) override { _mission = std::move(mission); }
  void Initialize() override;

 private:
  void OnTransitionInFinished() override;
  void OnCloseClicked();
  void OnClaimClicked();

  IOpenPersistenceGamePopupCommand& _openPopup = Inject<IOpenPersistenceGamePopupCommand>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  std::shared_ptr<missions::Mission> _mission;
};

}  // namespace qs::persistence_missions
