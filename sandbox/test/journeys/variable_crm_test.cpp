#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/crm.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class VariableCrmJourney : public Journey {};

TEST_F(VariableCrmJourney, SellsAProductFromItsTile) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  AnnounceFile("pushes/crm_variable.json");
  _stage.WaitForView(*ViewDefinitions::VariableCatalogCrm);
  Tap("VariableCatalogCrm/Odds");
  _stage.WaitForView(*ViewDefinitions::VariableCrmProductInformationView);
  Tap("VariableCrmProductInformationView/Panel/Close");

  Tap("VariableCatalogCrm/Second/Buy");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  Tap("Choice/Open");  // the product brings an orb
  Tap("Collecting/Collect");
  _stage.WaitUntil([&] { return IsInLobby(); });
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(CountRequests("POST /payments"), 1u);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("variable"), ElementsAre("shown", "clicked"));
}

}  // namespace
}  // namespace qs::sandbox
