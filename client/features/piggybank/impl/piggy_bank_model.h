/*
 * Declares the model that decides when the banks count as available and gives out their data.
 * Reset clears only that flag, and the next Startup that finds banks sets it again.
 */
#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_model.h"

namespace qs::api::piggy_banks {
class IPiggyBanksApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::piggybank {

class PiggyBanksData;

// Fetches the banks and follows the backend's push messages.
class PiggyBankModel final : public Model, public IPiggyBankModel {
 public:
  void Initialize() override;
  void Reset() override { _isAvailable = false; }

  bool IsAvailable() const override { return _isAvailable; }
  IPiggyBanksReader& PiggyBankData() override;
  std::shared_ptr<IPromise<>> Startup() override;
  std::shared_ptr<IPromise<>> Refresh() override;

 private:
  // Defined in the .cpp file, so it can be used only there.
  template <class Message>
  void Follow();
  Task<> Load();
  // Returns false if there is nothing to announce.
  bool Announce();

  api::piggy_banks::IPiggyBanksApi& _api = Inject<api::piggy_banks::IPiggyBanksApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  PiggyBanksData& _banks = Inject<PiggyBanksData>();
  // Set by Announce and not by Refresh, so a reload alone does not make the banks available.
  bool _isAvailable = false;
};

}  // namespace qs::piggybank
