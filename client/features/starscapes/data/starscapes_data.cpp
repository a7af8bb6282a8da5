/*
 * Routes responses and purchases to the records of the one star map. Sectors, seasonal and themed
 * constellations have a list each, and a record is added when its id is first met and updated in
 * place after that. A purchase is sent to its sector or, if it names none, to the temporal
 * constellations. When a sector reports that it is complete, the map checks whether all are.
 */
#include "client/features/starscapes/data/starscapes_data.h"

#include <algorithm>

#include "api/starscapes/records.h"
#include "client/features/starscapes/data/records.h"

namespace qs::starscapes {
namespace {

// Holds the themed constellations, which the map shows by themselves.
constexpr const char* kThemedSectorShape = "themed_sector";

// Ids are unique only within a list: a seasonal and a themed constellation may have the same one.
template <class Source>
void UpdateOrAdd(TemporalConstellationList& list, TemporalConstellationType type, const Source& source) {
  auto constellation = FindById(list, source.Id);
  if (!constellation) {
    constellation = Make<TemporalConstellation>(source.Id, type);
    list.push_back(constellation);
  }
  constellation->Update(source);
}

}  // namespace

// Drops the map's hold on the records and raises no event. Subscribers of SectorsCompleted stay.
void StarscapesData::Reset() {
  _starLevel = 0;
  _seasonal.clear();
  _themed.clear();
  _sectors.clear();
  _currentSeasonalId.reset();
  _currentThemedId.reset();
  _revivedId.reset();
}

void StarscapesData::Update(const api::starscapes::IStarscapesResponse& response) {
  _starLevel = response.UserStatus->StarLevel;
  for (const auto& each : response.Sectors) {
    // A sector let in here would count in OnSectorCompleted, so the themed one must stay out.
    if (each->Id != -1 && each->Shape != kThemedSectorShape) FindOrAddSector(each->Id)->Update(*each);
  }
  if (const auto& current = response.SeasonConstellation) {
    _currentSeasonalId = current->Id;
    UpdateOrAdd(_seasonal, TemporalConstellationType::Seasonal, *current);
  }
  // The revived constellation shares the list of the seasonal ones. Only _revivedId tells it
  // apart.
  if (const auto& revived = response.RevivedConstellation) {
    _revivedId = revived->Id;
    UpdateOrAdd(_seasonal, TemporalConstellationType::Seasonal, *revived);
  }
  if (const auto& themed = response.TimedConstellation) {
    _currentThemedId = themed->Id;
    UpdateOrAdd(_themed, TemporalConstellationType::Themed, *themed);
  }
}

void StarscapesData::Update(int sectorId, const api::starscapes::ISectorResponse& response) {
  FindOrAddSector(sectorId)->Update(response);
}

void StarscapesData::Update(int sectorId, const api::starscapes::IConstellationResponse& response) {
  FindOrAddSector(sectorId)->Update(response);
}

void StarscapesData::Update(const api::starscapes::ISeasonConstellationResponse& response) {
  for (const auto& each : response.SeasonConstellations) {
    UpdateOrAdd(_seasonal, TemporalConstellationType::Seasonal, *each);
  }
}

void StarscapesData::Update(const api::starscapes::ITimedConstellationResponse& response) {
  for (const auto& each : response.TimedConstellations) {
    UpdateOrAdd(_themed, TemporalConstellationType::Themed, *each);
  }
}

void StarscapesData::Update(const UnlockedPlanetData& planet) {
  if (const auto sectorId = planet.Source.SectorId) {
    // An id of -1 ends the purchase here, without a look at the temporal constellations.
    if (*sectorId != -1) FindOrAddSector(*sectorId)->UnlockPlanet(planet);
    return;
  }
  // The braces copy the lists but not the records, so the purchase still reaches the shared
  // constellations.
  for (const auto& list : {_seasonal, _themed}) {
    if (const auto constellation = FindById(list, planet.Source.ConstellationId)) constellation->UnlockPlanet(planet);
  }
}

std::shared_ptr<Sector> StarscapesData::FindOrAddSector(int id) {
  if (auto known = FindById(_sectors, id)) return known;
  auto added = Make<Sector>(id);
  added->StatusUpdated += {this, &StarscapesData::OnSectorCompleted};
  _sectors.push_back(added);
  return added;
}

void StarscapesData::OnSectorCompleted(const Sector&) {
  if (std::ranges::all_of(_sectors, [](const auto& each) { return each->IsCompleted(); })) SectorsCompleted();
}

}  // namespace qs::starscapes
