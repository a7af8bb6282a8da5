#pragma once

#include "base/container.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"

namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::zarnel {

class ZappyWinMetadataStore final : public Object, public IZappyWinMetadataStore {
 public:
  void AddCoinZappyWinEntry() override;
  void RemoveCoinZappyWinEntry() override;
  bool HasCoinZappyWinEntry() override;

 private:
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
};

}  // namespace qs::zarnel
