#include "client/features/jackpot_tower/popups/test/tower_popups_fixture.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_entry_popups.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;

class TowerEntryPopupsTest : public TowerPopupsFixture {};

TEST_F(TowerEntryPopupsTest, StartsAFreeRun) {
  Start(TowerWith(Run(0, 0)));
  LoadTrades(OrbTrade(1));
  auto& popup = _stage.OpenView<JackpotTowerFreeEntryPopupView>(ViewDefinitions::JackpotTowerFreeEntryPopup);
  _stage.Tap(popup.ClaimButton);
  _api->Answer(TowerWith(Run(1)));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerFreeEntryPopup));
  EXPECT_THAT(TakeEvents(), ElementsAre("a"));
}

}  // namespace
}  // namespace qs::jackpot_tower
