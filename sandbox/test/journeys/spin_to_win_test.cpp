/*
 * Plays a spinning game through the simulated client and compares what the player sees with the
 * balances of the sandbox backend. Feature flags travel in the answer to /init, so they are
 * switched on before the start, and a later change needs a restart. Spins run one after another,
 * and balances are read before them, so that the tests compare differences and not totals. Two
 * tests use no spins: one claims a prize in the lobby that was won in a game, through a failure
 * and restarts, and the other looks at the lobby's decorations.
 */
#include "client/core/app/ui_state_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class SpinToWinJourney : public Journey {
 protected:
  // Only orbs wait for the player then.
  SpinToWinJourney() { GetFeature<Rewards>().Take("rolling_offer_objective"); }

  // Must be called before the start, because the client learns of the flag from the answer to
  // /init. Each call adds its own flag, but they share _isOn, so SwitchOff() withdraws them
  // together.
  void SwitchOn(const char* flag, JsonArray parameters = {}) {
    const JsonArray flags{JsonObject{{"name", flag}, {"value", "enabled"}, {"parameters", std::move(parameters)}}};
    // The handler runs after this method has returned, so it holds its own copy of the flags. It
    // reads _isOn through the fixture at the time of the request, which lets a later SwitchOff()
    // change the next answer.
    GetBackend().AddTo("/init", [this, flags](const Request&) {
      return _isOn ? JsonObject{{"settings", JsonObject{{"feature_flags", flags}}}} : JsonObject();
    });
  }
  void SwitchOff() { _isOn = false; }

  void OpenGame() {
    OpenGameByTaps(1);
    _stage.WaitForView(*ViewDefinitions::Game);
  }
  // Returns while the reels still turn. The last wait matters: without it, a second call could
  // come before the state has changed, take the old spin for finished and tap too early.
  void Spin() {
    const auto isSpinning = [this] { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Spinning); };
    _stage.WaitUntil([&] { return !isSpinning() && CanTap("SpinButton"); });
    _stage.Tap("SpinButton");
    _stage.WaitUntil(isSpinning);
  }
  // Until one wins a prize.
  void SpinFor(const std::string& prize) {
    // The prize must not be on show before any of the three spins, and is waited for only once the
    // third has begun. Two calls in a row therefore make six spins.
    for (int round = 0; round < 3; ++round) {
      EXPECT_FALSE(_stage.Shows(prize));
      Spin();
      EXPECT_FALSE(CanTap("SpinToWin/Panel/Info"));
    }
    WaitForWords(prize);
  }

 private:
  bool _isOn = true;
};

TEST_F(SpinToWinJourney, ShowsWhatABetCanWinAndCountsThePrizes) {
  SwitchOn("feature_s2w_nextgen");
  GetFeature<Tutorials>().Offer("s2w_nextgen_journey");
  StartToLobby();
  OpenGame();
  Tap("SpinToWinTutorialPanel/Ok");
  WaitForWords("Bet more for more orbs");
  EXPECT_EQ(_stage.TextOf("SpinToWinZarnel/Amount"), "10");
  Tap("IncreaseBetButton");
  _stage.WaitUntil([this] { return _stage.TextOf("SpinToWinZarnel/Amount") == "25"; });
  Tap("SpinToWin/Panel/Info");
  WaitForWords("The flame marks the likeliest orb.");
  Tap("SpinToWin_FTUE_Popup/Panel/Close");

  // Read after the bet was raised and before the first spin, so the differences below come from
  // the six spins alone.
  const std::int64_t points = GetPlayer().Balance("zarnel");
  const std::size_t orbs = GetFeature<Rewards>().Uncollected().size();
  SpinFor("+50 Zarnel");  // doubled by the boost of new players
  SpinFor("+2 Rare Orb");
  // The panel promised 25 at the raised bet, and the boost makes it 50. Only one of the two prizes
  // pays points, so the balance grows by 50 in six spins.
  EXPECT_EQ(GetPlayer().Balance("zarnel"), points + 50);
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), orbs + 2);
  _stage.Wait(10);
  EXPECT_EQ(WrongBalances(), "");

  GetBackend().Announce(JsonObject{{"event", "event_action_triggered"},
                                   {"event_subtype", "zarnel"},
                                   {"rewards", JsonArray{JsonObject{{"type", "zarnel"}, {"value", 7}}}}});
  WaitForWords("+7 Zarnel");
  TapHomeInGame();
  ReachLobby();
  EXPECT_EQ(WrongBalances(), "") << "although the player left while the points were flying";
  AnnounceFile("pushes/orb_won.json");  // by the last spin, before the player left
  const auto& shownOrbs = _stage.Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance();
  // The push reaches the client some time after it is announced, so the counter is waited for.
  // Value() is signed, hence std::ssize instead of size().
  _stage.WaitUntil([&] { return shownOrbs.Value() == std::ssize(GetFeature<Rewards>().Uncollected()); });
  OpenGame();
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::SpinToWinNextGenJourneyView)) << "the tutorial runs once";
}

