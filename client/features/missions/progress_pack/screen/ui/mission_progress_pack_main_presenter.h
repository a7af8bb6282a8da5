#pragma once

#include <string>

#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_main_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::missions {

class IMissionProgressPackAnalyticsModel;
class IMissionProgressPackModel;

// The payload is the place from which the player came, for analytics.
class MissionProgressPackMainPresenter final : public views::BaseClosablePresenter<MissionProgressPackMainView>,
                                               public views::IPayloadReceiver<std::string> {
 public:
  void SetPayload(std::string sourceLocation) override { _sourceLocation = std::move(sourceLocation); }
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTimeChanged(float);
  // Also true once the backend has removed the pack.
  bool HasExpired() const;
  // Whether a popup is open or about to open, for example with rewards. The expired popup must not replace it.
  bool IsAwaitingPopup() const;
  void UpdateProgressPackId();

  IMissionProgressPackModel& _pack = Inject<IMissionProgressPackModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  IMissionProgressPackAnalyticsModel& _analytics = Inject<IMissionProgressPackAnalyticsModel>();
  app::IUIStateModel& _uiStates = Inject<app::IUIStateModel>();
  skins::IFeatureSkinAssetProvider& _skins = Inject<skins::IFeatureSkinAssetProvider>();
  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  int _progressPackId = 0;
  std::string _sourceLocation;
};

}  // namespace qs::missions
