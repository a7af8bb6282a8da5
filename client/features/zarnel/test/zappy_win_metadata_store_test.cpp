#include "client/features/zarnel/zappy_win_metadata_store.h"

#include "client/core/app/persistent_store_model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/testing/stage.h"

namespace qs::zarnel {
namespace {

TEST(ZappyWinMetadataStoreTest, RemembersAWin) {
  Stage stage;
  app::BindSlot(stage.Container(), "PersistentStoreModel");
  app::BindSlot(stage.Container(), "ZappyWinMetadataStore");
  auto& wins = stage.Container().Get<IZappyWinMetadataStore>();
  EXPECT_FALSE(wins.HasCoinZappyWinEntry());
  wins.AddCoinZappyWinEntry();
  EXPECT_TRUE(wins.HasCoinZappyWinEntry());
  std::int64_t stored = 0;
  EXPECT_TRUE(stage.Container().Get<app::IPersistentStoreModel>().GetValueWithKey("CoinZappyWon", stored));
  EXPECT_EQ(stored, 1);
  wins.RemoveCoinZappyWinEntry();
  EXPECT_FALSE(wins.HasCoinZappyWinEntry());
}

}  // namespace
}  // namespace qs::zarnel
