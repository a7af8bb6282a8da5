/*
 * Checks how jackpots grow, drop and pay in the client while the sandbox backend announces wins
 * from push files. Some files tell of wins by others, which reset a jackpot and show a message,
 * and some give the player wins of his own, which he must collect exactly once, even after a
 * failed request or a restart. The tests read the client's jackpot models and compare its coins
 * with the backend's. The last test holds the push files against the API descriptions, as the
 * others rely on them.
 */
#include "client/features/jackpots/jackpot_game.h"
#include "client/features/jackpots/jackpot_service.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "sandbox/test/descriptions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class JackpotsJourney : public Journey {
 protected:
  jackpots::IJackpotsModel& Model() { return _stage.Get<jackpots::IJackpotsModel>(); }
  jackpots::ITopTierJackpotModel& TopTier() { return _stage.Get<jackpots::ITopTierJackpotModel>(); }
  // The tiers are looked up anew in each call, so a test that restarts the client does not go on
  // reading a tier from before.
  std::shared_ptr<jackpots::IJackpotTier> Single() { return TopTier().GetTopTierJackpotDecorator(); }
  std::shared_ptr<jackpots::IJackpotTier> Grand() { return Model().TryGetGame(2)->GetTiers().at(0); }
};

TEST_F(JackpotsJourney, ClimbsInEveryFrameAndDropsWhenAnotherPlayerWins) {
  StartToLobby();
  EXPECT_GE(Single()->TickerValue(), 8'000'000) << "no lower than before the start";
  _stage.Wait(12);  // until the second values have arrived
  // These are the frames of 25 seconds. The ticker holds whole numbers and must be higher after
  // each single frame, so a ticker that stands still until the next value arrives fails here.
  for (int frame = 0; frame < 25 / Stage::kFrameSeconds; ++frame) {
    const std::int64_t single = Single()->TickerValue(), grand = Grand()->TickerValue();
    _stage.Step();
    ASSERT_GT(Single()->TickerValue(), single) << frame;
    ASSERT_GT(Grand()->TickerValue(), grand) << frame;
  }
  EXPECT_GT(Single()->CurrentValue(), 8'002'000);

  std::vector<std::string> winners;
  // The handler is added before the pushes, as it gets only the wins that come later. The names
  // must arrive in the order of the two files.
  Model().JackpotWinsReceived += [&](const auto& win) { winners.push_back(win->ProfileName); };
  AnnounceFile("pushes/jackpot_win_info.json");
  AnnounceFile("pushes/jackpot_win_updates.json");
  EXPECT_THAT(winners, testing::ElementsAre("Ada", "Ben"));
  // A win sets the jackpots back to 5'000'000 and 1'000'000. They climb again while AnnounceFile
  // waits, which the tolerance allows for.
  EXPECT_NEAR(Single()->TickerValue(), 5'000'000, 500);
  EXPECT_NEAR(Grand()->TickerValue(), 1'000'000, 500);

  // Jackpots grow by about 100 a second, so 300 seconds add 30'000. The wider tolerance for the
  // second one covers the ten seconds waited before it is read.
  StayInBackground(300);
  Await(_stage.Get<jackpots::IJackpotService>().UpdateStatuses(1));
  EXPECT_NEAR(Single()->CurrentValue(), 5'030'000, 1000);
  _stage.Wait(10);
  EXPECT_NEAR(Grand()->CurrentValue(), 1'030'000, 2000);
  // Wins of other players must not become something that this player can collect.
  EXPECT_THAT(Model().UncollectedWins(), testing::IsEmpty());
}

TEST_F(JackpotsJourney, AnnouncesTheWinsOfOthersInTheLobbyAndInTheirGames) {
  const std::string ada = "Ada won the top jackpot!", ben = "Ben won a jackpot!";
  StartToLobby();
  AnnounceFile("pushes/jackpot_win_info.json");
  AnnounceFile("pushes/jackpot_win_updates.json");
  WaitForWords(ada);
  EXPECT_TRUE(_stage.Shows("8,000,000") && _stage.Shows("in Comet Harbour"));
  // Both wins have been announced, but the messages take turns: the second may appear only when
  // the first is gone.
  EXPECT_FALSE(_stage.Shows(ben));
  WaitForWords(ben, 4);
  _stage.WaitUntil([&] { return !_stage.Shows(ben); }, 4);

  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  // The order is reversed here. If the win of the other game were queued too, its message would
  // come first and the two seconds for the right one would run out.
  AnnounceFile("pushes/jackpot_win_updates.json");
  AnnounceFile("pushes/jackpot_win_info.json");
  WaitForWords(ada, 2);
  _stage.WaitUntil([&] { return !_stage.Shows(ada); }, 4);
  EXPECT_FALSE(_stage.Shows(ben)) << "in another game";
}

