/*
 * Fills the info panel from a constellation and a status that the caller has worked out.
 * SetConstellation stores both, and ShowParts turns them into the set of visible objects. While a
 * constellation is present, UpdateTime feeds its timer; a revived one has its own countdown, whose
 * expiry changes the stored status to past and runs ShowParts again.
 */
#include "client/features/starscapes/timed/ui/active_seasonal_constellation.h"

#include <string>
#include <utility>

#include "client/features/starscapes/starscapes_extensions.h"

namespace qs::starscapes {
namespace {

constexpr widgets::LocalizableKey kSeasonResetsIn("REWARDS_MISSIONS:SEASON_RESETS_IN");

}  // namespace

void ActiveSeasonalConstellation::OnCreated() {
  // Reads the constellation at the moment of the click, so one subscription serves whichever
  // constellation is shown then.
  _buyPlanetsButton->Clicked += {this, [this] { BuyPlanetsClicked(_constellation); }};
}

void ActiveSeasonalConstellation::SetConstellation(std::shared_ptr<TemporalConstellation> constellation,
                                                   TemporalConstellationStatus status) {
  _constellation = std::move(constellation);
  _status = status;
  ShowParts();
  _name->SetText(status == TemporalConstellationStatus::Future ? std::string() : _constellation->Name());
  _rewardsListView->SetRewards(_constellation->Rewards());
  const float progress = StarscapesExtensions::GetPlanetProgress(*_constellation);
  _progressBar->SetProgress(progress);
  // The cast drops the fraction, so 2 of 3 planets show 66% and 100% appears only at full
  // progress.
  _progressBarText->SetText(std::to_string(static_cast<int>(progress * 100)) + "%");
}

void ActiveSeasonalConstellation::ShowParts() {
  // Completion outranks the period: a completed constellation has no timer, buy button or expired
  // text, whether it is present, revived or past.
  const bool isCompleted = _constellation->IsCompleted();
  const bool isPresent = _status == TemporalConstellationStatus::Present && !isCompleted;
  const bool isRevived = _status == TemporalConstellationStatus::Revived && !isCompleted;
  const bool isFuture = _status == TemporalConstellationStatus::Future;
  const bool isThemed = _constellation->Type() == TemporalConstellationType::Themed;
  _timerObject->SetActive(isPresent);
  _revivedTimerObject->SetActive(isRevived);
  _rewardsListView->Owner().SetActive(!isFuture);
  _buyPlanetsButton->Owner().SetActive(isPresent || isRevived);
  _progressBarObject->SetActive(isPresent || isRevived);
  _expiredText->SetActive(_status == TemporalConstellationStatus::Past && !isCompleted);
  _nextSeasonTextObject->SetActive(isFuture && !isThemed);
  _futureThemedConstellationTextObject->SetActive(isFuture && isThemed);
  _completedText->SetActive(isCompleted);
  _completedGlow->SetActive(isCompleted);
  _notificationBadge->UpdateBadgeNotification(_constellation->AreGemsSufficient());
}

void ActiveSeasonalConstellation::UpdateTime(DateTime now) {
  if (_status != TemporalConstellationStatus::Present || _constellation->IsCompleted()) return;
  const TimeSpan remaining = _constellation->ActiveTo() - now;
  // At the last second the remaining time is zero while the status may still be Present; the timer
  // then keeps its last value instead of showing zero or less.
  if (remaining > TimeSpan()) _timer->SetTime(remaining);
}

void ActiveSeasonalConstellation::SetReviveTimer(std::shared_ptr<widgets::ITimerViewModel> countdown) {
  // Subscribe before the pointer is moved away in the next line.
  countdown->TimerExpired += {this, &ActiveSeasonalConstellation::OnReviveTimeExpired};
  _revivedExpirableTimerView->Initialize(std::move(countdown));
}

void ActiveSeasonalConstellation::OnReviveTimeExpired() {
  // The countdown keeps running while the player looks at another constellation, whose parts its
  // expiry must not change.
  if (_status != TemporalConstellationStatus::Revived) return;
  _status = TemporalConstellationStatus::Past;
  ShowParts();
}

void ActiveSeasonalConstellation::SetSeasonResetLocalisationString() { _timerPrefix->Translate(kSeasonResetsIn); }

}  // namespace qs::starscapes
