#pragma once

#include "base/task.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::rewards {

class IRewardPackDropRatesModel;

// What the presenters of all odds popups share; see below.
class BaseRewardPackDropRatesPresenter : public views::Presenter<RewardPackDropRatesView, views::ClosablePresenter> {
 public:
  void Initialize() override;

 protected:
  // The packs whose odds the popup needs.
  virtual std::vector<int> GetRewardPackIds() const = 0;
  // Called with the odds loaded. Fills the view.
  virtual void Configure() = 0;

  // Another popup's odds may replace these once Configure has returned.
  const RewardPackDropRatesList& RewardPackRewardDropRatesList() const;

 private:
  Task<> Fetch(std::vector<int> rewardPackIds, CancellationToken closed);

  IRewardPackDropRatesModel& _dropRates = Inject<IRewardPackDropRatesModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
};

// The base of the presenters of odds popups. TView derives from RewardPackDropRatesView.
template <class TView>
class RewardPackDropRatesPresenter : public views::Presenter<TView, BaseRewardPackDropRatesPresenter> {};

}  // namespace qs::rewards
