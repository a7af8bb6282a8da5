#include "sandbox/backend/crm.h"

#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class CrmJourney : public Journey {};

TEST_F(CrmJourney, ShowsEachKindOfPopupUntilThePlayerClosesIt) {
  const struct {
    const char* OfferId;
    const views::CataloguedView& View;
  } cases[] = {
      {"welcome", ViewDefinitions::MultiTargetCrm},          {"choice", ViewDefinitions::MultiTargetCrm},
      {"product", ViewDefinitions::MultiTargetCrm},          {"catalog", ViewDefinitions::CatalogCrm},
      {"variable", ViewDefinitions::VariableCatalogCrm},     {"details", ViewDefinitions::UserDetailsCrm},
      {"facebook", ViewDefinitions::ConnectToFacebookPopup},
  };
  StartToLobby();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.OfferId);
    AnnounceFile(std::string("pushes/crm_") + each.OfferId + ".json");
    _stage.WaitForView(*each.View);
    Tap(each.View->LandscapeAssetPath + "/_closeButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
    _stage.Wait(2);
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(each.OfferId), ElementsAre("shown", "closed"));
  }
}

TEST_F(CrmJourney, PaysWhatAClickAwards) {
  StartToLobby();
  AnnounceFile("pushes/crm_rewards.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  Tap("Choice/Open");
  WaitForWords("40,000");
  Tap("Collecting/Collect");
  _stage.WaitUntil([&] { return IsInLobby(); });
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("rewards"), ElementsAre("shown", "clicked"));
}

TEST_F(CrmJourney, SellsTheProductOfAnOffer) {
  const struct {
    const char* OfferId;
    const char* Button;
    std::int64_t Coins;
  } cases[] = {{"product", "Popup_MultiTargetCrm/_imageButton", 900'000},
               {"catalog", "Popup_CatalogCrm/Panel/Options/CrmOption", 700'000},
               {"variable", "VariableCrmTwoOffers/Second/Buy", 1'500'000}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.OfferId);
    each.OfferId == cases[0].OfferId ? StartToLobby() : SoftRestart();
    const std::int64_t before = GetPlayer().Balance("coins");
    AnnounceFile(std::string("pushes/crm_") + each.OfferId + ".json");
    Tap(each.Button);
    _stage.WaitUntil([&] { return GetPlayer().Balance("coins") != before; });
    EXPECT_EQ(GetPlayer().Balance("coins") - before, each.Coins);
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(each.OfferId), ElementsAre("shown", "clicked"));
  }
}

}  // namespace
}  // namespace qs::sandbox
