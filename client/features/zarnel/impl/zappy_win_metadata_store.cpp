/*
 * Remembers in the persistent store that a coin zappy was won. The entry has two values: a certain
 * one, and a doubtful one that replaces it when the account changes. While the entry is doubtful,
 * the allocated items decide the answer.
 */
#include "client/features/zarnel/impl/zappy_win_metadata_store.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::zarnel {
namespace {

constexpr const char* kCoinZappyWinKey = "CoinZappyWon";
constexpr std::int64_t kCoinZappyWonEntry = 1;
constexpr std::int64_t kDoubtfulEntry = 2;

}  // namespace

ZappyWinMetadataStore::ZappyWinMetadataStore() {
  Inject<network::IDataRouterService>().Subscribe<api::shared::IPlayer>({this, &ZappyWinMetadataStore::OnPlayer});
}

void ZappyWinMetadataStore::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (_account.HasChanged(*player)) DoubtCoinZappyWinEntry();
}

void ZappyWinMetadataStore::AddCoinZappyWinEntry() {
  _store.AddOrUpdateKeyAndValue(kCoinZappyWinKey, kCoinZappyWonEntry);
}

void ZappyWinMetadataStore::DoubtCoinZappyWinEntry() {
  // The check keeps doubt from creating an entry where there was none.
  if (HasCoinZappyWinEntry()) _store.AddOrUpdateKeyAndValue(kCoinZappyWinKey, kDoubtfulEntry);
}

void ZappyWinMetadataStore::RemoveCoinZappyWinEntry() { _store.RemoveKey(kCoinZappyWinKey); }

bool ZappyWinMetadataStore::HasCoinZappyWinEntry() {
  // Zero is neither of the two entry values, so it reads as no win.
  std::int64_t value = 0;
  _store.GetValueWithKey(kCoinZappyWinKey, value);
  if (value != kDoubtfulEntry) return value == kCoinZappyWonEntry;
  // The stored win may belong to the previous account, so the present one must own the matching
  // label.
  return std::ranges::any_of(_items.AllocatedItems(), [](const auto& each) {
    return each->GetItemType() == rewards::AllocatedItemType::Label && each->GetInternalName() == "coin_zappy";
  });
}

}  // namespace qs::zarnel
