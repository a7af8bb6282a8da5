/*
 * Checks where an offer leads and what becomes of it on the way: onto the tile, into a popup, to a
 * screen after a purchase, or nowhere if it cannot be shown. The tests announce offers, mostly
 * files with a few fields merged over them, and follow the views that open. The reports kept by
 * the backend show how the client has judged an offer. Several tests then send an ordinary offer
 * to prove that the queue still moves.
 */
#include "client/features/account/social_sign_in_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class CrmRoutingJourney : public Journey {
 protected:
  static constexpr const char* kTile = "CrmTileView/Images";
};

TEST_F(CrmRoutingJourney, ATileLeadsToThePopupOfItsOfferOrPays) {
  StartToLobby();
  AnnounceFile("pushes/crm_tile.json");
  Tap(kTile);
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
  Tap("Popup_MultiTargetCrm/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_TRUE(CanTap(kTile)) << "the loading panel has closed";
  AnnounceFile("pushes/crm_tile_removed.json");
  // The removal takes the offer off the tile even though it has been opened before.
  EXPECT_FALSE(CanTap(kTile));

  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_tile_gift.json");
  Tap(kTile);
  // Time passes before the lobby is looked for, so the wait below cannot end before the gift has
  // begun to open.
  _stage.Wait(10);
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 50'000);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_FALSE(CanTap(kTile)) << "a used offer leaves the tile";
  // A gift taken straight from the tile has reports of its own, different from those of a popup.
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("tile_gift"), ElementsAre("tile_shown", "tile_clicked"));

  AnnounceFile("pushes/crm_tile_gift.json");
  Tap(kTile);  // the application quits during the wait for this reward
}

TEST_F(CrmRoutingJourney, AWithdrawnOfferStaysAwayThoughItCameTwice) {
  // This target holds the offer back during a game, so both copies are still waiting when the
  // removal arrives.
  const JsonObject tower{{"target", JsonObject{{"type", "game_ui"}, {"ui_element", "jackpot_tower"}}}};
  const Json offer = Merged(GetBackend().File("pushes/crm_tile.json"), JsonObject{{"delivery_method", tower}});
  StartToLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*ViewDefinitions::Game);
  for (int copy = 0; copy < 2; ++copy) Announce(offer.Members());
  AnnounceFile("pushes/crm_tile_removed.json");
  TapHomeInGame();
  ReachLobby();
  // Gives a copy that was left behind time to appear before the tile is checked.
  _stage.Wait(2);
  EXPECT_FALSE(CanTap(kTile));
}

TEST_F(CrmRoutingJourney, AnOfferThatCannotBeShownMakesWayForTheNext) {
  const auto targets = [](const JsonObject& target) {
    return JsonObject{{"delivery_method", JsonObject{{"target", target}}}};
  };
  const auto hasPicture = [](const std::string& url) {
    return JsonObject{{"delivery_method", JsonObject{{"url", url}}}};
  };
  const struct {
    // Serves as the offer's ID too, which keeps the reports of the cases apart.
    const char* What;
    const char* File;
    JsonObject Change;
    // Empty where the client drops the offer without a word. With "closed", it has reported the
    // offer although the player saw no popup.
    std::vector<std::string> Reports;
  } cases[] = {
      {"no popup for its target",
       "pushes/crm_welcome.json",
       targets({{"type", "game_category"}, {"game_category", "new"}}),
       {"closed"}},
      {"its target is unknown", "pushes/crm_welcome.json", targets({{"type", "trip_to_the_moon"}}), {}},
      {"its event is over",
       "pushes/crm_welcome.json",
       targets({{"type", "game_ui"}, {"ui_element", "live_ops"}, {"element_id", "ended_event"}}),
       {"closed"}},
      {"its picture is missing", "pushes/crm_welcome.json", hasPicture("{host}/files/crm/missing.png"), {}},
      {"its picture is not one",
       "pushes/crm_welcome.json",
       hasPicture(GetFeature<Downloads>().Offer("crm/broken.png", "no picture")),
       {"closed"}},
      {"its template is missing",
       "pushes/crm_variable.json",
       JsonObject{{"delivery_method", JsonObject{{"internal_name", "a_hundred_offers"}}}},
       {"closed"}},
      {"it has expired", "pushes/crm_welcome.json", JsonObject{{"expiry_in", -1}}, {}},
  };
  StartToLobby();
  // Leaves the popup open, so the caller has to close or use it before the next round of the loop.
  const auto expectTheNext = [this] {
    _stage.WaitUntil([&] { return IsInLobby(); });
    AnnounceFile("pushes/crm_welcome.json");
    _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // The ID goes in first and the case's change on top, so a change may touch any field of the
    // file.
    const Json offer = Merged(GetBackend().File(each.File), JsonObject{{"offer_id", each.What}});
    Announce(Merged(offer, each.Change).Members());
    _stage.Wait(3);
    EXPECT_TRUE(IsInLobby());
    EXPECT_EQ(GetFeature<Crms>().ReportsOn(each.What), each.Reports);
    expectTheNext();
    Tap("Popup_MultiTargetCrm/_closeButton");
  }

  expectTheNext();
  // The click's report gets lost on the way. The client must still come back to the lobby and show
  // the next offer.
  FailOnce("POST /crm/log", {.Fault = Mishap::Drop});
  Tap("Popup_MultiTargetCrm/_imageButton");
  expectTheNext();
}

