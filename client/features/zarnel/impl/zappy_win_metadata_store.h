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

namespace qs::zarnel {

// The entry outlives the application, but not a change of the game account.
class ZappyWinMetadataStore final : public Model, public IZappyWinMetadataStore {
 public:
  ZappyWinMetadataStore();

  void AddCoinZappyWinEntry() override;
  void RemoveCoinZappyWinEntry() override;
  bool HasCoinZappyWinEntry() override;

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  account::GameAccountWatch _account;
};

}  // namespace qs::zarnel
