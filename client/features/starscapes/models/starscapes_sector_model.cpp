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
  _sector = FindById(_data.Sectors(), sectorId);
  if (!_sector) {
    throw ArgumentException("Sector Id passed is invalid or IStarscapesHomeModel.Loadhome hasn't been executed yet");
  }
  _data.Update(sectorId, *co_await _api.StarscapesV2SectorGet(sectorId));
}

Task<> StarscapesSectorModel::LoadConstellation(int constellationId) {
  if (!_sector) throw InvalidOperationException("LoadSector hasn't been executed yet");
  _constellation = FindById(_sector->Constellations(), constellationId);
  if (!_constellation) {
    throw ArgumentException("Constellation Id passed is invalid or Constellation Id is not from CurrentSector");
  }
  const int sectorId = _sector->Id();  // the player may have gone on to another one when the answer comes
  _data.Update(sectorId, *co_await _api.StarscapesV2ConstellationsGet({constellationId}));
}

Task<> StarscapesSectorModel::Reload() {
  if (!_sector) co_return;
  co_await LoadSector(_sector->Id());
  if (_constellation) co_await LoadConstellation(_constellation->Id());
}

}  // namespace qs::starscapes
