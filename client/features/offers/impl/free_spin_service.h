/*
 * Passes both requests straight to the free-spins API, free coins going to the V3 call. Nothing is
 * caught here, so a failure reaches whoever awaits the task.
 */
#pragma once

#include "api/free_spins/client.h"
#include "base/container.h"
#include "client/features/offers/free_spin_service.h"

namespace qs::offers {

class FreeSpinService final : public Object, public IFreeSpinService {
 public:
  Task<> RequestFreeSpin() override { return _api.FreeSpinsLowOnCoinsPost(); }
  Task<> RequestFreeCoins() override { return _api.FreeSpinsLowOnCoinsV3Post(); }

 private:
  api::free_spins::IFreeSpinsApi& _api = Inject<api::free_spins::IFreeSpinsApi>();
};

}  // namespace qs::offers
