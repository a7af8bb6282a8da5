#include "client/core/app/ui_state_model.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/gui/views/quellstar_view_manager.h"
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
  EXPECT_FALSE(CanTap(kTile));

  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_tile_gift.json");
  Tap(kTile);
  _stage.Wait(10);
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 50'000);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_FALSE(CanTap(kTile)) << "a used offer leaves the tile";
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("tile_gift"), ElementsAre("tile_shown", "tile_clicked"));

  AnnounceFile("pushes/crm_tile_gift.json");
  Tap(kTile);  // the application quits during the wait for this reward
}

TEST_F(CrmRoutingJourney, AnOfferThatCannotBeShownMakesWayForTheNext) {
  const JsonObject category{{"type", "game_category"}, {"game_category", "new"}};
  const JsonObject rollingOffer{{"type", "game_ui"}, {"ui_element", "rolling_offer"}};
  const JsonObject noPicture{{"url", GetFeature<Downloads>().Offer("crm/broken.png", "no picture")}};
  const std::pair<const char*, JsonObject> cases[] = {{"no popup for its target", {{"target", category}}},
                                                      {"its feature is off", {{"target", rollingOffer}}},
                                                      {"its picture is not one", noPicture}};
  StartToLobby();
  const Json offer = GetBackend().File("pushes/crm_welcome.json");
  for (const auto& [what, change] : cases) {
    SCOPED_TRACE(what);
    Announce(Merged(offer, JsonObject{{"offer_id", what}, {"delivery_method", change}}).Members());
    _stage.Wait(3);
    EXPECT_TRUE(IsInLobby());
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(what), ElementsAre("closed"));

    AnnounceFile("pushes/crm_welcome.json");
    _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
    Tap("Popup_MultiTargetCrm/_closeButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
  }
}

TEST_F(CrmRoutingJourney, LeadsToThePlaceThatTheTargetNames) {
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
    const JsonObject change{{"type", isScreen ? "game_ui" : target}, {"ui_element", target}};
    const JsonObject offer{{"offer_id", target}, {"delivery_method", JsonObject{{"target", change}}}};
    Announce(Merged(GetBackend().File(file), offer).Members());
  };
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
    const JsonObject removal{{"delivery_method", JsonObject{{"tile_action_id", each.Target}}}};
    Announce(Merged(GetBackend().File("pushes/crm_tile_removed.json"), removal).Members());
  }
}

TEST_F(CrmRoutingJourney, WaitsUntilNothingElseIsGoingOn) {
  const auto isShown = [this] { return _stage.IsOpen(*ViewDefinitions::MultiTargetCrm); };
  const auto expectOffer = [&](const char* when) {
    SCOPED_TRACE(when);
    _stage.WaitUntil(isShown);
    EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::GamePreloader));
    Tap("Popup_MultiTargetCrm/_closeButton");
    _stage.WaitUntil([&] { return !isShown(); });
    _stage.Wait(2);
  };
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/games")) answer.Seconds += 10;
    return answer;
  });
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
  AnnounceFile("pushes/crm_welcome.json");
  expectOffer("after the loading of a game");

  const auto isSpinning = [this] { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Spinning); };
  Tap("SpinButton");
  _stage.WaitUntil(isSpinning);
  AnnounceFile("pushes/crm_welcome.json");
  EXPECT_TRUE(isSpinning());
  EXPECT_FALSE(isShown());
  expectOffer("after the round");

  AnnounceFile("pushes/crm_welcome.json");
  expectOffer("between rounds");
  TapHomeInGame();
  ReachLobby();
}

TEST_F(CrmRoutingJourney, AnotherAccountFindsNoOfferOfTheFormer) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  AnnounceFile("pushes/crm_tile.json");
  EXPECT_TRUE(CanTap(kTile));
  SoftRestart();
  EXPECT_TRUE(CanTap(kTile)) << "the same account keeps it";

  auto& signIn = _stage.Get<account::ISocialSignInModel>();
  signIn.SignIn(account::AccountType::Google);
  _stage.WaitUntil([&] { return !signIn.AccountsToMigrate().empty(); });
  const int restarts = _stage.Restarts();
  signIn.Migrate(signIn.AccountsToMigrate().at(1))->Then([this](std::int64_t) { _stage.Restart(); });
  _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
  ReachLobby();
  EXPECT_FALSE(CanTap(kTile));
}

}  // namespace
}  // namespace qs::sandbox
