/*
 * Plays CRM offers from the backend's announcement to the player's tap, and checks the coins that
 * arrive and the reports the backend holds on the offer. A test starts in the lobby, announces an
 * offer from a JSON file and then finds its way by the paths of the views. The end of the file's
 * name is also the id under which the reports are kept, so the two must change together. Purchases
 * share one test body, which runs once for each row of a table.
 */
#include "sandbox/backend/crm.h"

#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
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
  // The offers follow each other in one session, so each popup must be closed and the lobby back
  // before the next is announced.
  for (const auto& each : cases) {
    SCOPED_TRACE(each.OfferId);
    AnnounceFile(std::string("pushes/crm_") + each.OfferId + ".json");
    _stage.WaitForView(*each.View);
    Tap(each.View->LandscapeAssetPath + "/_closeButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
    _stage.Wait(2);
    // ElementsAre wants exactly these reports in this order, so a popup that reported itself twice
    // would fail here.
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

TEST_F(CrmJourney, ShowsOffersAfterASoftRestart) {
  StartToLobby();
  AnnounceFile("pushes/crm_welcome.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  SoftRestart();
  AnnounceFile("pushes/crm_choice.json");
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
}

TEST_F(CrmJourney, PaysAGiftOnTheLobbysTileEvenIfTheFirstTapFails) {
  StartToLobby();
  const std::int64_t before = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_tile_gift.json");
  _stage.Wait(3);
  // The request is dropped without calling serve, so the backend never handles it and the balance
  // must stay as it was.
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    return request.Path.ends_with("/crm/log") ? ScriptedAnswer{.Fault = Mishap::Drop} : serve();
  });
  Tap("CrmTileView/Images");
  WaitForWords("Your reward could not be collected. If you don't have it yet, you can collect it later.");
  // This must come before the second tap, or that tap would fail like the first.
  GetBackend().Intercept({});
  Tap("ErrorView/_button");
  EXPECT_EQ(GetPlayer().Balance("coins"), before);
  Tap("CrmTileView/Images");
  _stage.WaitUntil([&] { return !CanTap("CrmTileView/Images") && IsInLobby(); });
  EXPECT_EQ(GetPlayer().Balance("coins") - before, 50'000);
  EXPECT_EQ(WrongBalances(), "");
}

struct Offer {
  const char* Id;
  const char* Button;
  std::int64_t Coins;
};

class SellingCrmJourney : public Journey, public testing::WithParamInterface<Offer> {};

TEST_P(SellingCrmJourney, BringsWhatThePlayerPaysFor) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t before = GetPlayer().Balance("coins");
  AnnounceFile(std::string("pushes/crm_") + GetParam().Id + ".json");
  Tap(GetParam().Button);
  // Any change ends the wait, and the next line then checks the exact amount.
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") != before; });
  EXPECT_EQ(GetPlayer().Balance("coins") - before, GetParam().Coins);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn(GetParam().Id), ElementsAre("shown", "clicked"));
}

// Coins is what the purchase adds, not the balance after it. The Id names the file, the reports
// and the test.
constexpr Offer kOffers[] = {{"product", "Popup_MultiTargetCrm/_imageButton", 900'000},
                             {"catalog", "Popup_CatalogCrm/Panel/Options/CrmOption[0]", 700'000},
                             {"variable", "VariableCrmTwoOffers/Second/Buy", 1'500'000}};
INSTANTIATE_TEST_SUITE_P(All, SellingCrmJourney, testing::ValuesIn(kOffers),
                         [](const auto& each) { return std::string(each.param.Id); });

}  // namespace
}  // namespace qs::sandbox
