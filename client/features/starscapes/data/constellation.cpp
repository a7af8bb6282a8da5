/*
 * Merges backend records into constellations and passes purchases on to their stars. Loading
 * changes fields and stars in place and raises nothing. A purchase goes down through UnlockPlanet,
 * and the star's events come back to the two handlers, which work out the constellation's own
 * state from all its stars and raise its events in turn.
 */
#include "client/features/starscapes/data/constellation.h"

#include <algorithm>

#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/data/records.h"
#include "client/features/starscapes/data/temporal_constellation.h"

namespace qs::starscapes {

using api::starscapes::DependencyStatus;
using api::starscapes::Status;

// Defined here and not in the header, so the Update methods of TemporalConstellation that call it
// have to be in this file too.
template <class Source>
void Constellation::UpdateFrom(const Source& constellation) {
  _name = constellation.Name;
  _shape = constellation.Shape;
  _image = constellation.Image;
  _status = constellation.Status == Status::Complete ? ConstellationStatus::Completed : ConstellationStatus::Incomplete;
  _areGemsSufficient = constellation.GemsSufficient;
  _rewards = constellation.Rewards;
  // Stars are matched by id and kept, so whoever holds one sees the new values. A star that the
  // response doesn't list stays.
  for (const auto& each : constellation.Stars) {
    auto star = FindById(_stars, each->Id);
    if (!star) {
      star = Make<Star>(each->Id);
      // Subscribed once, when the star is made and before others can reach it. Doing so on each
      // update would run the handler several times per purchase.
      star->StatusUpdated += {this, &Constellation::OnStarCompleted};
      star->GemsSufficientUpdated += {this, &Constellation::OnStarGemsSufficientUpdated};
      _stars.push_back(star);
    }
    star->Update(*each);
  }
}

void Constellation::Update(const api::starscapes::IConstellation& constellation) {
  UpdateFrom(constellation);
  _hideRewards = constellation.HideRewards;
}

// Sets only what a dependency knows. Shape, image, stars and rewards stay as they were.
void Constellation::Update(const api::starscapes::IDependency& dependency) {
  _name = dependency.Name;
  _status = dependency.Status == DependencyStatus::Complete ? ConstellationStatus::Completed
                                                            : ConstellationStatus::Incomplete;
  _dependencies = dependency.DependentAdminIds;
}

void Constellation::UnlockPlanet(const UnlockedPlanetData& planet) {
  if (const auto star = FindById(_stars, planet.Source.StarId)) star->UnlockPlanet(planet.PlanetId, planet.GemBalance);
}

void Constellation::OnStarCompleted(const Star&) {
  if (!std::ranges::all_of(_stars, [](const auto& each) { return each->IsCompleted(); })) return;
  // Set before the event, because the sector's handler asks IsCompleted of each constellation.
  _status = ConstellationStatus::Completed;
  StatusUpdated(*this);
}

void Constellation::OnStarGemsSufficientUpdated(const Star&) {
  _areGemsSufficient = std::ranges::any_of(_stars, [](const auto& each) { return each->AreGemsSufficient(); });
  GemsSufficientUpdated(*this);
}

void TemporalConstellation::ChangeActiveTimePeriod(DateTime from, DateTime to) {
  _activeFrom = from;
  _activeTo = to;
}

void TemporalConstellation::Update(const api::starscapes::ISeasonConstellation& constellation) {
  UpdateFrom(constellation);
  ChangeActiveTimePeriod(constellation.ActiveFrom, constellation.ActiveTo);
  _reviveFrom = constellation.RevivedFrom;
  _reviveTo = constellation.RevivedTo;
}

void TemporalConstellation::Update(const api::starscapes::ITimedConstellation& constellation) {
  UpdateFrom(constellation);
  ChangeActiveTimePeriod(constellation.ActiveFrom, constellation.ActiveTo);
}

}  // namespace qs::starscapes
