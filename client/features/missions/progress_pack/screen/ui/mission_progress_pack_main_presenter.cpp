/*
 * Drives the progress pack's screen from opening to closing. Initialize subscribes to the clock
 * and the view, has the view create its payment tile, logs the opening and registers the diamonds'
 * animation target; Dispose logs the closing and undoes the UI state and the target. In between,
 * each time change either refreshes the timer or, once the pack has expired, opens the expired
 * popup, whose closing also closes this screen. The pack model is asked anew each time, because
 * the pack can vanish while the screen is open.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_main_presenter.h"

#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::missions {

using app::UIState;
using effects::CollectionItemType;

void MissionProgressPackMainPresenter::Initialize() {
  // Comes first because the opening is logged with this id; without a current pack the id stays 0.
  UpdateProgressPackId();
  _timeManager.TimeChanged += {this, &MissionProgressPackMainPresenter::OnTimeChanged};
  View().CloseClicked += {this, &MissionProgressPackMainPresenter::CloseView};
  View().CreatePaymentTile(_pack.IsVipPlayer(), _skins);
  if (_uiStates.Location() != UIState::MissionProgressPack) _uiStates.UpdateState(UIState::MissionProgressPack, true);
  // An absent pack counts as expired, so its time left is not asked for and the timer starts at
  // zero.
  View().UpdateTime(HasExpired() ? TimeSpan() : _pack.GetTimeLeft());
  _analytics.LogProgressPackFeatureOpen(_progressPackId, _sourceLocation);
  _collectionAnimations.RegisterTarget(CollectionItemType::Diamonds,
                                       *View().GetCurrencyAnimationTargetDefinition().RectTransform);
}

void MissionProgressPackMainPresenter::Dispose() {
  // Picks up the current pack's id, or keeps the last known one if the pack is gone, so that the
  // closing can still be logged.
  UpdateProgressPackId();
  _analytics.LogProgressPackFeatureClose(_progressPackId);
  _uiStates.UpdateState(UIState::MissionProgressPack, false);
  // A destroyed target does not need to be removed.
  if (HasView() && View().GetCurrencyAnimationTargetDefinition().RectTransform) {
    _collectionAnimations.RemoveTarget(CollectionItemType::Diamonds,
                                       *View().GetCurrencyAnimationTargetDefinition().RectTransform);
  }
  _collectionAnimations.OnAnimationTargetsRemoved();
}

// The pack can be gone when its screen opens or closes.
void MissionProgressPackMainPresenter::UpdateProgressPackId() {
  if (const auto pack = _pack.CurrentProgressPack()) _progressPackId = pack->Id;
}

void MissionProgressPackMainPresenter::OnTimeChanged(float) {
  // While the pack runs, this handler does nothing but refresh the timer, and only if the model
  // allows it.
  if (!HasExpired()) {
    if (_pack.CanUpdateTimer()) View().UpdateTime(_pack.GetTimeLeft());
    return;
  }
  View().UpdateTime({});
  // Returning while still subscribed is what makes the popup wait: each later time change tries
  // again until nothing is in the way.
  if (IsAwaitingPopup()) return;
  // Unsubscribing before the popup opens ensures that later time changes do not open it a second
  // time.
  _timeManager.TimeChanged -= {this, &MissionProgressPackMainPresenter::OnTimeChanged};
  _viewManager.OpenView(views::ViewDefinitions::MissionProgressPackExpiredPopup,
                        {.Payload = views::Payload(MissionProgressPackExpiredPayload{
                             .OnClose = Action{this, &MissionProgressPackMainPresenter::CloseView}})});
  _analytics.LogProgressPackExpiredPopupShown();
}

// With a pack present, only a negative time counts: zero left is not yet expired, one second past
// the end is. A pack whose timer cannot be updated does not expire here.
bool MissionProgressPackMainPresenter::HasExpired() const {
  return !_pack.CurrentProgressPack() || (_pack.CanUpdateTimer() && _pack.GetTimeLeft() < TimeSpan());
}

// Either condition is enough: the loading panel covers the wait before a popup, the layer check a
// popup that is already there.
bool MissionProgressPackMainPresenter::IsAwaitingPopup() const {
  return _uiStates.GetActiveStatus(UIState::ShowingLoadingPanel) ||
         _viewManager.HasViewOnLayer(views::ViewLayerNames::PopupsUpper);
}

}  // namespace qs::missions
