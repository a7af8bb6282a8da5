/*
 * Keeps the current season and tells listeners when it changes, ends or is unlocked. Init data and
 * the answer to UpdateSeason come in through Enter, and spin results through OnSpin; both lead to
 * Apply, which stores the season and sets its alarms. The alarms raise SeasonUpdated again at the
 * season's end and at the end of the spin lock.
 */
#include "client/features/seasons/impl/season_model.h"

#include "api/init/records.h"
#include "api/seasons/client.h"
#include "api/shared/records.h"
#include "api/tolvar/records.h"
#include "client/core/account/user_service.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/bonuses/bonus_service.h"

namespace qs::seasons {

void SeasonModel::Initialize() {
  _user.UserChanged += {this, &SeasonModel::OnUserChanged};
  _dataRouter.Subscribe<api::init::IInitData>({this, &SeasonModel::OnInitData});
  // Both spin messages share this lambda. A null spin becomes a null season, which OnSpin ignores.
  const auto onSpin = [this](const auto& spin) { OnSpin(spin ? spin->Season : nullptr); };
  _dataRouter.Subscribe<api::tolvar::IBetSettledData>({this, onSpin});
  _dataRouter.Subscribe<api::tolvar::IProcessedSpinData>({this, onSpin});
}

void SeasonModel::Reset() {
  _currentStateActive.ResetValue();
  RemoveAlarms();
}

// Comes before the new account's init data, which may lack a season.
void SeasonModel::OnUserChanged() {
  _isOfferedAgain = false;
  if (!_currentSeason.Value()) return;
  // Done before the season is cleared, since OnLockEnded dereferences it without a check.
  RemoveAlarms();
  _currentSeason.Set(nullptr);
  _endOfSeasonTime.Set({});
  _seasonAlreadyEnded.Set(false);
  _shouldOverrideBalance.Set(false);
}

void SeasonModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  if (data->Season) Enter(data->Season);
}

void SeasonModel::OnSpin(const std::shared_ptr<api::shared::ISeason>& season) {
  const auto current = _currentSeason.Value();
  if (!season || !current) return;
  const TimeSpan lockedTime = TimeSpan::FromSeconds(season->SpinLockedTime);
  // An unchanged lock returns here, so such a spin does not reset the alarms or call the
  // listeners.
  if (season->Locked == current->IsSpinLocked && lockedTime == current->SpinLockedTimeLeft) return;
  current->IsSpinLocked = season->Locked;
  current->SpinLockedTimeLeft = lockedTime;
  Apply(current);
}

void SeasonModel::Enter(const std::shared_ptr<api::shared::ISeason>& season) {
  const auto info = std::make_shared<SeasonInfo>(season, _serverTime.Time().Now());
  if (_isOfferedAgain) info->IsExpiredOnInit = false;
  Apply(info);
  _shouldOverrideBalance.Set(info->OverrideZarnelBalance.Value() > 0);
  Apply(info);  // tells the listeners again, now that they can read the flag
}

void SeasonModel::Apply(const std::shared_ptr<SeasonInfo>& season) {
  _currentSeason.Set(season);
  // Apply can run many times for one season, so the old alarms go first, or they would add up.
  RemoveAlarms();
  const TimeSpan timeToEnd = season->EndOfSeasonTime - _serverTime.Time().Now();
  if (season->IsSpinLocked) {
    // The lock outlasts the season: with 10 minutes to the end and 60 seconds of lock, it ends in
    // 11 minutes.
    _alarms.AddAlarm(timeToEnd + season->SpinLockedTimeLeft, {this, &SeasonModel::OnLockEnded});
  }
  _alarms.AddAlarm(timeToEnd, {this, &SeasonModel::OnSeasonEnded});
  _seasonAlreadyEnded.Set(season->IsExpiredOnInit);
  // For a season that expired at init, the property keeps its former value.
  if (!season->IsExpiredOnInit) _endOfSeasonTime.Set(season->EndOfSeasonTime);
  SeasonUpdated();
}

void SeasonModel::RemoveAlarms() {
  _alarms.RemoveAlarm({this, &SeasonModel::OnLockEnded});
  _alarms.RemoveAlarm({this, &SeasonModel::OnSeasonEnded});
}

void SeasonModel::OnLockEnded() {
  _currentSeason.Value()->IsSpinLocked = false;
  SeasonUpdated();
}

bool SeasonModel::HasUncollectedRewards() const {
  const auto season = _currentSeason.Value();
  const auto previous = season ? season->PreviousSeasonInfo : nullptr;
  return previous && previous->AutocollectedRewards && !previous->AutocollectedRewards->empty();
}

Task<> SeasonModel::UpdateSeason() {
  // On the first attempt false becomes true, and if the request throws it stays true, so the next
  // Enter clears IsExpiredOnInit. On the second, true becomes false, and after a failure Enter
  // leaves the expiry as it is.
  _isOfferedAgain = !_isOfferedAgain;
  const auto update = co_await _api.SeasonUpdate();
  // Cleared before Enter, so that the new season's own expiry flag counts.
  _isOfferedAgain = false;
  if (!update->Season) {  // an earlier attempt has entered the new season, and only a start brings it again
    _restarts.Restart();
    throw OperationCancelledException();
  }
  Reset();
  Enter(update->Season);
  _dataRouter.Publish<api::shared::IZarnelRewardSet>(update->ZarnelRewardSet);
  _dataRouter.Publish<api::shared::IPlayer>(update->User);
  co_await _bonuses.RefreshBonuses();  // brings the head start
  SeasonResetHappened();
}

Task<> SeasonModel::SendSetSeasonPopUpSeen() {
  const auto season = _currentSeason.Value();  // another one may begin meanwhile
  co_await _api.SetSeasonInfoPopUpSeen(true);
  // Not reached if the call throws, so the season then stays unseen.
  if (season) season->IsPopUpSeen = true;
}

}  // namespace qs::seasons
