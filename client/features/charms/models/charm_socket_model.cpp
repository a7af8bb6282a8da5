/*
 * Merges three sources into one status and one charge: the catalogue through UpdateSocket, the
 * pushes through OnSocketProgress and the clock through OnTimeChanged. Both kinds of report store
 * the cooldown and settle the charm's boost before they call ApplyProgress, because SetStatus
 * looks at that boost. CharmsBoostModel counts the boost, its OnBoostExpired leads to the cooldown
 * here, and the end of the cooldown leads back to NotStarted. Events are raised in the middle of
 * these steps, so listeners can run before a method is done.
 */
#include "client/features/charms/models/charm_socket_model.h"

#include <algorithm>
#include <utility>

#include "api/charms/records.h"
#include "api/missions/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/charms_analytics_model.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_boost_model.h"
#include "client/features/charms/models/wrapped_charm_boost.h"

namespace qs::charms {
namespace {

using api::missions::IMissionObjectiveTarget;
using api::missions::MissionObjectiveStatusType;

CharmStatusType StatusOf(MissionObjectiveStatusType status) {
  switch (status) {
    case MissionObjectiveStatusType::Completed:
      return CharmStatusType::InBoostActive;
    case MissionObjectiveStatusType::InProgress:
      return CharmStatusType::InProgress;
    default:
      return CharmStatusType::NotStarted;
  }
}

}  // namespace

float ChargeProgress(const IMissionObjectiveTarget& target) {
  // A missing or zero target gives 0 instead of a division by zero. A value of 150 with a target
  // of 200 gives 0.75, and 250 gives 1.25, since nothing caps the result.
  if (target.TargetValue.value_or(0) == 0) return 0;
  return static_cast<float>(target.Value) / static_cast<float>(*target.TargetValue);
}

float ChargeProgress(const IMissionObjectiveTarget& target, DateTime now) {
  const auto& rule = target.Depletion;
  if (!rule || rule->Period == 0 || target.TargetValue.value_or(0) == 0) return ChargeProgress(target);
  // Only full periods count. With a value of 100, a target of 200, an amount of 10 and a period of
  // 60 seconds, a rule last applied 150 seconds ago gives 2 steps. That leaves 80, a progress of
  // 0.4.
  const std::int64_t steps = (now.ToUnixSeconds() - rule->LastAppliedTs) / rule->Period;
  // The product may exceed 64 bits.
  const long double left = static_cast<long double>(target.Value) - static_cast<long double>(steps) * rule->Amount;
  return static_cast<float>(std::max(left, 0.0L)) / static_cast<float>(*target.TargetValue);
}

void CharmSocketModel::Initialize() {
  _boosts.OnBoostExpired += {this, &CharmSocketModel::OnBoostExpired};
  _router.Subscribe<api::charms::ICharmSocketProgressPush>({this, &CharmSocketModel::OnSocketProgress});
  _frames.TimeChanged += {this, &CharmSocketModel::OnTimeChanged};
}

void CharmSocketModel::Reset() {
  _activeCharm = nullptr;
  SetStatus(CharmStatusType::Unknown);
  _chargeProgress = 0;
  // Unlike EndBoost, this takes the boost's item away and raises no OnBoostExpired.
  _boosts.DeactivateBoost();
}

// A charm can rise a level during its boost, which then goes on.
void CharmSocketModel::UpdateSocket(std::shared_ptr<CharmData> charm, const api::charms::ICharmSocket& socket) {
  _cooldownEnd = socket.CooldownEndTs;
  // Has to be worked out before _activeCharm changes. It compares objects and not ids: after a new
  // fetch of the catalogue the same charm is another object, whose boost must be built from the
  // socket's rewards even while it runs.
  const bool isBoosting =
      _activeCharm == charm && charm->Boost() && charm->Boost()->IsRunning(_serverTime.Time().Now());
  _activeCharm = charm;
  if (!isBoosting) charm->UpdateBoosterData(charm->CurrentBoostData(), socket.Rewards);
  charm->UpdateCooldownEndTime(_cooldownEnd);
  ApplyProgress(socket.ChargingProgress);
  // The charm is compared again, because a listener to the events of ApplyProgress may have
  // changed the socket. A cooldown overrides the reported status, but a running boost hides the
  // cooldown, so both do not apply at once.
  if (_activeCharm == charm && charm->IsCooldownState(_serverTime.Time().Now(), true)) {
    _chargeProgress = 0;
    SetStatus(CharmStatusType::InCooldown);
  }
  // The boost was already running, so it is resumed and not activated, which would fetch its item
  // again.
  if (charm->Boost() && charm->Boost()->IsRunning(_serverTime.Time().Now())) _boosts.ResumeBoost(charm->Boost());
}

void CharmSocketModel::OnSocketProgress(const std::shared_ptr<api::charms::ICharmSocketProgressPush>& push) {
  // A copy of the pointer keeps the charm alive to the end of the method, even if a listener
  // empties the socket.
  const auto charm = _activeCharm;
  if (!charm || !push) return;
  _cooldownEnd = push->CooldownEndTs;
  if (push->Usage) charm->UpdateCharmUsage(push->Usage);
  charm->UpdateCooldownEndTime(_cooldownEnd);
  // Comes before ApplyProgress, so that SetStatus and ActivateBoost see the boost of this push and
  // not the former one.
  charm->UpdateBoosterData(push->Boost, push->Rewards);
  ApplyProgress(push->ChargingProgress);
  if (_chargeProgress >= 1) _boosts.ActivateBoost(charm->Boost());
  // A boost can be over before its time, for example once its free spin is used.
  if (charm->IsCooldownState(_serverTime.Time().Now(), true)) _boosts.EndBoost();
  LogChargeCompleted(*push, charm->Boost().get());
}

// An empty list says nothing, so the charge stays.
void CharmSocketModel::ApplyProgress(const std::shared_ptr<api::charms::ICharmChargingProgress>& progress) {
  if (!progress || progress->Objectives.empty()) return;
  const auto objective = progress->Objectives.front();
  if (!objective->Targets || objective->Targets->empty()) return;
  _target = objective->Targets->front();
  // A draining charge depends on the clock and raises its event only when it changes. Any other
  // charge raises it with each report.
  if (_target->Depletion) {
    ApplyDepletion();
  } else {
    _chargeProgress = charms::ChargeProgress(*_target);
    ChargeProgressChanged(_chargeProgress);
  }
  const CharmStatusType status = StatusOf(objective->Status);
  if (status != _status) SetStatus(status);
}

void CharmSocketModel::ApplyDepletion() {
  if (!_target || !_target->Depletion || !_target->TargetValue) return;
  const float progress = charms::ChargeProgress(*_target, _serverTime.Time().Now());
  // This runs in every frame while the charm charges, but the charge drops only once per period.
  // The exchange stores the new value and lets listeners hear of real changes only.
  if (std::exchange(_chargeProgress, progress) != progress) ChargeProgressChanged(progress);
}

void CharmSocketModel::SetStatus(CharmStatusType status) {
  const auto boost = _activeCharm ? _activeCharm->Boost() : nullptr;
  // A running boost outranks NotStarted. The other statuses are taken as they are given.
  if (status == CharmStatusType::NotStarted && boost && boost->IsRunning(_serverTime.Time().Now())) {
    status = CharmStatusType::InBoostActive;
  }
  _status = status;
  CharmStatusChanged(status);
}

void CharmSocketModel::LogChargeCompleted(const api::charms::ICharmSocketProgressPush& push,
                                          const WrappedCharmBoost* boost) {
  const auto& progress = push.ChargingProgress;
  const bool isCompleted = progress && !progress->Objectives.empty() &&
                           progress->Objectives.front()->Status == MissionObjectiveStatusType::Completed;
  if (!isCompleted || !push.CooldownEndTs || !boost) return;
  const TimeSpan cooldown = *push.CooldownEndTs - _serverTime.Time().Now();
  _analytics.LogCharmsChargedCompleted(progress->MissionInstanceId, boost->SecondsToExpire,
                                       cooldown.Ticks() / TimeSpan::kTicksPerSecond);
}

void CharmSocketModel::OnBoostExpired() {
  if (!_activeCharm) return;
  // Puts back what the level describes, without the rewards of the charge that is now used up.
  _activeCharm->UpdateBoosterData(_activeCharm->CurrentBoostData(), nullptr);
  _chargeProgress = 0;
  SetStatus(CharmStatusType::InCooldown);
}

void CharmSocketModel::OnTimeChanged(float) {
  if (!_activeCharm) return;
  if (_status == CharmStatusType::InProgress) ApplyDepletion();
  if (_cooldownEnd && _status == CharmStatusType::InCooldown) UpdateCooldownTime();
  if (_status == CharmStatusType::InBoostActive && HasUncountedBoostEnded()) OnBoostExpired();
}

// The boost model refuses boosts of an unknown kind, but they end too.
bool CharmSocketModel::HasUncountedBoostEnded() const {
  const auto& boost = _activeCharm->Boost();
  return !_boosts.CurrentBoost() && boost && boost->ExpireTime && !boost->IsRunning(_serverTime.Time().Now());
}

void CharmSocketModel::UpdateCooldownTime() {
  TimeSpan remaining = *_cooldownEnd - _serverTime.Time().Now();
  // With 12 seconds left, listeners get 12 seconds. In the first frame past the end they get a
  // last zero, after the status has left InCooldown, which also stops further calls from
  // OnTimeChanged.
  if (remaining < TimeSpan()) {
    remaining = {};
    SetStatus(CharmStatusType::NotStarted);
  }
  OnCooldownTimeChanged(remaining);
}

}  // namespace qs::charms
