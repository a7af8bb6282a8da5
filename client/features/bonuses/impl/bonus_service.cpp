/*
 * Holds the player's bonuses in memory and sends the requests that refresh or collect them or skip
 * a cooldown. A response does not go straight into the store: it is published on the router, which
 * hands the list back to this service, and Merge then stores it, tells the listeners and
 * reschedules the reminders. Update notifications end in the same Merge but do not clear the store
 * first. The count of running collects must stay raised until the response is published, as it
 * decides whether a list replaces the store.
 */
#include "client/features/bonuses/impl/bonus_service.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "api/shared/records.h"
#include "base/scope_guard.h"
#include "client/features/bonuses/bonus_type.h"

namespace qs::bonuses {
namespace {

using api::bonuses::IBonus;
using api::bonuses::IBonusUpdateNotification;
using api::bonuses::IScheduledBonus;

// A null subtype, an empty one and the default one make the same key. The view can point into the
// bonus, so it must not outlive it.
std::string_view SubTypeOf(IBonus& bonus) {
  if (!bonus.Subtype || bonus.Subtype->empty()) return BonusSubTypes::DefaultBonusSubType;
  return *bonus.Subtype;
}

// Captures views, not strings: use the result only while both arguments are alive.
auto HasKey(std::string_view type, std::string_view subType) {
  return [=](const std::shared_ptr<IBonus>& each) { return each->Type == type && SubTypeOf(*each) == subType; };
}

// Changes the shared record instead of a copy, so that the caller of a request finds the same times in its response.
void StampTimes(IBonus& bonus) {
  auto* scheduled = const_cast<api::bonuses::ScheduledBonus*>(dynamic_cast<IScheduledBonus*>(&bonus));
  if (!scheduled) return;
  scheduled->ReceivedAt = DateTime::UtcNow();
  // A missing TimeLeft counts as 0, so such a bonus is ready on arrival.
  scheduled->ExpirationDate = scheduled->ReceivedAt + TimeSpan::FromSeconds(scheduled->TimeLeft.value_or(0));
}

}  // namespace

BonusService::BonusService() {
  _router.Subscribe<BonusList>({this, &BonusService::OnBonuses});
  _router.Subscribe<IBonusUpdateNotification>({this, &BonusService::OnUpdateNotification});
}

// The reminders stay on the device until the next list replaces them.
void BonusService::Reset() {
  _bonuses.clear();
  _isUpToDate = true;
}

// Ask with the default subtype for a bonus that came without one; an empty string finds nothing.
std::shared_ptr<IBonus> BonusService::GetBonus(const std::string& type, const std::string& subType) const {
  const auto found = std::ranges::find_if(_bonuses, HasKey(type, subType));
  return found == _bonuses.end() ? nullptr : *found;
}

std::shared_ptr<IBonus> BonusService::FirstOfKind(BonusKindTest isOfKind, const std::string& subType) const {
  for (const auto& each : _bonuses) {
    if (SubTypeOf(*each) == subType && isOfKind(*each)) return each;
  }
  return nullptr;
}

// Refreshes are numbered as they are sent, so that a slow old answer cannot overwrite a newer one.
// If number 2 arrives first, number 1 is smaller than _lastRefresh and goes to its caller
// unpublished.
Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>> BonusService::RefreshBonuses(
    CancellationToken cancellation) {
  const int number = ++_refreshes;
  const auto response = co_await _api.GetStatus(cancellation);
  if (number < _lastRefresh) co_return response;
  _lastRefresh = number;
  if (response) Publish(response->Bonuses, nullptr);
  _isUpToDate = true;
  co_return response;
}

Task<std::shared_ptr<api::bonuses::ISkipCooldownResponse>> BonusService::SkipCooldown(std::string bonusType,
                                                                                      CancellationToken cancellation) {
  co_return co_await Follow(_api.SkipCooldown({bonusType}, cancellation));
}

BonusService::CollectTask BonusService::CollectBonuses(std::vector<std::string> bonusTypes,
                                                       CancellationToken cancellation) {
  return Collect(std::move(bonusTypes), {}, std::move(cancellation));
}

// As this is a coroutine, the exception for a null bonus comes out of the task, not out of the
// call.
BonusService::CollectTask BonusService::CollectStored(BonusPtr bonus, CancellationToken cancellation) {
  if (!bonus) throw ArgumentException("There is no such bonus to collect");
  using api::bonuses::CollectedBonus;
  const network::RecordList<CollectedBonus> entries{
      std::make_shared<CollectedBonus>(CollectedBonus{.BonusType = bonus->Type, .BonusSubtype = bonus->Subtype})};
  co_return co_await Collect({bonus->Type}, {.BonusesToCollect = entries}, cancellation);
}

BonusService::CollectTask BonusService::Collect(std::vector<std::string> bonusTypes,
                                                api::bonuses::BonusCollectRequestDataParams body,
                                                CancellationToken cancellation) {
  // The guard lowers the count on failure too, and only after Follow has published the response,
  // so a collect's own list is still merged.
  ++_collectsInFlight;
  const ScopeGuard finish([this] { --_collectsInFlight; });
  co_return co_await Follow(_api.Collect(bonusTypes, body, cancellation));
}

template <class Response>
Task<Response> BonusService::Follow(Task<Response> request) {
  bool isResultKnown = false;
  // After an error, or a response without bonuses, the backend may have changed something that the
  // store does not show. A later refresh or a reset sets the flag again; a successful collect does
  // not.
  const ScopeGuard atEnd([&] {
    if (!isResultKnown) _isUpToDate = false;
  });
  const auto response = co_await request;
  if (response) Publish(response->Bonuses, response->User);
  isResultKnown = response && response->Bonuses;
  co_return response;
}

void BonusService::Publish(const std::optional<BonusList>& bonuses,
                           const std::shared_ptr<api::shared::IPlayer>& player) {
  if (bonuses) _router.Publish<BonusList>(*bonuses);
  _router.Publish<api::shared::IPlayer>(player);
}

// A list is complete unless a collect is in flight: the response to a collect lists only the collected bonuses.
void BonusService::OnBonuses(const BonusList& bonuses) {
  if (_collectsInFlight == 0) _bonuses.clear();
  Merge(bonuses);
}

void BonusService::OnUpdateNotification(const std::shared_ptr<IBonusUpdateNotification>& notification) {
  if (!notification->Bonuses) throw ArgumentException("Expected not null bonuses");
  Merge(*notification->Bonuses);
  // The popup handlers listen for these three kinds.
  for (const auto& each : *notification->Bonuses) {
    _router.TryPublish<api::bonuses::IManualOtherBonus>(each);
    _router.TryPublish<api::bonuses::IManualVipDiscretionaryBonus>(each);
    _router.TryPublish<api::bonuses::IManualVipWeeklyBonus>(each);
  }
}

// A record with a known key takes the place of the old one, and a new key goes to the end. Records
// 1, 2 and 5, where 1 and 5 share a key, leave 5, 2.
void BonusService::Merge(const BonusList& bonuses) {
  for (const auto& each : bonuses) {
    if (!each) continue;
    StampTimes(*each);
    const auto stored = std::ranges::find_if(_bonuses, HasKey(each->Type, SubTypeOf(*each)));
    if (stored == _bonuses.end()) {
      _bonuses.push_back(each);
    } else {
      *stored = each;
    }
  }
  BonusDataUpdated();
  // Passes the whole store, because the reminders of bonuses outside this list are cancelled too.
  _reminders.Reschedule(EnumerateBonusWithType<IScheduledBonus>());
}

}  // namespace qs::bonuses
