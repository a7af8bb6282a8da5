/*
 * Checks how the store remembers a coin win, from the saved value through a change of account to a
 * label among the player's allocated items. The store runs with a real persistent store and data
 * router, and only the items model is a fake. All steps share one stage, so their order matters.
 */
#include "client/features/zarnel/zappy_win_metadata_store.h"

#include "api/shared/records.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "engine/testing/stage.h"

namespace qs::zarnel {
namespace {

struct ZappyItems final : Object, rewards::FakeAllocatedItemsModel {};

TEST(ZappyWinMetadataStoreTest, RemembersAWin) {
  Stage stage;
  stage.Container().Bind<network::DataRouterService>().As<network::IDataRouterService>();
  app::BindSlot(stage.Container(), "PersistentStoreModel");
  app::BindSlot(stage.Container(), "ZappyWinMetadataStore");
  // The fake is bound before the store is first requested from the container.
  const auto items = Make<ZappyItems>();
  stage.Container().Instance(items).As<rewards::IAllocatedItemsModel>();
  auto& wins = stage.Container().Get<IZappyWinMetadataStore>();
  EXPECT_FALSE(wins.HasCoinZappyWinEntry());
  wins.AddCoinZappyWinEntry();
  EXPECT_TRUE(wins.HasCoinZappyWinEntry());
  // The win is saved as the number 1 under this key, so the key is part of the stored format.
  std::int64_t stored = 0;
  EXPECT_TRUE(stage.Container().Get<app::IPersistentStoreModel>().GetValueWithKey("CoinZappyWon", stored));
  EXPECT_EQ(stored, 1);
  wins.RemoveCoinZappyWinEntry();
  EXPECT_FALSE(wins.HasCoinZappyWinEntry());

  wins.AddCoinZappyWinEntry();
  // Each pass checks before it publishes. The entry therefore outlives both "guest" records and is
  // gone only after "other".
  for (const char* account : {"guest", "guest", "other"}) {
    EXPECT_TRUE(wins.HasCoinZappyWinEntry());
    stage.Container().Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = account}));
  }
  EXPECT_FALSE(wins.HasCoinZappyWinEntry()) << "another account has not won";
  api::shared::AllocatedItem label;
  label.ItemType = rewards::AllocatedItemType::Label;
  label.InternalName = "coin_zappy";
  items->SetItems({std::make_shared<api::shared::AllocatedItem>(label)});
  EXPECT_TRUE(wins.HasCoinZappyWinEntry()) << "the first account is back";
  // The label is still among the items, yet the removal must hide the win.
  wins.RemoveCoinZappyWinEntry();
  EXPECT_FALSE(wins.HasCoinZappyWinEntry());
}

}  // namespace
}  // namespace qs::zarnel
