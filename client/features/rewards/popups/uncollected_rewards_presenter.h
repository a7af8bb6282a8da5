#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/views/base_presenter.h"
#include "engine/math.h"

namespace qs::charms {
class IUncollectedRewardsViewModelFactory;
}

namespace qs::rewards {

class IUncollectedRewardsView;

// What all popups with a claim button have in common. Derive from UncollectedRewardsPresenter.
class ClaimingPresenter : public views::ClosablePresenter {
 public:
  ClaimingPresenter();

  void Initialize() override;

 protected:
  // Call before ConfigureView.
  void SetRewards(RewardSeq rewards);
  bool HasRewardPackReward() const { return _hasRewardPackReward; }
  // Shows the rewards.
  void ConfigureView();
  // For rewards that the backend has paid already: keeps what IUncollectedRewardsCollectionHelper::Withhold returns.
  void WithholdUntilClaimed(std::vector<std::shared_ptr<void>> amounts) { _withheld = std::move(amounts); }

  // Called when the player claims. The token is cancelled when the popup closes; whatever the backend was asked to
  // collect must still arrive then.
  virtual Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) = 0;

 private:
  void OnClaimed(Vector3 claimButtonPosition);
  Task<> Claim(Vector3 claimButtonPosition);

  const Handle<IUncollectedRewardsView> _popup;
  charms::IUncollectedRewardsViewModelFactory& _viewModels = Inject<charms::IUncollectedRewardsViewModelFactory>();
  RewardSeq _rewards;
  bool _hasRewardPackReward = false;
  std::vector<std::shared_ptr<void>> _withheld;
};

// The base of the presenters of popups that list rewards above a claim button:
//
//   class SeasonRewardsPresenter final : public UncollectedRewardsPresenter<SeasonRewardsView>,
//                                        public views::IPayloadReceiver<SeasonRewards> {
//    public:
//     void SetPayload(SeasonRewards payload) override { SetRewards(payload.Items); }
//     void Initialize() override {
//       UncollectedRewardsPresenter::Initialize();
//       ConfigureView();
//     }
//
//    private:
//     Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
//   };
template <class TView>
class UncollectedRewardsPresenter : public views::Presenter<TView, ClaimingPresenter> {};

}  // namespace qs::rewards
