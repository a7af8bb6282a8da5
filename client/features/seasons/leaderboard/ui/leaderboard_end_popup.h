/*
 * Declares the popup with a tournament's result and the presenter behind it. The view knows only
 * how to show a LeaderboardResult and to report taps; the presenter owns the result and talks to
 * the models. Configure has to be called before the popup shows anything meaningful, which the
 * presenter does in its Initialize.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/seasons/leaderboard/leaderboard_prizes_view.h"
#include "client/features/seasons/leaderboard/leaderboard_user_list_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::seasons {

class ILeaderboardPrizeCollectionHandlerModel;
class IOpenSeasonsViewCommand;
struct LeaderboardResult;

// The final standings of a tournament. While the player has a prize to collect, there is no close button.
class LeaderboardEndView final : public views::BaseClosableView {
 public:
  // Raised once the view has blocked its buttons; the presenter listens to this and not to the
  // button itself.
  Event<> CollectButtonClicked;

  LeaderboardUserListView Players;
  Ref<LeaderboardPrizesView> Prizes{"_leaderboardPrizesView"};
  Ref<Button> CollectWin{"_collectWin"};
  Ref<Text> PrizeValue{"_prizeValue"};
  Ref<Button> RewardsButton{"_rewardsButton"};
  Ref<Button> ScoresButton{"_scoresButton"};
  Ref<Button> MissionsButton{"_missionsButton"};
  Ref<GameObject> RewardsTab{"_rewardsTab"};
  Ref<GameObject> ScoresTab{"_scoresTab"};
  Ref<GameObject> Tier5NotReachedPanel{"_tier5NotReachedPanel"};
  Ref<GameObject> RewardGainedPanel{"_rewardGainedPanel"};
  Ref<GameObject> NotEnoughZarnelPanel{"_notEnoughZarnelPanel"};

  void Initialize() override;
  void Configure(const LeaderboardResult& result);

 private:
  // Exactly one of the two tabs is active after a call.
  void ShowScores(bool areShown);  // or the prizes
  void OnCollectClicked();
};

class LeaderboardEndPresenter final : public views::BaseClosablePresenter<LeaderboardEndView> {
 public:
  void Initialize() override;

 protected:
  void CloseView() override;

 private:
  // Started without being awaited, so it handles its own exceptions.
  Task<> CollectWin();
  void OpenMissions();

  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  ILeaderboardPrizeCollectionHandlerModel& _prizes = Inject<ILeaderboardPrizeCollectionHandlerModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  // Not null after Initialize, which puts an empty result in place of a missing one. CollectWin
  // reads the win from here.
  std::shared_ptr<LeaderboardResult> _result;
};

}  // namespace qs::seasons
