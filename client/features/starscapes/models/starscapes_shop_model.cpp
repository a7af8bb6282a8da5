/*
 * Selects a star of the open constellation and buys its planets. LoadShop finds the constellation
 * through the model for its type, and notes the ids that lead to the star. Purchase needs that
 * selection. It sends the request, enters the planet in the shared map, and then publishes the
 * player's new data.
 */
#include "client/features/starscapes/models/starscapes_shop_model.h"

#include <exception>
#include <string>
#include <utility>

#include "api/shared/records.h"
#include "api/starscapes/client.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/core/network/data_router.h"
#include "client/features/starscapes/data/records.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::starscapes {

void StarscapesShopModel::Reset() {
  _sector.reset();
  _constellation.reset();
  _star.reset();
  _source = {};
}

void StarscapesShopModel::LoadShop(int starId, TemporalConstellationType type) {
  _type = type;
  // Only a regular constellation sets a sector again. For the other types the source has no
  // SectorId, and Purchase never calls back.
  _sector = nullptr;
  switch (type) {
    case TemporalConstellationType::Regular:
      _sector = _sectors.CurrentSector();
      _constellation = _sectors.CurrentConstellation();
      break;
    case TemporalConstellationType::Seasonal:
      _constellation = _seasonal.ActiveShopConstellation();
      break;
    case TemporalConstellationType::Themed:
      _constellation = _themed.ActiveShopConstellation();
      break;
  }
  if (!_constellation) {
    throw InvalidOperationException("Shop improperly loaded... Sector / Seasonal Constellation must be loaded First.");
  }
  _star = FindById(_constellation->Stars(), starId);
  if (!_star) {
    throw ArgumentException("Unable to find star with id " + std::to_string(starId) +
                            "Sector / Seasonal Constellation loaded is invalid");
  }
  _source = {.SectorId = _sector ? std::optional(_sector->Id()) : std::nullopt,
             .ConstellationId = _constellation->Id(),
             .StarId = starId};
}

Task<> StarscapesShopModel::Purchase(int planetId, SectorCompleted onSectorCompleted) {
  if (!_star) {
    throw InvalidOperationException("Current Star not loaded, unable to purchase planet " + std::to_string(planetId) +
                                    ".");
  }
  // Copied before the wait, because LoadShop can select another star meanwhile. The planet must
  // still be entered under the star it was bought from.
  const auto source = _source;
  const auto sector = _sector;
  _beingBought.insert(planetId);
  // Also runs if the request throws, so a failed planet doesn't count as being bought for good.
  const ScopeGuard end([&] { _beingBought.erase(planetId); });
  // If this throws, the map, the wallets and the callback are left alone.
  const auto response = co_await _api.StarscapesV2PurchasePlanetPost({planetId});
  try {
    // Uses the balance displayed when the response arrives, not the one from the start of the
    // purchase.
    _data.Update(UnlockedPlanetData{source, planetId, _gems.DisplayBalance().Value()});
  } catch (...) {
    // Listeners of the map must not keep the new balance from the wallets.
    Log::Error(this, "The star map was not updated: {0}", std::current_exception());
  }
  _router.Publish<api::shared::IPlayer>(response->User);
  // Checked after the update, which is what can complete the sector.
  if (sector && sector->IsCompleted() && onSectorCompleted) onSectorCompleted(sector);
}

}  // namespace qs::starscapes
