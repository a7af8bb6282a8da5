/*
 * Plays the lobby's invitation to the crash game against a scripted backend and checks when it
 * opens, how many claims it sends and whether the game starts. The fixture puts the player at step
 * s0 of the tutorial, with the feature enabled and the game configured, and overrides the bundle
 * provider and the open command with objects that the tests can inspect. Tests adjust that setup,
 * call StartToLobby() and give asynchronous work time to settle before they check the outcome.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/features/crash/game/crash_game_tutorial_manager.h"
#include "client/features/crash/open_crash_game_command.h"
#include "client/features/crash/tutorial/ui/crash_game_tutorial_popups.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::crash {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

struct OpenedGames final : Object, IOpenCrashGameCommand {
  void Execute() override { ++Count; }
  int Count = 0;
};

// The lobby of a player whom the game invites.
class CrashGameTutorialTest : public testing::Test, protected app::ClientStage {
 protected:
  CrashGameTutorialTest() {
    Settings["feature_flags"] = Json::Parse(R"([{"name": "feature_crash_game", "value": "enabled"}])");
    InitData["game_categories"] = Json::Parse(R"([{"name": "crash", "game_configurations": [{"config_type": "game",
        "game_id": 42, "internal_name": "Moonrusk", "coin_denominations": [[1]]}]}])");
    SetStep(0);
    // A claim moves both answers on: the first one makes _step 1, so this reply says s1, and a
    // later GET of the journeys says s1 as well.
    Backend().Answer("POST /api/journeys/advance", [this](const SentRequest&) {
      SetStep(++_step);
      return ScriptedAnswer{.Body = R"({"current_step": "s)" + std::to_string(_step) + "\"}"};
    });
    // The bare index is enough, because operator[] inserts a default entry under that name.
    _bundles->Bundles["crashgame"];
    Container().Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    Container().Instance(_opened).As<IOpenCrashGameCommand>().Override();
  }

  void SetStep(int step) {
    Backend().Answer("GET /api/journeys", {.Body = R"({"journeys": [{"internal_name": "crash_game_tutorial",
        "current_step": "s)" + std::to_string(step) +
                                                   R"(", "steps": [{"internal_name": "s0"}, {"internal_name": "s1"},
        {"internal_name": "s2"}]}]})"});
  }
  // Counts the requests sent, whatever the backend answered.
  std::size_t CountClaims() { return Backend().Sent("POST /api/journeys/advance").size(); }
  bool IsHintOpen() { return IsOpen(*ViewDefinitions::CrashGameLobbyTutorialPopup); }

  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<OpenedGames> _opened = Make<OpenedGames>();
  int _step = 0;
};

TEST_F(CrashGameTutorialTest, InvitesFromTheLobbyOnceItsBundleIsThere) {
  // Has to precede StartToLobby(), or the bundle could arrive before the first check.
  _bundles->HoldDownloads();
  StartToLobby();
  Wait(3);
  EXPECT_FALSE(IsHintOpen());
  _bundles->FinishDownloads();
  WaitForView(*ViewDefinitions::CrashGameLobbyTutorialPopup);
  Tap("CrashGameLobbyTutorialPopup/_goButton");
  Wait(3);
  EXPECT_EQ(CountClaims(), 1u);
  EXPECT_EQ(_opened->Count, 1);
  EXPECT_FALSE(IsHintOpen());
}

TEST_F(CrashGameTutorialTest, OpensNoGameWithoutTheBackendsConsent) {
  StartToLobby();
  WaitForView(*ViewDefinitions::CrashGameLobbyTutorialPopup);
  // From here on a claim is refused. The error ends in the presenter's catch block, which skips
  // the game but still lets the popup close.
  Backend().Answer("POST /api/journeys/advance", {.Status = 400});
  Tap("CrashGameLobbyTutorialPopup/_goButton");
  Wait(5);
  EXPECT_EQ(_opened->Count, 0);
  EXPECT_FALSE(IsHintOpen()) << "it is offered again only after a restart";
}

TEST_F(CrashGameTutorialTest, CountsAClosedInvitationAsSeen) {
  StartToLobby();
  WaitForView(*ViewDefinitions::CrashGameLobbyTutorialPopup);
  // Go has not been tapped and is still interactable, so closing sends the one claim itself.
  Tap("CrashGameLobbyTutorialPopup/_closeButton");
  Wait(5);
  EXPECT_EQ(CountClaims(), 1u);
  EXPECT_EQ(_opened->Count, 0);
  EXPECT_FALSE(IsHintOpen());
}

TEST_F(CrashGameTutorialTest, OffersNothingWithoutTheGame) {
  // The constructor has already added the category, so it is taken out before the start. The
  // feature flag stays enabled.
  InitData.erase("game_categories");
  StartToLobby();
  Wait(3);
  EXPECT_FALSE(IsHintOpen());
  // A closed popup alone would not reveal a needless download.
  EXPECT_THAT(_bundles->Requested, testing::Not(testing::Contains("crashgame/crashgame")));
}

}  // namespace
}  // namespace qs::crash
