#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using collectables::CollectablesExtensions;
using collectables::ICollectablesModel;
using collectables::IOpenCollectablesWildcardsCardsSelectionCommand;
using collectables::ViewManagerCollectablesHomeExtensions;
using views::ViewDefinitions;

class CollectablesTradeJourney : public Journey {
 protected:
  std::shared_ptr<collectables::Album> CurrentAlbum() {
    return CollectablesExtensions::GetCurrentAlbum(_stage.Get<ICollectablesModel>().Data());
  }
};

TEST_F(CollectablesTradeJourney, TradesPointsForABox) {
  GetFeature<Collectables>().AddTradePoints(12);
  StartToLobby();
  _stage.Wait(1);
  ViewManagerCollectablesHomeExtensions::ShowCollectablesTradeView(_stage.Get<views::IQuellstarViewManager>(),
                                                                   CurrentAlbum());
  _stage.WaitForView(*ViewDefinitions::CollectablesTradeView);
  Tap("Info");
  _stage.WaitForView(*ViewDefinitions::CollectablesTradeTutorialPopup);
  Tap("FTUE_CollectablesTradingPopUp/Panel/Close");
  Tap("Small/Trade");
  _stage.WaitForView(*ViewDefinitions::CollectablesTradingPackReveal);
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 2);
  EXPECT_EQ(CurrentAlbum()->UnopenedBoxes().at(0)->Count(), 4);
}

TEST_F(CollectablesTradeJourney, RaisesACardWithAWildcard) {
  GetFeature<Collectables>().AddWildcard(9);
  StartToLobby();
  _stage.Wait(1);
  _stage.Get<IOpenCollectablesWildcardsCardsSelectionCommand>().Execute(true);
  _stage.WaitForView(*ViewDefinitions::CollectablesWildcardsCardsSelectionView);
  _stage.WaitUntil([this] { return _stage.Shows("+9"); });
  Tap("Wildcard");
  Tap("Confirm");
  _stage.WaitForView(*ViewDefinitions::CollectablesWildcardsHomeView);
  Tap("WildcardTile[2]");
  Tap("Confirm");
  _stage.Wait(10);
  EXPECT_TRUE(CollectablesExtensions::IsCompleted(CurrentAlbum()->FindItem(103)->State()));
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 3);
  EXPECT_EQ(_stage.TextOf("TradePoints"), "3");
  EXPECT_TRUE(_stage.CanTap("Lab"));
}

}  // namespace
}  // namespace qs::sandbox
