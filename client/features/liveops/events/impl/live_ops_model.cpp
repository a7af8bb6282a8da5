/*
 * Keeps the player's list of live-ops events and pays out the rewards that an event reports. The
 * service is started once the API token and the game account's id have arrived. Fetched lists and
 * pushed changes then come back through the service's events and are merged into the event objects
 * by internal name. Rewards are gathered while an event is open and processed when the popups
 * close. A change of player clears all of this, whereas Reset alone keeps the events.
 */
#include "client/features/liveops/events/impl/live_ops_model.h"

#include <algorithm>
#include <utility>

#include "api/liveops/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/account/user_service.h"
#include "client/core/app/application_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/api_endpoint_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_service.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/api_token.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_service.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::liveops {
namespace {

constexpr TimeSpan kOverBeforeItsEnd(10 * TimeSpan::kTicksPerSecond);

}  // namespace

void LiveOpsModel::Initialize() {
  _service.OnActiveEvent += {this, &LiveOpsModel::OnEventBecomesActive};
  _service.OnCurrentEventUpdate += {this, &LiveOpsModel::OnCurrentEventUpdated};
  _service.OnCurrentEventProgress += {this, &LiveOpsModel::OnCurrentEventProgress};
  _user.UserChanged += {this, &LiveOpsModel::OnUserChanged};
  _dataRouter.Subscribe<api::init::IInitData>({this, &LiveOpsModel::OnInitData});
  _dataRouter.Subscribe<account::ApiToken>({this, &LiveOpsModel::OnApiToken});
  _layers.GetLayer(views::ViewLayerNames::Popups).AllViewsRemoved += {this, &LiveOpsModel::OnPopupsClosed};
}

// The next token starts the service again: the restart has cancelled its requests, and the token may be another one.
void LiveOpsModel::Reset() {
  _isServiceStarted = false;
  _apiToken.reset();
  _pendingRewards.clear();
  _isInEvent = false;
}

// The events go too, and not just what Reset clears: an object left in _formerEvents would come
// back for the next player if his list had an event of the same name.
void LiveOpsModel::OnUserChanged() {
  Reset();
  _service.Stop();
  _activeEvents = nullptr;
  _formerEvents.clear();
  _lastLaunchedEvent = nullptr;
}

// For a token that has arrived before the game account's id.
void LiveOpsModel::OnInitData(const std::shared_ptr<api::init::IInitData>&) {
  if (_apiToken) StartService();
}

void LiveOpsModel::OnApiToken(const std::shared_ptr<const account::ApiToken>& token) {
  _apiToken = token->Value;
  if (!_user.GameAccountId().empty()) StartService();
}

// Both callers make sure that there is a token, which is dereferenced here. The flag has to be set
// before Refresh, which returns at once without it, and it keeps repeated init data from starting
// the service twice. Initialise comes before Refresh because the request carries the token and the
// account's id.
void LiveOpsModel::StartService() {
  if (_isServiceStarted || !_endpoints.LiveOpsConfigured().Value()) return;
  _isServiceStarted = true;
  _service.Initialise(*_apiToken, _user.GameAccountId());
  Spawn(Refresh());
}

Task<> LiveOpsModel::Refresh() {
  if (!_isServiceStarted) co_return;
  try {
    co_await _service.RefreshEventsProgress();
  } catch (...) {
    Log::Warn(this, "LiveOps Refresh failed with {0}", FullTextOf(std::current_exception()));
  }
  // After an ordinary failure the service still has its list, and nothing is emptied. If it has
  // none, the list is emptied in place, so that whoever shares it sees that too, and its objects
  // wait in _formerEvents.
  if (!_service.ActiveEvents() && _activeEvents && !_activeEvents->empty()) {
    _formerEvents = std::exchange(*_activeEvents, {});
  }
}

// Events that are known and not over keep their object, because screens may show it. They do so also if the server had
// no events for the player meanwhile.
void LiveOpsModel::OnEventBecomesActive() {
  const auto received = _service.ActiveEvents();
  // Compared before the former events return, so that a list after an empty one counts as a
  // change: 0 against 2, say, although both objects are known.
  const bool hasChanged = !_activeEvents || _activeEvents->size() != received->ActiveEvents->size();
  if (_activeEvents && _activeEvents->empty()) *_activeEvents = std::exchange(_formerEvents, {});
  const auto events = std::make_shared<EventList>();
  for (const auto& each : *received->ActiveEvents) {
    auto event = GetValidEventByInternalName(each->InternalName);
    if (event) {
      event->Update(*each);
      ProgressChanged(event);
    } else {
      event = std::make_shared<LiveOpsActiveEvent>();
      event->Id = each->Id;
      event->InternalName = each->InternalName;
      event->Update(*each);
    }
    events->push_back(std::move(event));
  }
  _activeEvents = events;
  SynchroniseBalances();
  // Raised last, so that listeners find the new list and its balances in place.
  if (hasChanged) EventChanged();
}

