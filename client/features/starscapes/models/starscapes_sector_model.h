#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/starscapes/data/starscapes_data.h"

namespace qs::api::starscapes {
class IStarscapesApi;
}

namespace qs::starscapes {

// The sector and the constellation that the player has open.
class StarscapesSectorModel final : public Model {
 public:
  void Reset() override;

  const std::shared_ptr<Sector>& CurrentSector() const { return _sector; }
  const std::shared_ptr<Constellation>& CurrentConstellation() const { return _constellation; }

  // Loads which constellations the sector has, and how they depend on each other.
  Task<> LoadSector(int sectorId);
  // Loads a constellation of the current sector, with its stars and planets.
  Task<> LoadConstellation(int constellationId);
  // Updates both, if they are known. The player can open others meanwhile.
  Task<> Reload();

 private:
  Task<> UpdateSector(int sectorId);
  Task<> UpdateConstellation(int sectorId, int constellationId);

  api::starscapes::IStarscapesApi& _api = Inject<api::starscapes::IStarscapesApi>();
  StarscapesData& _data = Inject<StarscapesData>();
  std::shared_ptr<Sector> _sector;
  std::shared_ptr<Constellation> _constellation;
};

}  // namespace qs::starscapes
