#include "client/features/lobby/lobby_model.h"
#include "sandbox/backend/crm.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;

class CrmPopupsJourney : public Journey {
 protected:
  void ExpectUsed(const char* offerId) {
    for (int seconds = 0; !IsInLobby() && seconds < 60; ++seconds) {
      for (const char* each : {"Choice/Open", "Collecting/Collect"}) {  // an orb that the player has bought
        if (CanTap(each)) _stage.Tap(each);
      }
      _stage.Wait(1);
    }
    EXPECT_TRUE(IsInLobby());
    _stage.Wait(5);
    EXPECT_EQ(WrongBalances(), "");
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(offerId), ElementsAre("shown", "clicked"));
  }
};

TEST_F(CrmPopupsJourney, SellProducts) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  AnnounceFile("pushes/crm_catalog.json");
  Tap("Popup_CatalogCrm/CrmOption[0]");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  ExpectUsed("catalog");

  GetStore().Preset = PlayStore::Outcome::Cancel;
  AnnounceFile("pushes/crm_catalog.json");
  Tap("Popup_CatalogCrm/CrmOption[0]");
  _stage.Wait(5);
  EXPECT_TRUE(IsInLobby()) << "a cancelled purchase does not lead back to the used offer";

  GetStore().Preset = PlayStore::Outcome::Buy;
  AnnounceFile("pushes/crm_product.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  ExpectUsed("product");
  EXPECT_TRUE(_stage.Get<lobby::ILobbyModel>().IsInMaximisedState().Value()) << "the offer leads to a game's tile";
  EXPECT_EQ(CountRequests("POST /payments"), 2u);
}

TEST_F(CrmPopupsJourney, GiveWhatThePlayerChooses) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_choice.json");
  Tap("Popup_MultiTargetCrm/CrmOption[0]");
  ExpectUsed("choice");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 100'000);
}

}  // namespace
}  // namespace qs::sandbox
