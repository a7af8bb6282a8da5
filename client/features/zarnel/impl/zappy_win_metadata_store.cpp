#include "client/features/zarnel/impl/zappy_win_metadata_store.h"

#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"

namespace qs::zarnel {
namespace {

constexpr const char* kCoinZappyWinKey = "CoinZappyWon";
constexpr std::int64_t kCoinZappyWonEntry = 1;

}  // namespace

ZappyWinMetadataStore::ZappyWinMetadataStore() {
  Inject<network::IDataRouterService>().Subscribe<api::shared::IPlayer>({this, &ZappyWinMetadataStore::OnPlayer});
}

void ZappyWinMetadataStore::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (_account.HasChanged(*player)) RemoveCoinZappyWinEntry();
}

void ZappyWinMetadataStore::AddCoinZappyWinEntry() {
  _store.AddOrUpdateKeyAndValue(kCoinZappyWinKey, kCoinZappyWonEntry);
}

void ZappyWinMetadataStore::RemoveCoinZappyWinEntry() { _store.RemoveKey(kCoinZappyWinKey); }

bool ZappyWinMetadataStore::HasCoinZappyWinEntry() {
  std::int64_t value = 0;
  return _store.GetValueWithKey(kCoinZappyWinKey, value) && value == kCoinZappyWonEntry;
}

}  // namespace qs::zarnel
