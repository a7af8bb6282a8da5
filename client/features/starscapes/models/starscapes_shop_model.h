#pragma once

#include <functional>
#include <memory>
#include <set>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/starscapes/data/starscapes_data.h"

namespace qs::api::starscapes {
class IStarscapesApi;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::wallet {
class IGemWalletModel;
}

namespace qs::starscapes {

class StarscapesSeasonalConstellationsModel;
class StarscapesSectorModel;
class StarscapesThemedConstellationsModel;

// Sells the planets of one star.
class StarscapesShopModel final : public Model {
 public:
  using SectorCompleted = std::function<void(const std::shared_ptr<Sector>&)>;

  void Reset() override;

  const std::shared_ptr<Star>& CurrentStar() const { return _star; }
  // The constellation that the star belongs to.
  const std::shared_ptr<Constellation>& CurrentConstellation() const { return _constellation; }
  TemporalConstellationType Type() const { return _type; }

  // Selects a star of the constellation that is open. Throws if there is none.
  void LoadShop(int starId, TemporalConstellationType type);
  // Calls back if this planet completed its sector. Several purchases can run at the same time, also while another star
  // is selected.
  Task<> Purchase(int planetId, SectorCompleted onSectorCompleted = {});
  // Whether a purchase of the planet waits for its response, even if the screen that began it has closed.
  bool IsBeingBought(int planetId) const { return _beingBought.contains(planetId); }

 private:
  api::starscapes::IStarscapesApi& _api = Inject<api::starscapes::IStarscapesApi>();
  StarscapesData& _data = Inject<StarscapesData>();
  StarscapesSectorModel& _sectors = Inject<StarscapesSectorModel>();
  StarscapesSeasonalConstellationsModel& _seasonal = Inject<StarscapesSeasonalConstellationsModel>();
  StarscapesThemedConstellationsModel& _themed = Inject<StarscapesThemedConstellationsModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();

  TemporalConstellationType _type = TemporalConstellationType::Regular;
  std::shared_ptr<Sector> _sector;
  std::shared_ptr<Constellation> _constellation;
  std::shared_ptr<Star> _star;
  StarscapesShopSourceData _source;
  std::set<int> _beingBought;
};

}  // namespace qs::starscapes
