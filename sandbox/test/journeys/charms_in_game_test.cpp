/*
 * Plays games with a charm in the socket and compares the client's counters with the backend's
 * balances while the charm charges, boosts and leaves. A test makes a charm active, through the
 * quick panel or directly, and ChargeCharm spins until the popup announces the full charge. The
 * boost then pays on top of the game, missions, jackpots or orbs. Many checks wait some seconds
 * first, because the backend books a reward before the counter has shown it.
 */
#include <algorithm>

#include "api/shared/records.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/trade/charm_boost_rewards_service.h"
#include "client/features/charms/trade/charms_boost_rewards_multiplier_model.h"
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/widgets/segment_progress_bar.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/charms.h"
#include "sandbox/backend/crash_game.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/charms_journey.h"

namespace qs::sandbox {
namespace {

using charms::CharmStatusType;
using views::ViewDefinitions;

class CharmsInGameJourney : public CharmsJourney {
 protected:
  void OpenGame(int gameId) {
    OpenGameByTaps(gameId);
    _stage.WaitForView(*ViewDefinitions::Game);
  }
  // The player chooses it in the quick panel.
  void Activate(const std::string& name) {
    Tap("CharmsInGameWidget/Empty");
    // The icons are tapped one after the other until the details show the name. The details are
    // opened once, at the first icon, and later taps just change what they show.
    for (int i = 0; !_stage.Shows(name); ++i) {
      Tap("QuickPanel/CharmsIcon[" + std::to_string(i) + "]");
      if (i == 0) Tap("QuickPanel/Details");
      _stage.Wait(0.5f);
    }
    Tap("QuickPanel/Activate");
    // The socket is filled after an answer from the backend, so the name can't be checked right
    // after the tap.
    _stage.WaitUntil([this] { return ClientCharms().ActiveCharm() != nullptr; });
    ASSERT_EQ(ClientCharms().ActiveCharm()->Name(), name);
  }
  void SpinUntil(const std::function<bool()>& isDone) {
    Player().SetIsAutoPlaying(true);
    _stage.WaitUntil(isDone, 120);
    // Switching auto spin off doesn't stop the round under way, so its end is awaited too.
    // Otherwise its win could arrive in the middle of the caller's checks.
    Player().SetIsAutoPlaying(false);
    _stage.WaitUntil([this] { return !Player().IsPlaying(); }, 30);
  }
  void ChargeCharm() {
    // The condition is the popup and not a number of rounds, since the charge needed differs
    // between charms.
    SpinUntil([this] { return _stage.IsOpen(*ViewDefinitions::CharmChargingCompletePopup); });
    Tap("CharmChargingCompletePopup/Ok");
  }
  bool HasItem(const std::string& name) {
    return std::ranges::any_of(_stage.Get<rewards::IAllocatedItemsModel>().AllocatedItems(),
                               [&](const auto& each) { return each->GetInternalName() == name; });
  }
  slots::IUnifiedPlayer& Player() { return _stage.Get<slots::IUnifiedPlayer>(); }
  wallet::ICoinWalletModel& Coins() { return _stage.Get<wallet::ICoinWalletModel>(); }
  CharmStatusType Status() { return _stage.Get<charms::CharmSocketModel>().CharmStatus(); }
};

// After each round, the counter equals the backend's balance, though the boost has paid more than the game.
TEST_F(CharmsInGameJourney, ChargesACharmWhoseBoostThenPays) {
  // A mission's reward reaches the counter later.
  for (const Json& each : GetBackend().File("answers/missions.json")["missions"].Items()) {
    // All missions are removed before the start, so that the rounds can't complete one.
    GetFeature<Missions>().Remove(each["instance_id"].As<std::string>());
  }
  StartToLobby();
  int rounds = 0;
  Player().SpinEnded += [&](slots::SpinEndedPayload) { ++rounds; };
  for (const int gameId : {1, 2}) {
    SCOPED_TRACE(gameId);
    OpenGame(gameId);
    // In the second game the socket may still hold the charm from the first, and then nothing has
    // to be chosen.
    if (!ClientCharms().ActiveCharm()) Activate("Lantern Fox");
    ChargeCharm();

    Player().SetIsAutoPlaying(true);
    // After 10 rounds this goes on until 16. The copy in before stays fixed while rounds grows, so
    // each pass waits for at least one more round.
    for (const int last = rounds + 6; rounds < last;) {
      _stage.WaitUntil([&, before = rounds] { return rounds > before; }, 30);
      // Before the next round begins. The backend pays for a native round when the game has shown it.
      _stage.WaitUntil([this] { return Coins().DisplayBalance().Value() == GetPlayer().Balance("coins"); }, 0.4f);
    }
    Player().SetIsAutoPlaying(false);
    _stage.WaitUntil([this] { return !Player().IsPlaying(); }, 30);
    // If the boost had run out on the way, the rounds above would not have tested its payments.
    EXPECT_EQ(Status(), CharmStatusType::InBoostActive);
    _stage.Wait(3);  // the counter runs
    ExpectBackendsBalance();

    // The boost ends on the backend alone. The client learns of it by the refresh below, and the
    // next game can charge the charm anew.
    GetFeature<Charms>().FinishBoost();
    TapHomeInGame();
    _stage.WaitForLobby();
    Await(ClientCharms().Refresh());
  }
}

// The multiplier of mission rewards runs when the 20th round completes a mission.
TEST_F(CharmsInGameJourney, CountsWhatBoostsAddToJackpotsAndMissions) {
  constexpr int kCrownMagpie = 4, kCloverBadger = 7, kJackpot = 1;
  // The player is given this charm before the start, so that the client finds it in the first
  // answer.
  GetFeature<Charms>().Give("crown_magpie", 1);
  StartToLobby();
  int rounds = 0, jackpotShares = 0, missionExtras = 0;
  Player().SpinEnded += [&](slots::SpinEndedPayload) { ++rounds; };
  // The flag is added as 0 or 1, so shares of ordinary wins don't count.
  _stage.Get<charms::CharmBoostRewardsService>().CharmBoostRewardsReceived +=
      [&](const charms::CharmBoostRewardList& rewards) { jackpotShares += rewards.at(0).IsJackpotReward; };
  _stage.Get<charms::CharmsBoostRewardsMultiplierModel>().BoostRewardsReceived +=
      [&](const charms::CharmBoostRewardList&) { ++missionExtras; };
  Await(ClientCharms().SetActiveCharm(kCrownMagpie));
  OpenGame(2);
  ChargeCharm();
  // The feature has to be set before the spin that is to bring the jackpot.
  Player().TriggerFeature(kJackpot);
  Player().Spin();
  _stage.WaitUntil([&, before = rounds] { return rounds > before; });
  _stage.Wait(3);
  EXPECT_EQ(jackpotShares, 1);
  EXPECT_EQ(WrongBalances(), "");

  Await(ClientCharms().SetActiveCharm(kCloverBadger));
  ChargeCharm();
  // The rounds are counted from the start of the test, including those that charged both charms,
  // just as the mission counts them.
  SpinUntil([&] { return rounds >= 20; });
  _stage.Wait(6);
  EXPECT_EQ(missionExtras, 1);
  EXPECT_EQ(WrongBalances(), "");
}

// The charm's share floats up at once, and the mission's coins fly after "Done!".
TEST_F(CharmsInGameJourney, CountsAMissionsCoinsWhenTheyLandAlsoIfItAddsToThem) {
  constexpr int kCloverBadger = 7;
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(kCloverBadger));
  OpenGame(1);
  ChargeCharm();
  // The counter must have come to rest, because its value is compared with the backend's balance
  // below.
  _stage.Wait(5);
  const std::int64_t before = Coins().DisplayBalance().Value();
  // The mission is completed on the backend without a round, so no win mixes with its reward.
  GetFeature<Missions>().Advance({{"total_spins", 20}}, 1, 5'000);
  _stage.Wait(1);
  EXPECT_EQ(GetPlayer().Balance("coins"), before + 75'000);
  // The reward is 50,000 and the charm adds half of it. The backend has booked 75,000 at once, but
  // the counter shows just the 25,000 of the charm so far.
  EXPECT_EQ(Coins().DisplayBalance().Value(), before + 25'000);
  WaitForWords("Done! You win");
  _stage.Wait(3);
  // Now the 50,000 of the mission have landed as well: 25,000 + 50,000 = 75,000.
  EXPECT_EQ(Coins().DisplayBalance().Value(), before + 75'000);
}

// Auto spin goes on below the popup.
TEST_F(CharmsInGameJourney, CountsWhatItAddsToAMissionOnceItsPopupHasClosed) {
  constexpr int kCloverBadger = 7;
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(kCloverBadger));
  OpenGame(1);
  // ChargeCharm would close the popup, and this test needs it open.
  SpinUntil([this] { return _stage.IsOpen(*ViewDefinitions::CharmChargingCompletePopup); });
  const std::int64_t before = GetPlayer().Balance("coins");
  GetFeature<Missions>().Advance({{"total_spins", 20}}, 1, 5'000);
  _stage.Wait(1);
  EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::CharmChargingCompletePopup));
  EXPECT_EQ(GetPlayer().Balance("coins"), before + 75'000);
  // Neither the mission's coins nor the charm's share may show while the popup is open, though the
  // backend has booked both.
  EXPECT_EQ(Coins().DisplayBalance().Value(), before);
  Tap("CharmChargingCompletePopup/Ok");
  _stage.Wait(5);
  EXPECT_EQ(Coins().DisplayBalance().Value(), before + 75'000);
}

TEST_F(CharmsInGameJourney, PromisesItsShareOfAMissionOnlyWhileTheBoostRuns) {
  constexpr int kCloverBadger = 7;
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(kCloverBadger));
  OpenGame(1);
  ChargeCharm();
  TapHomeInGame();
  _stage.WaitForLobby();
  ExpandTile(3);
  // The tile promises 150,000 and half of it on top.
  WaitForWords("225,000");
  WaitForWords("150,000");
}

TEST_F(CharmsInGameJourney, BringsTwiceAsManyOrbs) {
  constexpr int kCometHare = 5;
  // Orbs left from before would spoil the counts below, which are absolute numbers.
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  const auto& shownOrbs = _stage.Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance();
  int rounds = 0;
  Player().SpinEnded += [&](slots::SpinEndedPayload) { ++rounds; };
  Await(ClientCharms().SetActiveCharm(kCometHare));
  OpenGame(2);
  ChargeCharm();
  // The first round is remembered by value, so charging may have taken any number of rounds before
  // these six.
  SpinUntil([&, first = rounds] { return rounds >= first + 6; });
  _stage.Wait(10);
  const auto orbsFrom = [this](const char* source) {
    const JsonArray rewards = GetFeature<Rewards>().Uncollected();
    // The last argument picks the source of each reward, and that is what gets compared.
    return std::ranges::count(rewards, Json(source), [](const Json& each) { return each["source"]; });
  };
  EXPECT_EQ(orbsFrom("spin_to_win"), 2) << "the last round of the charge has won the first";
  EXPECT_EQ(orbsFrom("charms_spin_boost"), 2);
  // Two orbs of the game and two of the boost make four on the counter.
  EXPECT_EQ(shownOrbs.Value(), 4);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(CharmsInGameJourney, ShowsItsChargeAsSoonAsAGameOpens) {
  const auto shown = [this] {
    const auto& segments =
        _stage.Find("CharmsInGameWidget/Charge").Get<widgets::SegmentProgressBar>()->ProgressBarSegments;
    // A segment counts as charged if its image is live, so this is the charge as the player sees
    // it.
    return std::ranges::count_if(segments, [](const auto& each) { return each->SegmentImage->IsLive(); });
  };
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(1));
  OpenGame(1);
  EXPECT_EQ(shown(), 0);
  // More than a fifth is enough to light a segment, which the check for more than 0 needs.
  SpinUntil([this] { return _stage.Get<charms::CharmSocketModel>().ChargeProgress() > 0.2f; });
  _stage.Wait(3);
  const auto before = shown();
  EXPECT_GT(before, 0);
  TapHomeInGame();
  _stage.WaitForLobby();
  OpenGame(1);
  // No round is played after the return, so the charge has to come from what the client already
  // knows.
  _stage.WaitUntil([&] { return shown() == before; }, 5);
}

// The backend reports the full charge when the player is back in the lobby. His other free spin doesn't go with the
// charm.
TEST_F(CharmsInGameJourney, BringsAFreeSpinThatLeavesWithTheCharm) {
  constexpr int kLanternFox = 1, kPaperFrog = 6, kItsGame = 38, kRounds = 4;
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(kPaperFrog));
  // The rounds are counted on the backend while the client stays in the lobby, and the four of
  // them fill the charge.
  for (int i = 0; i < kRounds; ++i) GetFeature<Charms>().CountRound(kItsGame, 1'000, 0);
  _stage.WaitUntil([this] { return HasItem("charm_free_spin"); });

  // This brings a second free spin, which has nothing to do with the charm.
  AnnounceFile("pushes/free_spin_won.json");
  Await(ClientCharms().SetActiveCharm(kLanternFox));
  EXPECT_FALSE(HasItem("charm_free_spin"));
  EXPECT_TRUE(HasItem("big_win_free_spin"));
  GetFeature<AllocatedItems>().Remove("4");
  _stage.WaitUntil([this] { return !HasItem("big_win_free_spin"); });  // the client asks once more what is left
  // The new list from the backend must not bring back the spin that left with the charm.
  EXPECT_FALSE(HasItem("charm_free_spin"));
}

// The first round is free, and worth less.
TEST_F(CharmsInGameJourney, KeepsTheBetThatChargesItInTheCrashGame) {
  constexpr int kTeapotTortoise = 2;
  GetFeature<Bonuses>().StartWait("periodic_bonus", 0);
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(kTeapotTortoise));
  Tap("ExpandButton");
  Tap("CrashGameButton");
  _stage.WaitForView(*ViewDefinitions::Game);
  // Fixed low multipliers make the next three rounds short and their ends predictable.
  _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds({1.2f, 1.2f, 1.2f});
  _stage.Wait(2);
  EXPECT_EQ(_stage.TextOf("Footer/Bet/Value"), "5,000");
  Tap("FreeGame");
  for (int i = 0; i < 2; ++i) {
    WaitForWords("Crashed at");
    WaitForWords("Next flight in");
    // After the free round the bet goes up to what charges the charm, and it must still be there
    // after a second round in which the player doesn't bet.
    EXPECT_EQ(_stage.TextOf("Footer/Bet/Value"), "25,000");
    EXPECT_TRUE(CanTap("CharmsInGameWidget/Charm"));
  }
  Tap("PlaceBet");
  WaitForWords("Crashed at");
  const auto& bets = GetFeature<CrashRounds>().Bets();
  // Three rounds went by, but the middle one had no bet: the free one was worth 5,000 and the
  // placed one 25,000.
  ASSERT_EQ(bets.size(), 2u);
  EXPECT_EQ(bets[0].Wager, 5'000);
  EXPECT_EQ(bets[1].Wager, 25'000);
}

// Its pack is paid at once. The charm then leaves the socket, because that was its last use.
TEST_F(CharmsInGameJourney, OpensThePackOfACharmThatIsUsedUp) {
  StartToLobby();
  OpenGame(1);
  Activate("Parcel Crab");
  ChargeCharm();
  // The charm leaves without a tap, so its absence shows that the backend has used it up.
  _stage.WaitUntil([this] { return ClientCharms().ActiveCharm() == nullptr; });
  _stage.Wait(5);
  ExpectBackendsBalance();
  EXPECT_TRUE(CanTap("CharmsInGameWidget/Empty"));
}

TEST_F(CharmsInGameJourney, OpensItsQuickPanelHoweverQuickTheTap) {
  StartToLobby();
  OpenGame(7);
  // The place is looked up before the tap, so that press and release can follow each other within
  // one frame.
  TapWithinAFrame(FindPlace("CharmsInGameWidget/Empty"));
  _stage.Wait(1);
  EXPECT_TRUE(CanTap("QuickPanel/Hub"));
}

TEST_F(CharmsInGameJourney, LeadsFromTheQuickPanelToTheHubAndBack) {
  StartToLobby();
  OpenGame(1);
  Tap("CharmsInGameWidget/Empty");
  Tap("QuickPanel/Hub");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  Tap("CharmsHub/Close");
  // Closing the hub must lead back into the game it was opened from, and not to the lobby.
  _stage.WaitUntil([this] { return CanTap("SpinButton"); });
}

}  // namespace
}  // namespace qs::sandbox
