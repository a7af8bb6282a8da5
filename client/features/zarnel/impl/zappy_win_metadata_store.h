/*
 * Declares the store for the coin zappy win, which combines the persisted entry with the player's
 * allocated items. Callers add, doubt, remove and query it, while player updates can put it in
 * doubt by themselves.
 */
#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"

namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}

namespace qs::zarnel {

// The entry outlives the application, and is in doubt once the game account changes.
class ZappyWinMetadataStore final : public Model, public IZappyWinMetadataStore {
 public:
  // Subscribes to player updates, which is how a change of account is noticed.
  ZappyWinMetadataStore();

  void AddCoinZappyWinEntry() override;
  void DoubtCoinZappyWinEntry() override;
  void RemoveCoinZappyWinEntry() override;
  bool HasCoinZappyWinEntry() override;

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  account::GameAccountWatch _account;
};

}  // namespace qs::zarnel
