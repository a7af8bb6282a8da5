/*
 * Runs the cooldown of the server busy popup by comparing a stored end time with the clock in each
 * update.
 */
#include "client/gui/errors/ui/server_busy_view.h"

namespace qs::errors {

void ServerBusyView::Configure(const std::string& errorUid, const std::string& version, TimeSpan cooldownDuration) {
  _cooldownEnd = DateTime::Now() + cooldownDuration;
  UserAndBuildInfo->SetText(errorUid + " | " + version);
}

void ServerBusyView::OnUpdate(float seconds) {
  RootView::OnUpdate(seconds);
  const TimeSpan remaining = _cooldownEnd - DateTime::Now();
  // With nothing left, exactly zero included, the button replaces the countdown.
  const bool isCoolingDown = remaining > TimeSpan();
  CountdownContainer->SetActive(isCoolingDown);
  ButtonContainer->SetActive(!isCoolingDown);
  if (isCoolingDown) Timer->SetTime(remaining);
}

}  // namespace qs::errors
