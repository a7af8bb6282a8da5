#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/charms/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"
#include "base/ordered_map.h"
#include "client/core/wiring/model.h"
#include "client/features/charms/models/charm_data.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::charms {

// The player's balances of the fragment currencies, one for each charm.
class CharmsFragmentsModel final : public Model {
 public:
  CharmsFragmentsModel();
  void Reset() override {
    _fragments = {};
    _serverBalanceUpdateVersion = -1;
  }

  // By the charms' FragmentId.
  const OrderedMap<std::string, std::int64_t>& CharmFragments() const { return _fragments; }
  // Whether some fragments wait to be applied to their charm, or suffice for another use of it.
  bool ContainsUnusedFragments(const CharmList& charms) const;
  // Takes over what an upgrade has left, before the next player record tells it. `charms` have their new levels.
  void ApplyUpgrade(const std::vector<std::shared_ptr<api::charms::IMaxLevelCharm>>& maxLevel, const CharmList& charms);

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  OrderedMap<std::string, std::int64_t> _fragments;
  int _serverBalanceUpdateVersion = -1;
};

}  // namespace qs::charms
