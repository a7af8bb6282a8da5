/*
 * Decides by server time which constellation is current, revived or open to play, and loads both
 * kinds into the shared data. InitialiseStarscapes listens to the constellations' gem updates and
 * sets an alarm for the end of a revival. When the alarm goes off, the list is loaded again before
 * the listeners are told. The two derived models supply the list, the current id and the request.
 */
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"

#include <algorithm>
#include <utility>

#include "api/starscapes/client.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/starscapes/data/records.h"

namespace qs::starscapes {

void StarscapesTemporalConstellationsModel::Reset() {
  _activeShop.reset();
  // Otherwise the alarm could still start a load after the reset.
  _alarms.RemoveAlarm({this, &StarscapesTemporalConstellationsModel::OnReviveEnded});
}

DateTime StarscapesTemporalConstellationsModel::Now() const { return _time.Time().Now(); }

std::shared_ptr<TemporalConstellation> StarscapesTemporalConstellationsModel::CurrentConstellation() const {
  const DateTime now = Now();
  const auto& all = TemporalConstellations();
  const auto current = CurrentId() ? FindById(all, *CurrentId()) : nullptr;
  // The current id counts for more than the clock. If it is 11:59:30 and the constellation begins
  // at 12:00:00, its beginning moves to 11:59:29, so it is active at once. This changes the shared
  // record, although the method is const.
  if (current && now < current->ActiveTo()) {
    if (!current->IsActive(now)) {
      current->ChangeActiveTimePeriod(now - TimeSpan::FromSeconds(1), current->ActiveTo());
    }
    return current;
  }
  // Reached if the current one is over or unknown. Without an active one, the result is the one
  // that is over, or null.
  const auto active = std::ranges::find_if(all, [&](const auto& each) { return each->IsActive(now); });
  return active == all.end() ? current : *active;
}

std::shared_ptr<TemporalConstellation> StarscapesTemporalConstellationsModel::RevivedConstellation() const {
  const auto id = _data.RevivedConstellationId();
  return id ? FindById(TemporalConstellations(), *id) : nullptr;
}

bool StarscapesTemporalConstellationsModel::HasRevivedConstellation() const {
  const auto revived = RevivedConstellation();
  return revived && revived->ReviveTo() > Now();
}

bool StarscapesTemporalConstellationsModel::IsConstellationRevivedConstellation(
    const Constellation& constellation) const {
  // Without a revived constellation the left side is null, which never equals the address of a
  // constellation.
  return RevivedConstellation().get() == &constellation;
}

bool StarscapesTemporalConstellationsModel::AreGemsSufficient() const {
  // The time is read once, so all constellations are judged at the same moment.
  return std::ranges::any_of(TemporalConstellations(), [now = Now()](const auto& each) {
    return each->IsAlive(now) && each->AreGemsSufficient();
  });
}

void StarscapesTemporalConstellationsModel::SetActiveShopConstellation(
    std::shared_ptr<TemporalConstellation> constellation) {
  _activeShop = std::move(constellation);
}

void StarscapesTemporalConstellationsModel::InitialiseStarscapes() {
  const DateTime now = Now();
  for (const auto& each : TemporalConstellations()) {
    if (each->IsAlive(now)) {
      // Whichever constellation changes, the handler passes on the answer for all of them.
      each->GemsSufficientUpdated += {this, &StarscapesTemporalConstellationsModel::OnGemsSufficientUpdated};
    }
  }
  // The shop starts with the current constellation until another is set.
  _activeShop = CurrentConstellation();
  if (HasRevivedConstellation()) {
    // The alarm takes a delay, not a time: a revival until 15:00 gives 40 minutes at 14:20. The
    // check above makes sure that the end still lies ahead.
    _alarms.AddAlarm(RevivedConstellation()->ReviveTo() - now,
                     {this, &StarscapesTemporalConstellationsModel::OnReviveEnded});
  }
}

void StarscapesTemporalConstellationsModel::OnReviveEnded() { Spawn(LoadAndTell()); }

Task<> StarscapesTemporalConstellationsModel::LoadAndTell() {
  // The listeners need the answer from the new data. If the load throws, they are not told.
  co_await LoadTemporalConstellations();
  GemsSufficientUpdated(AreGemsSufficient());
}

Task<> StarscapesSeasonalConstellationsModel::LoadTemporalConstellations() {
  _data.Update(*co_await _api.StarscapesV2SeasonConstellationsGet());
}

Task<> StarscapesThemedConstellationsModel::LoadTemporalConstellations() {
  _data.Update(*co_await _api.StarscapesV2TimedConstellationsGet());
}

}  // namespace qs::starscapes
