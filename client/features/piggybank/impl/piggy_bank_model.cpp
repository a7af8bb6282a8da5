/*
 * Loads the banks from the API and passes push messages on to the shared PiggyBanksData. Startup
 * is a Refresh followed by Announce, and only Announce makes the banks available.
 */
#include "client/features/piggybank/impl/piggy_bank_model.h"

#include "api/piggy_banks/client.h"
#include "api/piggy_banks/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/network/data_router.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"

namespace qs::piggybank {

void PiggyBankModel::Initialize() {
  Follow<api::piggy_banks::IPiggyBankUpdate>();
  Follow<api::piggy_banks::IPiggyBankProgress>();
  Follow<api::piggy_banks::IPiggyBankReset>();
}

template <class Message>
void PiggyBankModel::Follow() {
  _dataRouter.Subscribe<Message>({this, [this](std::shared_ptr<Message> push) { _banks.UpdateBank(*push); }});
}

IPiggyBanksReader& PiggyBankModel::PiggyBankData() { return _banks; }

// The promise is dispatched only when Announce returns true. With an empty list or a repeated
// start it stays pending, and a failed load is reported as a failure.
std::shared_ptr<IPromise<>> PiggyBankModel::Startup() {
  const auto startup = Make<Promise<>>();
  Refresh()
      ->Then({this,
              [this, startup] {
                if (Announce()) startup->Dispatch();
              }})
      ->Fail([startup](std::exception_ptr failure) { startup->ReportFail(std::move(failure)); });
  return startup;
}

bool PiggyBankModel::Announce() {
  if (_isAvailable) {
    Log::Warn(this, "Piggy Bank Model already initialised...");
    return false;
  }
  _isAvailable = !_banks.PiggyBanks().empty();
  if (!_isAvailable) {
    Log::Warn(this, "No Piggy Bank available...");
    return false;
  }
  // Comes after the check for an empty list, so the types are cached only when there are banks.
  _banks.CacheSupportedPiggyBankTypes();
  return true;
}

std::shared_ptr<IPromise<>> PiggyBankModel::Refresh() { return ToPromise(Load()); }

Task<> PiggyBankModel::Load() { _banks.Update(*co_await _api.GetPiggyBanks()); }

}  // namespace qs::piggybank
