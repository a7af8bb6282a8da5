#include "client/features/slots/current_game_session.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class SlotSessionJourney : public Journey {
 protected:
  // The game screen is not built, so an empty view stands in for it, and the test follows the home button.
  SlotSessionJourney() {
    Assets::Current().BuiltIn().Add("GameView", GrowTemplate<views::ManagedView>());
    StartToLobby();
    _stage.Get<slots::IUnifiedPlayer>().HomeButtonPressed +=
        [this] { _stage.Container().Resolve<slots::IExitGameCommand>()->Execute(); };
  }

  slots::ISlotGameLoader& Loader() { return _stage.Get<slots::ISlotGameLoader>(); }
  const std::string& SessionId() { return _stage.Get<slots::ICurrentGameSession>().GameSessionId(); }
};

TEST_F(SlotSessionJourney, OpensReloadsAndLeavesAGame) {
  Loader().OpenGame(1);
  WaitForWords("Wild comets");
  WaitForWords("Tip: ");
  WaitForWords("60%");
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(_stage.TextOf("GameTitle"), "comet_harbour");
  EXPECT_EQ(_stage.Get<slots::IUnifiedPlayer>().BetConfiguration()->TotalBet(), 10'000);

  Loader().ReloadGame();
  _stage.WaitForView(*ViewDefinitions::GamePreloader);
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(SessionId(), "session-2");

  GetPlayer().Add("coins", 700);
  Tap("GameHomeButton");
  ReachLobby();
  EXPECT_FALSE(_stage.Shows("comet_harbour"));
  EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));
  EXPECT_EQ(CountRequests("GET /games"), 2u);
}

TEST_F(SlotSessionJourney, OpensTheNextGameAfterAFailureAndARestart) {
  FailOnce("POST /games/load/{id}");
  Loader().OpenGame(1);
  WaitForWords("The game has a problem");
  Tap("_button");
  ReachLobby();

  Loader().OpenGame(2);
  WaitForWords("60%");
  SoftRestart();

  Loader().OpenGame(3);
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(SessionId(), "session-2");
}

}  // namespace
}  // namespace qs::sandbox
