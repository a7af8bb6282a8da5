#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using collectables::CollectablesExtensions;
using collectables::ICollectablesModel;
using views::ViewDefinitions;

class CollectablesTradeJourney : public Journey {
 protected:
  // Without boxes, which would open at once, the home stays.
  CollectablesTradeJourney() { GetFeature<Collectables>().AddBoxes(1, -3); }

  void OpenHome() {
    StartToLobby();
    Tap("CollectablesButton");
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  }
  std::shared_ptr<collectables::Album> CurrentAlbum() {
    return CollectablesExtensions::GetCurrentAlbum(_stage.Get<ICollectablesModel>().Data());
  }
};

TEST_F(CollectablesTradeJourney, TradesPointsForABox) {
  GetFeature<Collectables>().AddTradePoints(12);
  OpenHome();
  Tap("Trade/Button");
  Tap("CollectablesTradeView/Info");
  Tap("FTUE_CollectablesTradingPopUp/Panel/Close");
  Tap("Small/Trade");
  _stage.WaitForView(*ViewDefinitions::CollectablesTradingPackReveal);
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 2);

  Tap("CollectablesTableCard");
  Tap("CollectablesCardsRevealView/Continue");
  Tap("Claim");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  EXPECT_FALSE(CurrentAlbum()->HasUnopenedBoxes());
}

TEST_F(CollectablesTradeJourney, RaisesACardWithAWildcard) {
  GetFeature<Collectables>().AddWildcard(9);
  OpenHome();
  Tap("Wildcards/Open");
  Tap("Wildcard/Body");
  Tap("WildCardsRevealView/Confirm");
  Tap("WildcardTile[2]");
  Tap("WildcardsHome/Confirm");
  _stage.Wait(10);
  EXPECT_TRUE(CollectablesExtensions::IsCompleted(CurrentAlbum()->FindItem(103)->State()));
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 3);
  EXPECT_EQ(_stage.TextOf("WildcardsHome/TradePoints"), "3");

  Tap("WildcardsHome/Lab");
  WaitForWords("New levels!");
  Tap("CollectablesItemLevelUpgradeRewardsPopup/Panel/Claim");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
}

}  // namespace
}  // namespace qs::sandbox
