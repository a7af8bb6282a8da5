/*
 * Holds the backend's last description of the tower and derives the status from it. Answers about
 * the whole tower go through Apply, which merges them into the stored parts and recomputes the
 * status; door picks and retries go through ApplyPick, which leaves the status alone. The event
 * ends in Expire, reached from an answer, from the lack of a tower or from a tick of the clock.
 * Requests are coroutines, so the status can change while one of them waits.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"

#include <utility>

#include "api/reward_tower/client.h"
#include "api/shared/records.h"
#include "base/scope_guard.h"
#include "client/core/account/user_service.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/currencies_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"

namespace qs::jackpot_tower {
namespace {

// A response without a body arrives as a record without members.
void RequireData(const void* part) {
  if (!part) throw InvalidOperationException("The jackpot tower's response has no data");
}

}  // namespace

// With this subscription the event can end on the client's clock, without another answer from the
// backend.
void JackpotTowerModel::Initialize() { _time.TimeChanged += {this, &JackpotTowerModel::OnTimeChanged}; }

// Returns to the state before the first answer. The counters of running unlocks and collects are
// left alone, because the guards of calls still in flight will decrement them; clearing them here
// would take them below zero.
void JackpotTowerModel::Reset() {
  _towerSetInfo = nullptr;
  _towerInfo = nullptr;
  _userInfo = nullptr;
  _floorRetryCost = 0;
  _status.Set(JackpotTowerStatus::InitializationInProgress);
}

TimeSpan JackpotTowerModel::TimeRemaining() const {
  // Zero stands for no running event. The result can be negative for a moment, between the end
  // time and the tick that calls Expire.
  return IsEventRunning() ? *_towerSetInfo->EndTimestamp - _clock.Time().Now() : TimeSpan();
}

bool JackpotTowerModel::ShouldDisplayIndicator() const {
  return JackpotTowerExtensions::CheckForIndicator(_userInfo, _towerSetInfo ? _towerSetInfo->ReplayLimit : nullptr);
}

bool JackpotTowerModel::FeatureFlagEnabled() const { return _flags.IsFeatureEnabled(app::FeatureFlags::JackpotTower); }

std::vector<JackpotTowerModel::TowerFloor> JackpotTowerModel::GetFloors() const {
  return _towerInfo ? _towerInfo->Floors : std::vector<TowerFloor>();
}

int JackpotTowerModel::CurrentFloorIndex() const { return _userInfo ? _userInfo->Floor : 0; }

JackpotTowerModel::TowerFloor JackpotTowerModel::CurrentFloor() const {
  const auto floors = GetFloors();
  const int index = CurrentFloorIndex();
  // Floors count from 1 and the vector from 0: with five floors, index 5 gives floors[4], while 0
  // and 6 give null.
  return index > 0 && index <= std::ssize(floors) ? floors[index - 1] : nullptr;
}

std::optional<DateTime> JackpotTowerModel::NextFreeEntry() const {
  if (!_towerSetInfo || !_towerSetInfo->ReplayLimit) return std::nullopt;
  const auto& reset = _towerSetInfo->ReplayLimit->ResetTimestamp;
  // A reset after the event's end is of no use to the player: a reset at 12:00 with an end at
  // 10:00 gives nullopt. A reset exactly at the end is still returned, and so is one when no end
  // is known.
  return reset && _towerSetInfo->EndTimestamp && *reset > *_towerSetInfo->EndTimestamp ? std::nullopt : reset;
}

bool JackpotTowerModel::IsFreeEntryDue() const {
  const auto next = NextFreeEntry();
  return next && IsEventRunning() && *next <= _clock.Time().Now();
}

std::int64_t JackpotTowerModel::PaidEntryCost() const {
  // Zero also means that no cost is known, so it does not prove that the entry is free.
  return _towerSetInfo && _towerSetInfo->Cost ? _towerSetInfo->Cost->Amount : 0;
}

std::string JackpotTowerModel::CurrentCollectableCurrency() const {
  return _towerInfo ? _towerInfo->CollectableCurrency : "";
}

std::int64_t JackpotTowerModel::SpecialKeyCount() const {
  return _currencies.GetServerBalance(CurrentCollectableCurrency());
}

std::string JackpotTowerModel::SpecialKeyShuffleSeed() const {
  return _user.GameAccountId() + CurrentCollectableCurrency();
}

Task<> JackpotTowerModel::Startup() {
  _status.Set(JackpotTowerStatus::InitializationInProgress);
  try {
    Apply(co_await Fetch());
  } catch (...) {
    const auto failure = std::current_exception();
    // A cancelled start is not a failure: nothing is reported, and the status stays at
    // InitializationInProgress.
    if (IsCancellation(failure)) co_return;
    _errors.ReportNewRelicHandledException(JackpotTowerErrors::RewardTowerGetApiError().CloneWithException(failure),
                                           errors::ErrorSeverity::Silent);
    _status.Set(JackpotTowerStatus::InitializedWithError);
  }
}

Task<> JackpotTowerModel::CatchUp() {
  // The status changes only once the answer is applied, and failures reach the caller. With the
  // flag off, the task ends without a request.
  if (FeatureFlagEnabled()) Apply(co_await Fetch());
}

Task<> JackpotTowerModel::Refresh(CancellationToken token) {
  const JackpotTowerStatus former = _status.Value();
  // An expired tower stays Expired during the request. If the backend again has no tower, Expire
  // then returns early and does not raise its event a second time.
  if (former != JackpotTowerStatus::Expired) _status.Set(JackpotTowerStatus::InitializationInProgress);
  try {
    Apply(co_await Fetch(std::move(token)));
  } catch (...) {
    // Undoes only the status set above. If a tick has expired the tower during the request,
    // Expired stays instead of being overwritten with the former status.
    if (_status.Value() == JackpotTowerStatus::InitializationInProgress) _status.Set(former);
    throw;
  }
}

Task<> JackpotTowerModel::UnlockTower() {
  ++_runningUnlocks;
  // The guard decrements on each way out, exceptions included. A counter rather than a flag keeps
  // IsUnlocking true until the last of several overlapping calls has ended.
  const ScopeGuard ended([this] { --_runningUnlocks; });
  // C++ forbids co_await inside a catch block, so the exception is kept here and the recovery runs
  // after the handler.
  std::exception_ptr failure;
  try {
    const auto answer = co_await _api.RewardTowerUnlockPost();
    // An answer without user info throws here and so takes the same recovery path as a failed
    // request.
    RequireData(answer->UserInfo.get());
    co_return Apply(answer);
  } catch (...) {
    failure = std::current_exception();
  }
  if (IsCancellation(failure)) std::rethrow_exception(failure);
  try {
    // A failure of this second request is dropped, since the first one tells the caller more.
    co_await CatchUp();
  } catch (...) {
  }
  // A run in progress means that the unlock counts as done despite the error. With another status
  // the caller gets the original failure.
  if (_status.Value() != JackpotTowerStatus::InProgress) std::rethrow_exception(failure);
}

Task<> JackpotTowerModel::CollectRewards(CancellationToken token) {
  ++_runningCollects;
  const ScopeGuard ended([this] { --_runningCollects; });
  // The token is copied here, because the fetch below may still need it.
  const auto answer = co_await _api.RewardTowerCollectPost(token);
  if (!answer->UserInfo) co_return Apply(co_await Fetch(std::move(token)));  // an earlier attempt has collected them
  // The player is published before Apply, so whoever reacts to the new status runs after that.
  Publish(answer->User);
  Apply(answer->TowerSetInfo, answer->TowerInfo, answer->UserInfo);
}

Task<> JackpotTowerModel::GiveUp(CancellationToken token) {
  const auto answer = co_await _api.RewardTowerGiveUpPost(std::move(token));
  RequireData(answer->UserInfo.get());
  // The two nulls keep the stored set info and tower info; the new status follows from the new
  // user info together with the kept set info.
  Apply(nullptr, nullptr, answer->UserInfo);
}

Task<JackpotTowerModel::SelectDoorResponse> JackpotTowerModel::SelectDoor(CancellationToken token) {
  const auto answer = co_await _api.RewardTowerSelectDoorPost(std::move(token));
  ApplyPick(answer);
  co_return answer;
}

Task<> JackpotTowerModel::RetryFloor(CancellationToken token) {
  ApplyPick(co_await _api.RewardTowerRetryPost(std::move(token)));
}

Task<JackpotTowerModel::TowerResponse> JackpotTowerModel::Fetch(CancellationToken token) {
  try {
    co_return co_await _api.RewardTowerGet(std::move(token));
  } catch (...) {
    // Only the backend's word that there is no tower becomes a null answer, which Apply turns into
    // Expire. Other failures, cancellation among them, go on to the caller.
    if (!JackpotTowerServerExceptions::IsTowerNotFoundException(std::current_exception())) throw;
  }
  co_return nullptr;
}

void JackpotTowerModel::Apply(const TowerResponse& answer) {
  if (!answer) return Expire();
  // Checked before anything is stored, so a bad answer leaves the former state whole.
  RequireData(answer->TowerSetInfo.get());
  Apply(answer->TowerSetInfo, answer->TowerInfo, answer->UserInfo);
}

// What is null keeps its former value.
void JackpotTowerModel::Apply(std::shared_ptr<api::reward_tower::ITowerSetInfo> towerSetInfo,
                              std::shared_ptr<api::reward_tower::ITowerInfo> towerInfo,
                              std::shared_ptr<api::reward_tower::IUserInfo> userInfo) {
  // Read before the fallback below puts the stored set info in place. Otherwise an old cost would
  // return: if the set info said 10 and a later pick raised the cost to 20, giving up would reset
  // it to 10.
  const auto retryCost = towerSetInfo ? towerSetInfo->RetryCost : nullptr;
  if (!towerSetInfo) towerSetInfo = _towerSetInfo;
  if (!userInfo) userInfo = _userInfo;
  // Computed from the merged values before the members change, so an exception here leaves the
  // model untouched.
  const auto status = JackpotTowerExtensions::GetStatus(userInfo, towerSetInfo, _clock.Time().Now());

  if (retryCost) _floorRetryCost = retryCost->Amount;
  if (towerInfo) _towerInfo = std::move(towerInfo);
  _towerSetInfo = std::move(towerSetInfo);
  _userInfo = std::move(userInfo);
  // The new data is already stored, so handlers of the expiry event see it.
  if (status == JackpotTowerStatus::Expired) return Expire();
  _status.Set(status);
}

void JackpotTowerModel::ApplyPick(const SelectDoorResponse& answer) {
  RequireData(answer->UserInfo.get());
  // The new floor and retry cost are stored before the player is published, so listeners that read
  // this model find them up to date. An answer without a retry cost keeps the former one.
  _userInfo = answer->UserInfo;
  if (answer->RetryCost) _floorRetryCost = answer->RetryCost->Amount;
  Publish(answer->User);
}

void JackpotTowerModel::Publish(const std::shared_ptr<api::shared::IPlayer>& player) {
  _router.Publish<api::shared::IPlayer>(player);
}

void JackpotTowerModel::Expire() {
  // Raises the event once per ending, however many ticks or answers report it. The status is set
  // first, so a handler that calls Expire again returns here.
  if (_status.Value() == JackpotTowerStatus::Expired) return;
  _status.Set(JackpotTowerStatus::Expired);
  JackpotTowerExpired();
}

void JackpotTowerModel::OnTimeChanged(float) {
  // The first test is needed because TimeRemaining returns zero without a running event; on its
  // own, the second would expire a tower that was never loaded.
  if (IsEventRunning() && TimeRemaining() <= TimeSpan()) Expire();
}

}  // namespace qs::jackpot_tower
