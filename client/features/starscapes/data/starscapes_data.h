#pragma once

#include <optional>

#include "client/core/wiring/model.h"
#include "client/features/starscapes/data/sector.h"
#include "client/features/starscapes/data/temporal_constellation.h"

namespace qs::starscapes {

// The one star map. Models put the backend's responses into it; everybody reads it. Records are never removed before a
// soft restart.
class StarscapesData final : public Model {
 public:
  mutable Event<> SectorsCompleted;  // the player completed the whole map

  int StarLevel() const { return _starLevel; }
  const SectorList& Sectors() const { return _sectors; }
  const TemporalConstellationList& SeasonalConstellations() const { return _seasonal; }  // also the past ones
  const TemporalConstellationList& ThemedConstellations() const { return _themed; }

  // A response that names none of these leaves them as they are.
  std::optional<int> CurrentSeasonalConstellationId() const { return _currentSeasonalId; }
  std::optional<int> CurrentThemedConstellationId() const { return _currentThemedId; }
  std::optional<int> RevivedConstellationId() const { return _revivedId; }
  void ResetCurrentConstellation() { _currentSeasonalId.reset(); }
  void ResetCurrentThemedConstellation() { _currentThemedId.reset(); }

  void Reset() override;

  void Update(const api::starscapes::IStarscapesResponse& response);
  // These add the sector if it is not known yet.
  void Update(int sectorId, const api::starscapes::ISectorResponse& response);
  void Update(int sectorId, const api::starscapes::IConstellationResponse& response);
  void Update(const api::starscapes::ISeasonConstellationResponse& response);
  void Update(const api::starscapes::ITimedConstellationResponse& response);
  // Raises the events of all that it completes.
  void Update(const UnlockedPlanetData& planet);

 private:
  std::shared_ptr<Sector> FindOrAddSector(int id);
  void OnSectorCompleted(const Sector&);

  int _starLevel = 0;
  SectorList _sectors;
  TemporalConstellationList _seasonal;
  TemporalConstellationList _themed;
  std::optional<int> _currentSeasonalId;
  std::optional<int> _currentThemedId;
  std::optional<int> _revivedId;
};

}  // namespace qs::starscapes
