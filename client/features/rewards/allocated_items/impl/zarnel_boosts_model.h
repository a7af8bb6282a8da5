/*
 * Hands out the boosts from a list of its own, which Reset empties. QueryZarnelBoosts starts a
 * fetch in the items model and does not wait for it.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"

namespace qs::app {
class ITimeManager;
}

namespace qs::rewards {

class ZarnelBoostsModel final : public Model, public IZarnelBoostsModel {
 public:
  // Member initialisers run before this body, so both injected references are bound by the time
  // Rebuild is called.
  ZarnelBoostsModel() { Rebuild(); }

  void Initialize() override;
  void Reset() override { _boosts.clear(); }

  const AllocatedItemList& ZarnelBoosts() const override { return _boosts; }
  std::shared_ptr<const IAllocatedItem> CurrentZarnelBoost() const override;
  std::shared_ptr<const IAllocatedItem> GetLongestBoost() const override;
  void QueryZarnelBoosts() override { _items.UpdateAllocatedItems(); }

 private:
  void Rebuild();
  void OnTimeChanged(float);

  IAllocatedItemsModel& _items = Inject<IAllocatedItemsModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  AllocatedItemList _boosts;
};

}  // namespace qs::rewards
