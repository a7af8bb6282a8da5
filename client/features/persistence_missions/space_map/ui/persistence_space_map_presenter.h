/*
 * Declares the presenter of the space map. The mission arrives through SetPayload, which must
 * precede Initialize, because that hands the payload to the base class. The countdown of the base
 * class then drives ShowTimeLeft and OnTimeExpired.
 */
#pragma once

#include "client/features/persistence_missions/popups/mission_popup_presenter.h"
#include "client/features/persistence_missions/space_map/ui/persistence_space_map_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::persistence_missions {

class PersistenceSpaceMapPresenter final : public views::Presenter<PersistenceSpaceMapView, MissionPopupPresenter>,
                                           public views::IPayloadReceiver<std::shared_ptr<missions::Mission>> {
 public:
  static constexpr const char* AnimationSeenStoreKey = "PersistenceMapAnimationSeen";  // followed by an id

  void SetPayload(std::shared_ptr<missions::Mission> mission) override { _payload = std::move(mission); }
  void Initialize() override;

 private:
  void OnEnterFocus() override;
  void ShowTimeLeft(TimeSpan timeLeft) override;
  void OnTimeExpired() override { Spawn(EndMission()); }
  void OnRewardsArrived() override;
  void ShowMission();
  void ShowMap();
  void PlaceShip();
  Task<> Collect(ObjectivePtr objective);
  void OnCloseClicked();
  void OnMissionsHubClicked();
  Task<> EndMission();

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  slots::ICurrentGameSession& _game = Inject<slots::ICurrentGameSession>();
  MissionPtr _payload;
  // A count rather than a flag, since the view blocks further claims only for reward packs and
  // others may overlap. EndMission waits until it is 0.
  int _runningClaims = 0;
};

}  // namespace qs::persistence_missions