TEST_F(CrmRoutingJourney, AnOfferWaitsForTheEndOfARound) {
  StartToLobby();
  OpenGameByTaps(4);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  const auto& player = _stage.Get<slots::IUnifiedPlayer>();
  Tap("SpinButton");
  // Sent after the tap but before the reels are known to spin, so the offer is already waiting
  // during the round.
  GetBackend().Announce(GetBackend().File("pushes/crm_welcome.json"));
  _stage.WaitUntil([&] { return player.IsPlaying(); });
  // Looks after each step of the stage, so even a popup that opens for a moment is caught. The
  // assertion ends the test at the first one.
  for (; player.IsPlaying(); _stage.Step()) ASSERT_FALSE(_stage.IsOpen(*ViewDefinitions::MultiTargetCrm));
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.WaitUntil([&] { return CanTap("SpinButton"); });
  _stage.Wait(3);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("welcome"), ElementsAre("shown", "clicked"));
  // Taken as a base, because the first visit to the lobby has been logged as well. One return from
  // the game may add one entry.
  const std::size_t readyLobbies = _stage.Logged("lobby_ready_for_crms").size();

  TapHomeInGame();
  ReachLobby();
  AnnounceFile("pushes/crm_choice.json");
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
  EXPECT_EQ(_stage.Logged("lobby_ready_for_crms").size(), readyLobbies + 1);
}

TEST_F(CrmRoutingJourney, APurchaseLeadsToTheScreenThatItsOfferNames) {
  const struct {
    // Names the catalog to buy from and becomes the offer's ID.
    std::string What;
    std::vector<const char*> Taps;
  } cases[] = {
      {"shards_1", {"Panel/Claim"}}, {"offer", {"Panel/Claim", "Choice/Open", "Collecting/Collect"}},  // with an orb
  };
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  for (const auto& [what, taps] : cases) {
    SCOPED_TRACE(what);
    // Two targets in one offer: the player chooses the product, and the profile is where the
    // purchase leads afterwards.
    const Json choice = Json::Parse(R"({"offer_id": ")" + what + R"(", "delivery_method": {"target": {
        "type": "multiple", "target_to_award": "user_choice", "targets": [
          {"type": "product", "target_id": 1, "catalogs": ["{catalog )" +
                                    what + R"(}"]},
          {"type": "game_ui", "target_id": 2, "ui_element": "player_profile"}]}}})");
    Announce(Merged(GetBackend().File("pushes/crm_welcome.json"), choice).Members());
    Tap("Popup_MultiTargetCrm/CrmOption[0]");
    WaitForWords("Thank you for your purchase!");
    // The screen has to wait until the reward is claimed, and for the second case until the orb is
    // collected too.
    EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::ProfileView));
    for (const char* each : taps) Tap(each);
    _stage.WaitForView(*ViewDefinitions::ProfileView);
    Tap("_exitButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
    _stage.Wait(5);
    EXPECT_EQ(WrongBalances(), "");
  }
}

TEST_F(CrmRoutingJourney, AnotherAccountFindsNoOfferOfTheFormer) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  AnnounceFile("pushes/crm_tile.json");
  AnnounceFile("pushes/crm_banner_catalog.json");
  for (const char* each : {kTile, "DealButton"}) EXPECT_TRUE(CanTap(each)) << each;
  SoftRestart();
  // The restart alone must not remove anything. Otherwise the check at the end would prove nothing
  // about the change of account.
  for (const char* each : {kTile, "DealButton"}) EXPECT_TRUE(CanTap(each)) << each << ": the same account keeps it";

  auto& signIn = _stage.Get<account::ISocialSignInModel>();
  signIn.SignIn(account::AccountType::Google);
  _stage.WaitUntil([&] { return !signIn.AccountsToMigrate().empty(); });
  // The soft restart above may have been counted already, so the wait compares with this number
  // instead of a fixed one.
  const int restarts = _stage.Restarts();
  // The client is restarted only after the migration has succeeded, so it loads as the other
  // account.
  signIn.Migrate(signIn.AccountsToMigrate().at(1))->Then([this](std::int64_t) { _stage.Restart(); });
  _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
  Tap("ClaimButton");  // of the bonus for connecting
  ReachLobby();
  for (const char* each : {kTile, "DealButton"}) EXPECT_FALSE(CanTap(each)) << each;
}

}  // namespace
}  // namespace qs::sandbox
