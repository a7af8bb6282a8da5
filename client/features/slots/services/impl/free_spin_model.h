/*
 * Serves the application's screens and the slot players from one object, so both see the same
 * current item. The constructor subscribes to the allocated items, and OnItemsUpdated then decides
 * which changes to announce.
 */
#pragma once

#include "base/container.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/services/free_spin_model.h"

namespace qs::rewards {
class IAllocatedItemsModel;
}

namespace qs::slots {

class ICurrentGameSession;
class IUnifiedPlayer;

class FreeSpinModel final : public Object, public IFreeSpinModel, public IFreeSpinProvider {
 public:
  using Interfaces = TypeList<IFreeSpinModel, IFreeSpinProvider>;

  FreeSpinModel();

  std::shared_ptr<const api::shared::IAllocatedItem> CurrentFreeSpin() const override;
  bool CanApplyFreeSpin() const override;

  // A result of 0 means that no free spin applies or no ladder is loaded.
  std::int64_t MinBetCovered() const override;
  void ConsumeFreeSpin() override;
  bool IsEligibleForFreeSpin() const override;

 private:
  void OnItemsUpdated();

  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  ICurrentGameSession& _session = Inject<ICurrentGameSession>();
  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  // Owning the item keeps its address from being reused, so a new item cannot be mistaken for this
  // one.
  std::shared_ptr<const api::shared::IAllocatedItem> _announced;  // by the last Updated
};

}  // namespace qs::slots
