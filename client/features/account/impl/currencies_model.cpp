#include "client/features/account/impl/currencies_model.h"

#include "api/shared/records.h"
#include "base/container.h"
#include "client/core/network/data_router.h"

namespace qs::account {

CurrenciesModel::CurrenciesModel() {
  Inject<network::IDataRouterService>().Subscribe<api::shared::IPlayer>({this, &CurrenciesModel::OnPlayer});
}

std::int64_t CurrenciesModel::GetServerBalance(const std::string& currencyType) const {
  const auto found = _currencies.find(currencyType);
  return found != _currencies.end() ? found->second.Value : 0;
}

// Records can arrive out of order, so a balance is skipped if both versions are known and its own is not newer.
void CurrenciesModel::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (_account.HasChanged(*player)) Reset();
  for (const auto& currency : player->Currencies) {
    const std::optional<int> version = currency->UpdateVersion ? currency->UpdateVersion : player->UpdateVersion;
    Balance& stored = _currencies[currency->Type];
    if (version && stored.UpdateVersion && *version <= *stored.UpdateVersion) continue;
    stored = {currency->Value, version};
  }
}

}  // namespace qs::account
