/*
 * Holds the state and the collaborators of the screen that greets the player at a new season.
 * Initialize connects the view's events to the private methods, and from then on events and
 * spawned tasks drive the presenter. The preparation yields the head start amount, the flags
 * record how far the claim, the report and the reset animation have come, and UpdateButtons
 * derives the buttons from them. The collaborators appear as forward declarations, so their
 * headers are needed where the methods are defined, not here.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "base/task.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/seasons/turnover/ui/new_season_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::notifications {
class IMilestoneNotificationModel;
}
namespace qs::rewards {
class ITierRewardsModel;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::wallet {
class IZarnelWalletModel;
}
namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::seasons {

class ISeasonAssetsDownloadManager;
class ISeasonEndUncollectedRewardsModel;
class ISeasonModel;
class ISeasonalChallengesModel;
class OpenSeasonsFromNewSeasonCommand;
class SeasonEndRewardsModel;

// Claims the points with which the player starts into the season, and then tells the backend that he has seen the
// screen. If either fails, the next start shows the screen again. It closes when the seasons screen replaces it.
class NewSeasonPresenter final : public views::BasePresenter<NewSeasonView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void ShowTimeLeft();
  Task<> LoadLogo();
  void UpdateButtons();

  // Takes the shared pointer because the closing handler of the popup keeps the season until it
  // runs.
  void ShowPreviousSeason(const std::shared_ptr<const SeasonInfo>& previous);
  void ResetPoints(const SeasonInfo& previous);
  void OnResetStarted();
  void OnResetEnded();
  // Runs from Initialize if there is no previous season, otherwise when the player moves on.
  Task<> ShowNewSeason();

  Task<> PrepareHeadStart();
  // Asked again during the claim, since the bonus and the challenge points can each be there
  // without the other.
  bool HasChallengeHeadStart() const;
  void ReceiveReachedRewards();
  void TryToClaimHeadStart();
  Task<> ClaimHeadStart();
  Task<> SendPopupSeen();
  void Report(std::exception_ptr failure);

  void OnCurrencyAnimationRequested(effects::CollectionItemType type, Vector3 from);
  void OnContinued();
  void OnMissionsClicked();
  void StopOverridingPoints();

  // Bound while the presenter is constructed, so these services must be obtainable by then. The
  // references cannot be bound to others later.
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _frames = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  bonuses::IZarnelBonusModel& _zarnelBonus = Inject<bonuses::IZarnelBonusModel>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  notifications::IMilestoneNotificationModel& _milestones = Inject<notifications::IMilestoneNotificationModel>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IZarnelWalletModel& _points = Inject<wallet::IZarnelWalletModel>();
  zarnel::IExtraTiersV2Model& _extraTiers = Inject<zarnel::IExtraTiersV2Model>();
  ISeasonAssetsDownloadManager& _seasonAssets = Inject<ISeasonAssetsDownloadManager>();
  ISeasonEndUncollectedRewardsModel& _uncollectedRewards = Inject<ISeasonEndUncollectedRewardsModel>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  ISeasonalChallengesModel& _challenges = Inject<ISeasonalChallengesModel>();
  OpenSeasonsFromNewSeasonCommand& _openSeasons = Inject<OpenSeasonsFromNewSeasonCommand>();
  SeasonEndRewardsModel& _seasonEndRewards = Inject<SeasonEndRewardsModel>();

  // Fetched once; its Value is read anew at each use and checked for null, which stands for no
  // bonus.
  const bonuses::IBonusWrapper<api::bonuses::IZarnelHeadStartBonus> _headStartBonus =
      Inject<bonuses::IBonusModel>().GetBonus<api::bonuses::IZarnelHeadStartBonus>();
  Task<> _preparation = Task<>::FromResult();  // finds out whether there is a head start
  // Set by the preparation, for instance to 250 for an open bonus of 250. It stays 0 without a
  // head start.
  std::int64_t _headStartReward = 0;
  bool _popupSeen = false;  // recorded, perhaps only for this run
  bool _isAnimationPlaying = false;
  bool _headStartBonusCollecting = false;  // from its preparation until it is claimed
  // Keeps a second call from collecting the same head start while the first is under way.
  bool _isClaiming = false;
};

}  // namespace qs::seasons
