/*
 * Keeps a button for the revived constellation in step with its countdown, its completion and its
 * gems. Configure must come first, as it stores the constellation and picks the first state;
 * UpdateWidget then derives the timer, badge and satellite from that state.
 */
#include "client/features/starscapes/home/starscapes_revive_satellite_navigation_button.h"

#include <utility>

template class qs::KnownComponent<qs::starscapes::StarscapesReviveSatelliteNavigationButton>;

namespace qs::starscapes {

void StarscapesReviveSatelliteNavigationButton::Configure(std::shared_ptr<TemporalConstellation> revived,
                                                          std::shared_ptr<widgets::ITimerViewModel> countdown) {
  _revivedConstellation = std::move(revived);
  _countdown = std::move(countdown);
  _expirableTimerView->Initialize(_countdown);
  _countdown->TimerExpired += {this, &StarscapesReviveSatelliteNavigationButton::OnTimerExpired};
  // A completed constellation needs no updates of status or gems, so it returns before those
  // subscriptions.
  if (_revivedConstellation->IsCompleted()) return UpdateWidget(RevivedNavigationButtonState::Completed);
  _revivedConstellation->StatusUpdated += {this, &StarscapesReviveSatelliteNavigationButton::OnConstellationCompleted};
  _revivedConstellation->GemsSufficientUpdated +=
      {this, &StarscapesReviveSatelliteNavigationButton::OnGemsSufficientUpdated};
  UpdateWidget(RevivedNavigationButtonState::Revived);
}

void StarscapesReviveSatelliteNavigationButton::UpdateWidget(RevivedNavigationButtonState state) {
  if (state == RevivedNavigationButtonState::Hidden) return Button->Owner().SetActive(false);
  _state = state;
  const bool isRevived = state == RevivedNavigationButtonState::Revived;
  _expirableTimerView->Owner().SetActive(isRevived);
  _badge->UpdateBadgeNotification(isRevived && _revivedConstellation->AreGemsSufficient());
  _revivedSatellite->SetSatelliteState(_revivedConstellation->IsCompleted());
}

void StarscapesReviveSatelliteNavigationButton::OnGemsSufficientUpdated(const Constellation& constellation) {
  // Without this check, a change of gems after completion could bring the badge back.
  if (_state != RevivedNavigationButtonState::Revived) return;
  _badge->UpdateBadgeNotification(constellation.AreGemsSufficient());
}

void StarscapesReviveSatelliteNavigationButton::UpdateNavigationButtonsVisibility(int constellationId) {
  // Hidden for the revived constellation itself and before Configure. If its id is 7, passing 7
  // hides the button and passing 8 shows it.
  const bool isVisible = _revivedConstellation && _revivedConstellation->Id() != constellationId;
  Owner().SetActive(isVisible);
  if (isVisible) UpdateWidget(_state);
}

}  // namespace qs::starscapes
