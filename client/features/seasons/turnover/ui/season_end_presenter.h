/*
 * Declares the presenter that takes the player into the next season once he accepts. Initialize
 * gives the view a tier name and a random delay, and the accepted button starts
 * UpdateSeasonAndClose.
 */
#pragma once

#include "base/task.h"
#include "client/features/seasons/turnover/ui/season_end_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::piggybank {
class IPiggyBankAssetsModel;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::starscapes {
class StarscapesHomeModel;
}

namespace qs::seasons {

class ISeasonAssetsDownloadManager;
class ISeasonModel;
class SeasonEndRewardsModel;

// Leads from the season that has ended to the next one.
class SeasonEndPresenter final : public views::BasePresenter<SeasonEndView> {
 public:
  void Initialize() override;

 private:
  void OnAccepted();
  // The season is updated first, as missions and assets are fetched for the new one. If the
  // restart count has changed meanwhile, it stops before touching the tiers; a failure is reported
  // together with a restart action.
  Task<> UpdateSeasonAndClose();
  // Unloads the old seasonal assets before it downloads the new ones.
  Task<> LoadAssets();

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  piggybank::IPiggyBankAssetsModel& _piggyBankAssets = Inject<piggybank::IPiggyBankAssetsModel>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  ISeasonAssetsDownloadManager& _seasonAssets = Inject<ISeasonAssetsDownloadManager>();
  SeasonEndRewardsModel& _seasonEndRewards = Inject<SeasonEndRewardsModel>();
  starscapes::StarscapesHomeModel& _starMap = Inject<starscapes::StarscapesHomeModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

}  // namespace qs::seasons