TEST_F(SpinToWinJourney, WinsOrbsWithoutTheFlagToo) {
  StartToLobby();
  OpenGame();
  const std::int64_t points = GetPlayer().Balance("zarnel");
  const std::size_t orbs = GetFeature<Rewards>().Uncollected().size();
  // As many spins as the two prizes take in the test with the flag. Here they bring one orb and no
  // points.
  for (int round = 0; round < 6; ++round) Spin();
  _stage.Wait(10);
  EXPECT_EQ(GetPlayer().Balance("zarnel"), points);
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), orbs + 1);
  EXPECT_EQ(_stage.Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(),
            std::ssize(GetFeature<Rewards>().Uncollected()));
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(SpinToWinJourney, PaysACoinZappyInTheLobbyOnce) {
  StartToLobby();
  OpenGame();
  AnnounceFile("pushes/coin_zappy_won.json");
  Tap("OrbsButton");
  WaitForWords("Legendary Orb");
  Tap("Choice/Collect");
  Tap("Choice/Open");
  WaitForWords("Coin zappy");
  Tap("Collecting/Collect");
  Tap("UncollectedOrbsView/Panel/Close");
  // Gives the popup time to appear, since an immediate check would pass even if it were only late.
  _stage.Wait(10);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::CoinZappyWinPopup)) << "not in a game";

  const std::int64_t coins = GetPlayer().Balance("coins");
  TapHomeInGame();
  WaitForWords("A coin zappy!");
  StayInBackground(3600);
  EXPECT_EQ(CountRequests("POST /init"), 2u) << "the client restarts";
  // The first claim fails and leads to the error popup. The prize must survive the restart, so
  // that the second claim can still pay it.
  FailOnce("POST /bonuses/collect");
  Tap("CoinZappyWinPopup/Panel/Claim");
  Tap("Popup_Error/_button");
  SoftRestart();
  Tap("CoinZappyWinPopup/Panel/Claim");
  ReachLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 5'000'000);
  EXPECT_EQ(WrongBalances(), "");
  // Another start must not pay the prize again: the balance stays at one payment of 5,000,000.
  SoftRestart();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 5'000'000);
}

TEST_F(SpinToWinJourney, DecoratesTheLobbyDuringACelebration) {
  SwitchOn("feature_lobby_celebration",
           {JsonObject{{"name", "assetName"}, {"type", "string"}, {"value", "fireworks"}}});
  StartToLobby();
  for (const char* place : {"Lobby", "TopBar", "BottomBar"}) {
    EXPECT_TRUE(_stage.Find(std::string(place) + "CelebrationDecorView").IsActiveInHierarchy());
  }
  // Only the next answer to /init leaves the flag out, so the decorations are checked after a
  // restart.
  SwitchOff();
  SoftRestart();
  for (const char* place : {"Lobby", "TopBar", "BottomBar"}) {
    // Find() throws when there is no such object, so this asks for more than a hidden decoration:
    // it must not exist.
    EXPECT_THROW(_stage.Find(std::string(place) + "CelebrationDecorView"), StageException);
  }
}

}  // namespace
}  // namespace qs::sandbox
