/*
 * Declares the popup for rewards left over from the last season. The presenter receives its
 * payload first, hands the rewards to its base class and puts the season name into the view's
 * message. A claim arrives in Collect, which runs the collect command if there is something to
 * collect and then closes the view.
 */
#pragma once

#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/features/seasons/turnover/season_change_uncollected_rewards.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/localizable.h"

namespace qs::rewards {
class ICollectUncollectedRewardsCommand;
}

namespace qs::seasons {

class ISeasonEndUncollectedRewardsModel;

class SeasonChangeUncollectedRewardsView final : public rewards::UncollectedRewardsView {
 public:
  void SetMessage(const std::string& seasonName) { _message->Translate({}, {seasonName}); }

 private:
  Ref<widgets::Localizable> _message{"_message"};
};

// Shows the rewards of the last season, and collects those that the player has not collected yet.
class SeasonChangeUncollectedRewardsPresenter final
    : public rewards::UncollectedRewardsPresenter<SeasonChangeUncollectedRewardsView>,
      public views::IPayloadReceiver<SeasonChangeUncollectedRewardsViewModel> {
 public:
  void SetPayload(SeasonChangeUncollectedRewardsViewModel payload) override;
  void Initialize() override;
  void Dispose() override;

 private:
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;

  ISeasonEndUncollectedRewardsModel& _seasonEnd = Inject<ISeasonEndUncollectedRewardsModel>();
  rewards::ICollectUncollectedRewardsCommand& _collect = Inject<rewards::ICollectUncollectedRewardsCommand>();
  // Kept for the whole life of the popup, since Collect needs the uncollected rewards and Dispose
  // the callback.
  SeasonChangeUncollectedRewardsViewModel _payload;
};

}  // namespace qs::seasons
