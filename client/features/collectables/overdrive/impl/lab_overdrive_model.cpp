/*
 * Derives the event's state from two sources. A mission update leads through AnnounceEvent to
 * ActivationMissionReceived, once the rewards that start the event are known to be waiting; an
 * item update leads to Active while both items run, and from there to Expired. The popups then
 * report back what the player saw or answered. Everything is held for one account and dropped when
 * the user changes, and Initialize has to subscribe before any of this happens.
 */
#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/format.h"
#include "base/promise_bridge.h"
#include "client/core/account/user_service.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::collectables {
namespace {

using api::shared::IAllocatedItem;
using missions::MissionExtensions;
using rewards::RewardExtensions;

// An item value of 1.5 becomes a Bonus of 0.5. EndTime stays empty here, and only OnItemsUpdated
// fills it in.
LabOverdriveEventData EventOf(const IAllocatedItem& duration, const IAllocatedItem& multiplier) {
  return {.Duration = TimeSpan::FromSeconds(static_cast<double>(duration.GetSecondsToExpire().value_or(0))),
          .Bonus = multiplier.GetValue().value_or(0) - 1};
}

std::shared_ptr<const IAllocatedItem> ItemOf(const std::shared_ptr<rewards::IReward>& reward) {
  const auto item = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(reward);
  return item ? item->Value : nullptr;
}

}  // namespace

std::string LabOverdriveEventData::MultiplierDisplayValue() const {
  return Format("{0:0.##############}%", Bonus * 100);
}

void LabOverdriveModel::Initialize() {
  _account.UserChanged += {this, &LabOverdriveModel::OnAccountChanged};
  // The flags can come after the missions, which were not read without them.
  _flags.UserFlags().OnChange += {this, [this](const auto&) {
                                    // OnMissionsUpdated looks for this mission only past its check
                                    // of the flag, so a null one can mean that it stopped there.
                                    if (!_persistentMission) OnMissionsUpdated();
                                  }};
  _missions.MissionsUpdatedPostprocess += {this, &LabOverdriveModel::OnMissionsUpdated};
  _items.OnItemsUpdated += {this, &LabOverdriveModel::OnItemsUpdated};
  _items.OnItemExpired += {this, &LabOverdriveModel::OnItemsUpdated};
}

void LabOverdriveModel::OfferPopupAgain() {
  // Set without StateChanged: the presenter at the collectables home would answer Expired by
  // opening the end popup at once.
  if (_state == LabOverdriveState::IntroShown) _state = LabOverdriveState::ActivationMissionReceived;
  if (_state == LabOverdriveState::EndShown) _state = LabOverdriveState::Expired;
}

void LabOverdriveModel::OnAccountChanged() {
  // The data goes first, so that listeners of StateChanged no longer find the old account's event.
  _event.reset();
  _activationMission.reset();
  _persistentMission.reset();
  ChangeState(LabOverdriveState::Inactive);
}

TimeSpan LabOverdriveModel::OverdriveDuration() const {
  return _event && _event->EndTime ? *_event->EndTime - _serverTime.Time().Now() : TimeSpan();
}

rewards::UncollectedRewardSeq LabOverdriveModel::GetLabOverdriveStartItems() const {
  return MissionExtensions::FilterByMission(_rewards.UncollectedRewards(), _activationMission);
}

std::shared_ptr<missions::Objective> LabOverdriveModel::StartObjective() const {
  return _activationMission && !_activationMission->Objectives.empty() ? _activationMission->Objectives.front()
                                                                       : nullptr;
}

void LabOverdriveModel::OnMissionsUpdated() {
  const Seq missions(_missions.AllMissions());
  _activationMission = missions.First(MissionExtensions::IsLabOverdrive);
  if (!_activationMission || _activationMission->EndTime < _serverTime.Time().Now()) return Withdraw();
  // The event makes no sense to a player who was not yet told what the cards are.
  if (!_flags.GetFlag("collectables_set_tutorial_seen", false)) return;
  missions::LabOverdriveMissionExtensions::TryGetPersistentLabOverdriveMission(missions, _persistentMission);
  Spawn(AnnounceEvent());
}

Task<> LabOverdriveModel::AnnounceEvent() {
  co_await ToTask(_rewards.GetUncollectedRewards());
  // Read only after the wait, because the uncollected rewards and _activationMission may both have
  // changed during it.
  const auto announced = ReadAnnouncement();
  if (!announced) co_return Withdraw();
  // Later mission updates come here too and must not reset an event that was announced, shown or
  // started.
  if (_state != LabOverdriveState::Inactive) co_return;
  _event = announced;
  ChangeState(LabOverdriveState::ActivationMissionReceived);
}

// The event can no longer start, so the player must not be invited to it.
void LabOverdriveModel::Withdraw() {
  if (_state == LabOverdriveState::ActivationMissionReceived) ChangeState(LabOverdriveState::Inactive);
}

// Returns nullopt unless both items are waiting, in their order.
std::optional<LabOverdriveEventData> LabOverdriveModel::ReadAnnouncement() const {
  const auto objective = StartObjective();
  if (!objective || objective->Rewards.size() != 2) return {};
  const auto waiting =
      rewards::UncollectedRewardsUtilities::FilterByLinkedIds(_rewards.UncollectedRewards(), {objective->InstanceId});
  // Any third reward linked to the objective rules the announcement out, as does one already
  // collected.
  if (waiting.ToVector().size() != 2) return {};
  const auto& duration = objective->Rewards[0];
  const auto& multiplier = objective->Rewards[1];
  // EventOf gets both items dereferenced, so their kinds are checked first; in the reverse order
  // the seconds and the multiplier would be mixed up.
  if (!RewardExtensions::IsLabOverdriveActiveReward(duration) ||
      !RewardExtensions::IsLabOverdriveMultiplierReward(multiplier)) {
    return {};
  }
  return EventOf(*ItemOf(duration), *ItemOf(multiplier));
}

void LabOverdriveModel::OnItemsUpdated() {
  const auto multiplier = FindRunning("collectables_frenzy_multiplier");
  const auto duration = FindRunning("collectables_frenzy");
  if (multiplier && duration) {
    _event = EventOf(*duration, *multiplier);
    _event->EndTime = duration->GetExpireTime();
    // Repeated updates raise StateChanged again while Active, which restarts the countdown with
    // the new EndTime.
    ChangeState(LabOverdriveState::Active);
  } else if (_state == LabOverdriveState::Active) {
    // _event is kept, since the presenter still shows it for Expired.
    ChangeState(LabOverdriveState::Expired);
  }
}

std::shared_ptr<const IAllocatedItem> LabOverdriveModel::FindRunning(const char* description) const {
  const auto& items = _items.AllocatedItems();
  const auto item =
      std::ranges::find(items, std::string_view(description), [](const auto& each) { return each->GetDescription(); });
  // The end must lie strictly ahead: an item with 0 seconds left no longer runs.
  const bool isRunning = item != items.end() && (*item)->GetActive().value_or(false) &&
                         (*item)->GetExpireTime() > _serverTime.Time().Now();
  return isRunning ? *item : nullptr;
}

void LabOverdriveModel::ChangeState(LabOverdriveState state) {
  // Stored first, because listeners read State() when they are called.
  _state = state;
  StateChanged();
}

}  // namespace qs::collectables