TEST_F(JackpotsJourney, PaysThePlayersOwnWinInItsGameAlsoAfterAFailure) {
  StartToLobby();
  const std::int64_t before = ClientCoins();
  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  AnnounceFile("pushes/after_spin_update.json");
  WaitForWords("8,000,000");
  // The failure must be set up before the claim, as it meets the next request of this route. The
  // error leads back to the lobby, and the win has to be offered again when the game opens.
  FailOnce("POST /jackpots/collect");
  Tap("ClaimButton");
  Tap("ErrorView/_button");
  ReachLobby();

  OpenGameByTaps(1);
  Tap("ClaimButton");
  // The coins are compared only after the popup has closed, when the collection is through.
  _stage.WaitUntil(
      [&] { return !_stage.Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Popups); });
  // The first comparison shows that the win was paid once, and the second that client and backend
  // agree on it.
  EXPECT_EQ(ClientCoins(), before + 8'000'000);
  EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));
  EXPECT_EQ(TopTier().LastJackpotWinData().Value(), nullptr);
  TapHomeInGame();
  ReachLobby();
  ExpectBackendsBalance();
}

TEST_F(JackpotsJourney, CollectsEachWinOnceAlsoAfterASoftRestart) {
  StartToLobby();
  const std::int64_t before = ClientCoins();
  AnnounceFile("pushes/after_spin_update.json");
  AnnounceFile("pushes/jackpot_updates.json");
  ASSERT_EQ(Model().UncollectedWins().size(), 2u);

  FailOnce("POST /jackpots/collect");
  EXPECT_THROW(Await(TopTier().Collect(TopTier().LastJackpotWinData().Value())), Exception);
  // Only the backend's time moves on. At about 100 a second this adds some 100'000 to the jackpot,
  // which the client can know only if it asks anew after the restart.
  GetBackend().Step(1000);
  SoftRestart();
  EXPECT_GT(Grand()->CurrentValue(), 3'100'000);
  ASSERT_EQ(Model().UncollectedWins().size(), 2u);

  const auto win = TopTier().LastJackpotWinData().Value();
  Await(TopTier().Collect(win));
  // Collecting the same win again must neither throw nor pay, so the balance rises by 8'000'000
  // and not by twice as much.
  Await(TopTier().Collect(win));
  EXPECT_EQ(ClientCoins(), before + 8'000'000);
  EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));

  Await(_stage.Get<jackpots::IJackpotService>().CollectJackpot(2));
  // The other win brings 40'000. The restart shows that the backend no longer lists either of
  // them, where the client alone might just have forgotten them.
  SoftRestart();
  EXPECT_EQ(ClientCoins(), before + 8'040'000);
  EXPECT_THAT(Model().UncollectedWins(), testing::IsEmpty());
  EXPECT_EQ(TopTier().LastJackpotWinData().Value(), nullptr);
}

TEST_F(JackpotsJourney, HasPushFilesThatFitTheContracts) {
  const Descriptions descriptions;
  // The first pair spells out its type because the list's element type is deduced from it. The
  // others are bare braces, from which nothing can be deduced.
  for (const auto& [event, record] : {std::pair<std::string, std::string>{"after_spin_update", "AutoSpinUpdateWsEvent"},
                                      {"jackpot_updates", "JackpotUpdatesV2WsEvent"},
                                      {"jackpot_win_info", "JackpotWinInfoV1WsEvent"},
                                      {"jackpot_win_updates", "JackpotWinUpdatesV2WsEvent"}}) {
    const Json file = GetBackend().File("pushes/" + event + ".json");
    EXPECT_THAT(descriptions.Check("jackpots.yaml#/components/schemas/" + record, file), testing::IsEmpty());
  }
}

}  // namespace
}  // namespace qs::sandbox
