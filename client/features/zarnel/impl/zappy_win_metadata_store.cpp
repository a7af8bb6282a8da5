#include "client/features/zarnel/impl/zappy_win_metadata_store.h"

#include "client/core/app/persistent_store_model.h"

namespace qs::zarnel {
namespace {

constexpr const char* kCoinZappyWinKey = "CoinZappyWon";
constexpr std::int64_t kCoinZappyWonEntry = 1;

}  // namespace

void ZappyWinMetadataStore::AddCoinZappyWinEntry() {
  _store.AddOrUpdateKeyAndValue(kCoinZappyWinKey, kCoinZappyWonEntry);
}

void ZappyWinMetadataStore::RemoveCoinZappyWinEntry() { _store.RemoveKey(kCoinZappyWinKey); }

bool ZappyWinMetadataStore::HasCoinZappyWinEntry() {
  std::int64_t value = 0;
  return _store.GetValueWithKey(kCoinZappyWinKey, value) && value == kCoinZappyWonEntry;
}

}  // namespace qs::zarnel
