/*
 * Declares the presenter that joins the event buttons to the models behind them. Rewards pass
 * through two fields: an announced count, which OnRewardsAnnounced overwrites, and a list of
 * collected pairs of event name and reward type. FlyReward takes the same two values for a single
 * flight.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "api/shared/forward.h"
#include "client/features/liveops/panels/ui/live_ops_events_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Names are enough here, because the class holds only references to these types. Code that calls
// them needs their full headers.
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::views {
class IQuellstarOrientationManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::liveops {

class IOpenLiveOpsCommand;
class LiveOpsAnalyticsModel;

// Opens events. When one closes, the currencies that the player has earned there fly from its button.
class LiveOpsEventsPresenter final : public views::BasePresenter<LiveOpsEventsView> {
 public:
  void Initialize() override;

 private:
  using ActiveEvent = LiveOpsEventsView::ActiveEvent;
  using RewardType = api::shared::RewardType;

  void OnEventsShown();
  void ShowPictures();
  void OnTimeChanged(float frameSeconds);
  void OnProgressChanged(const ActiveEvent& event);
  void OnBalanceIncreased(const ActiveEvent& event);
  void OnEventPressed(const ActiveEvent& event);

  // Replaces the earlier count and does not add to it: after 3 and then 2, the field holds 2.
  void OnRewardsAnnounced(int count) { _announcedRewards = count; }
  void OnRewardCollected(const std::string& event, RewardType type);
  void FlyRewards();
  void FlyReward(const std::string& event, RewardType type);

  // These references are bound while the presenter is constructed and cannot be rebound, so the
  // services must be available by then and must outlive it.
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  IOpenLiveOpsCommand& _openCommand = Inject<IOpenLiveOpsCommand>();
  ILiveOpsModel& _liveOps = Inject<ILiveOpsModel>();
  LiveOpsAnalyticsModel& _analytics = Inject<LiveOpsAnalyticsModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();

  bool _isInGame = false;
  std::size_t _announcedRewards = 0;
  // A vector of pairs, so the same event and type can stand in it more than once.
  std::vector<std::pair<std::string, RewardType>> _collected;  // with the event's internal name, which may be empty
};

}  // namespace qs::liveops