void LiveOpsModel::OnCurrentEventUpdated(const std::shared_ptr<api::liveops::ILiveOpsEventUpdateMessage>& message) {
  if (message) Apply(message->LiveopsEvent);
}

void LiveOpsModel::OnCurrentEventProgress(const std::shared_ptr<api::liveops::ILiveOpsEventProgressMessage>& message) {
  if (message) Apply(message->LiveopsEvent);
}

// Serves both kinds of pushed message. A change for an event that isn't listed is dropped: new
// events come with a list, not with a push.
template <class Change>
void LiveOpsModel::Apply(const std::shared_ptr<Change>& change) {
  const auto event = change ? GetEventByInternalName(change->InternalName) : nullptr;
  if (!event) return;
  event->Update(*change);
  ProgressChanged(event);
}

EventValidationType LiveOpsModel::ValidateEvent(const std::string& eventInternalName) const {
  const auto event = GetEventByInternalName(eventInternalName);
  if (!event) return EventValidationType::EventNotFound;
  // An event without an end date doesn't expire. The bound is inclusive, so an event with exactly
  // kOverBeforeItsEnd left is already over.
  const bool isOver = event->EndDate && *event->EndDate - _time.Time().Now() <= kOverBeforeItsEnd;
  return isOver ? EventValidationType::Expired : EventValidationType::Ok;
}

// Holds the object itself, so that a payout can still name the event after the list has changed.
// For an unknown name it is null, and currencies are then reported under an empty name.
void LiveOpsModel::ReportEventLaunched(const std::string& eventInternalName) {
  _lastLaunchedEvent = GetEventByInternalName(eventInternalName);
  _isInEvent = true;
}

void LiveOpsModel::AddReward(std::shared_ptr<api::shared::IReward> reward) {
  _pendingRewards.push_back(std::move(reward));
}

// The player has left the event, or another popup has replaced it, such as that of a purchase.
void LiveOpsModel::OnPopupsClosed() {
  // Before the app is initialised, the flag isn't touched. Afterwards the exchange makes a visit
  // count once, so that closing further popups does nothing.
  if (!_application.IsAppInitialized() || !std::exchange(_isInEvent, false)) return;
  Spawn(Refresh());
  ExecutePendingRewardCallbacks();
}

// The rewards are taken out first, so that one added by a listener waits for the next call. What
// counts is the kind of currency, not the number of rewards: gems, coins and coins give a count of
// 2. The count is announced even if it is 0.
void LiveOpsModel::ExecutePendingRewardCallbacks() {
  const auto rewards = std::exchange(_pendingRewards, {});
  const auto has = [&](RewardType type) {
    return std::ranges::any_of(rewards, [type](const auto& each) { return each->Type == type; });
  };
  std::vector<RewardType> currencies{RewardType::Coins, RewardType::Zarnel, RewardType::Gems};
  std::erase_if(currencies, [&](RewardType each) { return !has(each); });

  PendingAnimatedRewardsProcessed(static_cast<int>(currencies.size()));
  if (!currencies.empty()) {
    const std::string event = _lastLaunchedEvent ? _lastLaunchedEvent->InternalName : "";
    FetchEarnedCurrencies(std::move(currencies), event).Ignore();  // ICatchUp makes up for a lost response
  }
  if (has(RewardType::AllocatedItem)) _allocatedItems.UpdateAllocatedItems();
  if (has(RewardType::LiveopsCollectible)) SynchroniseBalances();
}

// The parameters are copies because the coroutine outlives the call. If the update fails, the
// exception skips the loop and no currency is reported as collected.
Task<> LiveOpsModel::FetchEarnedCurrencies(std::vector<RewardType> currencies, std::string eventInternalName) {
  co_await _meridial.GameUpdateCall({.User = true});
  for (const RewardType each : currencies) RewardCollected(eventInternalName, each);
}

void LiveOpsModel::SynchroniseBalances() {
  if (!_activeEvents) return;
  for (const auto& each : *_activeEvents) each->Balance.SynchronizeDisplayAmount();
}

}  // namespace qs::liveops
