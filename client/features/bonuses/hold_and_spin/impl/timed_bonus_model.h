/*
 * Declares a model without bonus data of its own, which works through two injected services. Both
 * are resolved during construction, so they must be bound before the model is created.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/bonuses/timed_bonus_model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::bonuses {

class IBonusService;

class TimedBonusModel final : public Model, public ITimedBonusModel {
 public:
  Task<> RefreshBonus(CancellationToken cancellation) override;
  Task<> CollectBonus(CancellationToken cancellation) override;

 private:
  IBonusService& _bonuses = Inject<IBonusService>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
};

}  // namespace qs::bonuses
