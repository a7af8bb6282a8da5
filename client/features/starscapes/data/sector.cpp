/*
 * Keeps a sector's constellations in step with the backend and with purchases. Both kinds of
 * response go through FindOrAddConstellation, so a constellation may first be known from a
 * dependency alone and get its stars later. Purchases go down to one constellation, whose events
 * come back to the handlers here.
 */
#include "client/features/starscapes/data/sector.h"

#include <algorithm>

#include "api/starscapes/records.h"
#include "client/features/starscapes/data/records.h"

namespace qs::starscapes {

void Sector::Update(const api::starscapes::ISector& sector) {
  _name = sector.Name;
  _shape = sector.Shape;
  _status = sector.Status == api::starscapes::Status::Complete ? SectorStatus::Completed : SectorStatus::Incomplete;
  _areGemsSufficient = sector.GemsSufficient;
}

void Sector::Update(const api::starscapes::ISectorResponse& response) {
  for (const auto& each : response.ConstellationDependencies) {
    // An admin id of -1 stands for no constellation and must not add a record.
    if (each->AdminId != -1) FindOrAddConstellation(each->AdminId)->Update(*each);
  }
}

void Sector::Update(const api::starscapes::IConstellationResponse& response) {
  // The key is the admin id, as in the dependencies, and not the record's own id. Otherwise one
  // constellation would be added twice.
  for (const auto& each : response.Constellations) FindOrAddConstellation(each->AdminId)->Update(*each);
}

void Sector::UnlockPlanet(const UnlockedPlanetData& planet) {
  if (const auto constellation = FindById(_constellations, planet.Source.ConstellationId)) {
    constellation->UnlockPlanet(planet);
  }
}

std::shared_ptr<Constellation> Sector::FindOrAddConstellation(int id) {
  if (auto known = FindById(_constellations, id)) return known;
  auto added = Make<Constellation>(id, Self(this));
  added->StatusUpdated += {this, &Sector::OnConstellationCompleted};
  added->GemsSufficientUpdated += {this, &Sector::OnConstellationGemsSufficientUpdated};
  _constellations.push_back(added);
  return added;
}

void Sector::OnConstellationCompleted(const Constellation&) {
  // A constellation known only from a dependency counts too, with the status given there.
  if (!std::ranges::all_of(_constellations, [](const auto& each) { return each->IsCompleted(); })) return;
  _status = SectorStatus::Completed;
  StatusUpdated(*this);
}

void Sector::OnConstellationGemsSufficientUpdated(const Constellation&) {
  _areGemsSufficient = std::ranges::any_of(_constellations, [](const auto& each) { return each->AreGemsSufficient(); });
  GemsSufficientUpdated(*this);
}

}  // namespace qs::starscapes
