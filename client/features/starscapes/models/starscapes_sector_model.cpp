/*
 * Tracks which sector and constellation are open, and refreshes their part of the shared
 * StarscapesData. The calls build on each other: the home must be loaded before LoadSector, and
 * LoadSector must come before LoadConstellation.
 */
#include "client/features/starscapes/models/starscapes_sector_model.h"

#include "api/starscapes/client.h"
#include "base/exception.h"
#include "client/features/starscapes/data/records.h"

namespace qs::starscapes {

void StarscapesSectorModel::Reset() {
  _sector.reset();
  _constellation.reset();
}

Task<> StarscapesSectorModel::LoadSector(int sectorId) {
  // Set before the request, so the sector is already current during the wait. An unknown id leaves
  // no sector open.
  _sector = FindById(_data.Sectors(), sectorId);
  if (!_sector) {
    throw ArgumentException("Sector Id passed is invalid or IStarscapesHomeModel.Loadhome hasn't been executed yet");
  }
  co_await UpdateSector(sectorId);
}

Task<> StarscapesSectorModel::LoadConstellation(int constellationId) {
  if (!_sector) throw InvalidOperationException("LoadSector hasn't been executed yet");
  _constellation = FindById(_sector->Constellations(), constellationId);
  if (!_constellation) {
    throw ArgumentException("Constellation Id passed is invalid or Constellation Id is not from CurrentSector");
  }
  co_await UpdateConstellation(_sector->Id(), constellationId);
}

Task<> StarscapesSectorModel::Reload() {
  // Both are copied before the first wait, since the player can change them during it. If sector 2
  // was just opened and constellation 31 of sector 1 is still kept, the second request updates
  // sector 1.
  const auto sector = _sector;
  const auto constellation = _constellation;  // of the former sector until the player selects one in this
  if (sector) co_await UpdateSector(sector->Id());
  if (constellation) co_await UpdateConstellation(constellation->GetSector()->Id(), constellation->Id());
}

Task<> StarscapesSectorModel::UpdateSector(int sectorId) {
  _data.Update(sectorId, *co_await _api.StarscapesV2SectorGet(sectorId));
}

Task<> StarscapesSectorModel::UpdateConstellation(int sectorId, int constellationId) {
  _data.Update(sectorId, *co_await _api.StarscapesV2ConstellationsGet({constellationId}));
}

}  // namespace qs::starscapes
