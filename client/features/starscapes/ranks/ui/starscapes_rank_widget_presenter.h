/*
 * Connects the rank widget with the battle pass, the uncollected rewards and the badge assets.
 * Loading runs as a chain of tasks, while the event handlers may be called at any point in
 * between.
 */
#pragma once

#include "base/task.h"
#include "client/features/starscapes/ranks/ui/starscapes_rank_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::seasons {
class IBattlePassesModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class OpenStarscapesRanksCommand;
class StarscapesAssetDownloadManager;
class StarscapesHomeModel;

class StarscapesRankWidgetPresenter final : public views::BasePresenter<StarscapesRankWidgetView> {
 public:
  void Initialize() override;

 private:
  // Refreshes the battle pass if the view requires it, then hands over to Configure. A failed
  // refresh is reported and leaves the widget unconfigured.
  Task<> Load();
  Task<> Configure();
  // Ends loading without a rank: logs the reason and disables the button.
  void ShowNoRank(const char* reason);
  void OnNewRankReached();
  // Counts afresh from the model each time, so repeated calls do no harm.
  void CountUncollectedRewards();

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  seasons::IBattlePassesModel& _battlePasses = Inject<seasons::IBattlePassesModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  OpenStarscapesRanksCommand& _openRanks = Inject<OpenStarscapesRanksCommand>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
};

}  // namespace qs::starscapes
