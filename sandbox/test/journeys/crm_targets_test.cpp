/*
 * Checks the targets of offers and the moments at which a popup may open. One test uses up offers
 * that sit on the tile, one sends a row of targets through both the popup and the tile, and one
 * announces offers while the client is loading, showing another popup or playing a round. The last
 * one runs as a single session, so each step starts where the one before it has left the client.
 */
#include "client/core/app/ui_state_model.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CrmTargetsJourney : public Journey {
 protected:
  static constexpr const char* kTile = "CrmTileView/Images";
};

TEST_F(CrmTargetsJourney, AnOfferUsedInItsPopupLeavesTheTile) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  // Turns the tile's product into a gift of seven gems and keeps the rest of the file, including
  // the offer's ID.
  const JsonObject gift{{"delivery_method", JsonObject{{"target", JsonObject{{"type", "gems"}, {"points", 7}}}}}};
  const Json product = GetBackend().File("pushes/crm_tile.json");
  // The product comes last, because its thanks are still on the screen when the loop ends and are
  // checked there.
  for (const Json& each : {Merged(product, gift), product}) {
    SCOPED_TRACE(each["delivery_method"]["target"]["type"].ToString());
    Announce(each.Members());
    EXPECT_TRUE(CanTap(kTile));
    Tap(kTile);
    Tap("Popup_MultiTargetCrm/_imageButton");
    // Asks the model, since the screens of a purchase can cover the tile.
    _stage.WaitUntil([&] { return !_stage.Get<crm::ICrmTileModel>().ContainsAnyCrmForTile("offers"); });
  }
  WaitForWords("Thank you for your purchase!");
}

TEST_F(CrmTargetsJourney, LeadsToThePlaceThatTheTargetNames) {
  const struct {
    const char* Target;
    const views::CataloguedView* View = nullptr;  // null if the target leads nowhere
  } cases[] = {
      {"coin_shop", &ViewDefinitions::ShopView},
      {"player_profile", &ViewDefinitions::ProfileView},
      {"starscapes_minigame", &ViewDefinitions::HoldAndSpinBonusView},
      {"mission_pack", &ViewDefinitions::MissionProgressPackMainView},
      {"urv", &ViewDefinitions::UncollectedOrbsView},
      {"unknown"},
  };
  StartToLobby();
  const auto announce = [this](const char* file, const std::string& target) {
    const bool isScreen = target != "coin_shop";
    // The coin shop is a target type of its own. The others are elements of the game's interface:
    // "urv" becomes the type "game_ui" with the element "urv".
    const JsonObject change{{"type", isScreen ? "game_ui" : target}, {"ui_element", target}};
    const JsonObject offer{{"offer_id", target}, {"delivery_method", JsonObject{{"target", change}}}};
    Announce(Merged(GetBackend().File(file), offer).Members());
  };
  // Closes the view through the manager, so the test needs no button path for each screen. Without
  // a view, the client must simply be back in the lobby.
  const auto expectPlace = [this](const views::CataloguedView* view) {
    if (view) {
      _stage.WaitForView(**view);
      _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer((*view)->LayerId);
    }
    _stage.WaitUntil([&] { return IsInLobby(); });
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Target);
    announce("pushes/crm_welcome.json", each.Target);
    Tap("Popup_MultiTargetCrm/_imageButton");
    expectPlace(each.View);

    announce("pushes/crm_tile_gift.json", each.Target);
    Tap(kTile);
    expectPlace(each.View);
    // Clears this case's offer from the tile, so the next case taps its own.
    const JsonObject removal{{"delivery_method", JsonObject{{"tile_action_id", each.Target}}}};
    Announce(Merged(GetBackend().File("pushes/crm_tile_removed.json"), removal).Members());
  }
}

TEST_F(CrmTargetsJourney, WaitsUntilNothingElseIsGoingOn) {
  const auto isShown = [this] { return _stage.IsOpen(*ViewDefinitions::MultiTargetCrm); };
  // Waits for the popup, closes it and lets the client settle, so the next step starts without an
  // open offer.
  const auto expectOffer = [&](const char* when) {
    SCOPED_TRACE(when);
    _stage.WaitUntil(isShown);
    EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::GamePreloader));
    Tap("Popup_MultiTargetCrm/_closeButton");
    _stage.WaitUntil([&] { return !isShown(); });
    _stage.Wait(2);
  };
  // Set before the start. The offer comes about five seconds after the request for the games,
  // halfway through the ten-second delay, so the loading is surely still going on.
  DelayAnswers("/games", 10);
  Start();
  _stage.WaitUntil([&] { return CountRequests("GET /games") > 0; });
  _stage.Wait(5);
  AnnounceFile("pushes/crm_welcome.json");
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::Lobby));
  EXPECT_THAT(_stage.Logged("lobby_ready_for_crms"), testing::IsEmpty());
  expectOffer("after the loading");
  EXPECT_FALSE(_stage.Logged("lobby_ready_for_crms").empty());

  Tap("ProfileButton");
  AnnounceFile("pushes/crm_welcome.json");
  _stage.Wait(3);
  EXPECT_FALSE(isShown());
  Tap("_exitButton");
  expectOffer("after another popup");

  OpenGameByTaps(1);
  // Announced right after the taps that open the game. The offer may appear only when the
  // preloader has gone.
  AnnounceFile("pushes/crm_welcome.json");
  expectOffer("after the loading of a game");

  auto& uiState = _stage.Get<app::IUIStateModel>();
  const auto isSpinning = [&] { return uiState.GetActiveStatus(app::UIState::Spinning); };
  Tap("SpinButton");
  _stage.WaitUntil(isSpinning);
  AnnounceFile("pushes/crm_welcome.json");
  // Confirms that the round is still running, as the missing popup would mean nothing after its
  // end.
  EXPECT_TRUE(isSpinning());
  EXPECT_FALSE(isShown());
  expectOffer("after the round");

  // Game 1 is open and the offer names game 4. Using it leads out to the lobby with that game's
  // tile, not straight into the game.
  const JsonObject otherGame{{"target", JsonObject{{"type", "game"}, {"game_id", 4}}}};
  const Json offer = GetBackend().File("pushes/crm_welcome.json");
  Announce(Merged(offer, JsonObject{{"delivery_method", otherGame}}).Members());
  Tap("Popup_MultiTargetCrm/_imageButton");
  ReachLobby();
  EXPECT_TRUE(uiState.GetActiveStatus(app::UIState::LobbyMaximised)) << "the other game's tile is open";
}

}  // namespace
}  // namespace qs::sandbox
