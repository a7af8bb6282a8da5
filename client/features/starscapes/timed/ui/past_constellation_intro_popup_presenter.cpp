/*
 * Runs the intro popup until the player closes it or the revival ends. Only the player's way runs
 * the payload action and marks the intro as seen.
 */
#include "client/features/starscapes/timed/ui/past_constellation_intro_popup_presenter.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"

namespace qs::starscapes {

void PastConstellationIntroPopupPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &PastConstellationIntroPopupPresenter::OnCloseClicked};
  const auto revived = _constellations.RevivedConstellation();
  if (!revived) return;  // the popup can still be closed
  const auto countdown =
      Make<widgets::TimerViewModel>(_time, _serverTime, revived->ReviveTo(), revived->ReviveDuration());
  // Goes straight to CloseView and past OnCloseClicked, so a popup that ran out of time leaves the
  // flag unset.
  countdown->TimerExpired += {this, &PastConstellationIntroPopupPresenter::CloseView};
  countdown->SetTimerRunning(true);
  View().Timer->Initialize(countdown);
}

void PastConstellationIntroPopupPresenter::OnCloseClicked() {
  // The payload may be empty, and then there is nothing to run.
  if (_onClosed) _onClosed();
  _userFlags.SetFlag("starscapes_past_constellations_intro_seen", true);
  CloseView();
}

}  // namespace qs::starscapes
