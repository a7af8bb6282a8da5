/*
 * Declares the presenter that joins the slot popup's view to the shared mission popup logic of its
 * base. The payload has to be set before Initialize, which reads the mission from it. The base
 * reports time and arriving rewards through the private overrides, and these pass them on to the
 * view.
 */
#pragma once

#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/features/persistence_missions/popups/mission_popup_presenter.h"
#include "client/features/persistence_missions/popups/ui/persistence_slot_view.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {
class ILabOverdriveModel;
}
namespace qs::notifications {
class INotificationsModel;
}
namespace qs::rewards {
class IZarnelBoostsModel;
}
namespace qs::views {
class IOpenViewBasedOnOrientationCommand;
}

namespace qs::persistence_missions {

class PersistenceSlotPresenter final : public views::Presenter<PersistenceSlotView, MissionPopupPresenter>,
                                       public views::IPayloadReceiver<PersistenceSlotViewModel> {
 public:
  void SetPayload(PersistenceSlotViewModel payload) override { _payload = std::move(payload); }
  void Initialize() override;

 private:
  void ShowTimeLeft(TimeSpan timeLeft) override { View().SetCountdownTimer(timeLeft); }
  void OnTimeExpired() override;
  void OnRewardsArrived() override;
  void ShowMilestones();
  Task<> Collect(ObjectivePtr objective, Vector3 buttonPosition);
  void CloseView() override;
  // The same button serves both endings: it goes through the offer of waiting rewards instead of
  // straight to CloseView.
  void OnTimeExpiredCloseClicked() { OfferWaitingRewards(View()); }
  void OnMissionsHubClicked();

  collectables::ILabOverdriveModel& _labOverdrive = Inject<collectables::ILabOverdriveModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  rewards::IZarnelBoostsModel& _zarnelBoosts = Inject<rewards::IZarnelBoostsModel>();
  views::IOpenViewBasedOnOrientationCommand& _openInLandscape = Inject<views::IOpenViewBasedOnOrientationCommand>();

  PersistenceSlotViewModel _payload;
  // Set once in Initialize; it decides whether the top bar is shown and whether a claim passes on
  // the button's position.
  bool _isWithDiamonds = false;
};

}  // namespace qs::persistence_missions
