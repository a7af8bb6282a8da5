/*
 * Plays through a fixed tour of the game and throws as soon as the screen contradicts what the
 * tour expects. Run awaits the steps in order, and from the first game on each step starts in the
 * lobby with the coin counter at rest. The steps act through the shared Guest, compare its counter
 * with the backend's count and report each stage with Pass. PlayRound supplies the games' numbers:
 * it derives bet and win from the movement of the counter alone, so the counter must be still when
 * a round begins.
 */
#include "sandbox/walk/walk.h"

#include <vector>

#include "base/format.h"
#include "engine/waits.h"
#include "sandbox/backend/games.h"
#include "sandbox/walk/guest.h"
#include "sandbox/walk/hand.h"

namespace qs::sandbox {
namespace {

// Both games are counted from one. Run subtracts one before it indexes AllGames(), so 14 picks
// index 13, and at() throws if the list is shorter.
constexpr int kNativeGame = 14;  // far from the start of the strip
constexpr int kScriptGame = 4;   // upright
constexpr int kMostRounds = 12;  // until a win
// PlayByItself needs more falls of the counter than this, so with 2 the third fall ends the wait.
constexpr int kRoundsByItself = 2;
constexpr double kSecondsToReact = 2;

// What a player does in the large screens around the lobby.
const struct {
  const char* Name;
  const char* Words;
  std::vector<const char*> Taps;  // from the lobby on
  // The last of these taps must lead to the lobby, because VisitScreens waits for it before it
  // starts the next visit.
  std::vector<const char*> WayBack;
} kVisits[] = {
    {"season",
     "The season lists its challenges",
     {"MissionsButton", "SeasonView_MissionHub/Challenges/Button"},
     {"SeasonView_MissionHub/Close"}},
    {"cards",
     "New cards reach their next level",
     {"CollectablesButton", "RevealAll", "CollectablesCardsRevealView/Claim",
      "CollectablesItemLevelUpgradeRewardsPopup/Claim"},
     {"CollectablesHome/Close"}},
    {"charms",
     "A charm is summoned",
     {"CharmsButton", "CharmsHub/Summon", "Summons/First"},
     {"FragmentsRevealView_Normal/Continue", "FragmentsRevealView_Normal/Hub", "CharmsHub/Close"}},
    {"star-map",
     "A constellation of the star map opens",
     {"StarscapesButton", "StarscapesSectorItem[0]", "ConstellationItem[0]"},
     {"StarscapesSectorView/_closeButton"}},
    {"tower",
     "A door of the tower opens",
     {"ExpandButton", "JackpotTowerButton", "JackpotTower_FreeEntryPopup/Panel/Claim", "Floor 1/Door1/Leaf"},
     {"Stage/Rewards/Exit", "JackpotTower_PopupStopPlaying/Panel/Claim"}},
    {"event",
     "The fawn of an event is fed",
     {"LiveOpsEventButton[1]/Body", "SnowyWelcome/Feeding/Panel/Continue", "SnowyWelcome/Growing/Panel/Ok",
      "Overlay/Feed"},
     {"Overlay/Close"}},
    {"inbox", "A message brings a gift", {"InboxButton", "Collect"}, {"CRMInboxView/Close"}},
};

std::string Coins(std::int64_t count) { return Format("{0:N0} coins", count); }

}  // namespace

Walk::Walk(Engine& engine, std::function<std::int64_t()> backendCoins, Tell tell)
    : _backendCoins(std::move(backendCoins)), _tell(std::move(tell)), _guest(Make<Guest>(engine)) {}

Task<> Walk::Run() {
  co_await SpinDailyWheel();
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
  co_await Pass("lobby", "The lobby is open, with " + Coins(_guest->Coins()));
  co_await PlayGame(AllGames().at(kNativeGame - 1), "native");
  co_await PlayGame(AllGames().at(kScriptGame - 1), "script");
  co_await BuyCoins();
  co_await OpenOrb();
  co_await VisitScreens();
}

Task<> Walk::SpinDailyWheel() {
  co_await _guest->WaitUntil([this] { return _guest->IsAtDailyWheel(); }, "the daily wheel opens");
  const std::int64_t before = _guest->Coins();
  co_await Pass("wheel", "A free spin of the daily wheel is waiting");
  co_await _guest->SpinDailyWheel();
  co_await Pass("wheel-prize", "The wheel lands");
  co_await _guest->ReturnToLobby();
  co_await _guest->WaitForCoins();
  // Only a rise is checked here. Run compares the exact count with the backend right after this
  // step.
  Expect(_guest->Coins() > before, "the wheel's coins arrive");
}

// Takes its arguments by value, so that the coroutine owns copies which stay valid whenever it is
// suspended.
Task<> Walk::PlayGame(Game game, std::string kind) {
  co_await _guest->FindTile(game);
  co_await Pass(kind + "-tile", "The strip scrolls to " + game.Name + ", a " + kind + " game");
  co_await _guest->ExpandTile(game);
  co_await Pass(kind + "-expanded-tile", "Its tile expands");
  co_await _guest->OpenExpandedGame();
  ExpectBackendsCoins();
  co_await Pass(kind + "-game", "The game opens");

  // Both bets are measured from the counter, so the comparison below shows that the raised bet was
  // really charged, not just displayed.
  const Round low = co_await PlayRound();
  co_await _guest->RaiseBet();
  const Round high = co_await PlayRound();
  Expect(high.Bet > low.Bet, Format("the bet rises from {0:N0} to {1:N0}", low.Bet, high.Bet));
  co_await Pass(kind + "-bet", Format("Spins cost {0:N0}, and {1:N0} after a change of the bet", low.Bet, high.Bet));
  co_await PlayUntilAWin();
  co_await Pass(kind + "-win", "A spin wins, and the coins are added");
  co_await PlayByItself();
  co_await Pass(kind + "-auto-spin", "The game spins by itself");

  co_await _guest->GoHome();
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
  co_await Pass(kind + "-back", "Back in the lobby, with " + Coins(_guest->Coins()));
}

// With 1,000 coins, a bet of 50 and a win of 120, the counter falls to 950 and ends at 1,070. Then
// left is 950, Bet is 1,000 - 950 = 50 and Win is 1,070 - 950 = 120.
Task<Walk::Round> Walk::PlayRound() {
  const std::int64_t before = _guest->Coins();
  co_await _guest->Spin();
  std::int64_t left = before;
  // True once two checks in a row read the same count below the starting one. Reads of 1,000, 980,
  // 950 and 950 succeed at the fourth. A round that costs nothing never satisfies it.
  const auto isBetTaken = [&] {
    const std::int64_t now = _guest->Coins();
    return now < before && std::exchange(left, now) == now;  // the counter has stopped
  };
  co_await _guest->WaitUntil(isBetTaken, "the bet is taken");
  // The win may still be counting up, so Win can be computed only after the counter has come to
  // rest again.
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
  const Round round{.Bet = before - left, .Win = _guest->Coins() - left};
  Expect(_guest->Bet() == round.Bet, Format("the game shows the bet of {0:N0}, not {1:N0}", round.Bet, _guest->Bet()));
  Expect(_guest->Win() == round.Win, Format("the game shows the win of {0:N0}, not {1:N0}", round.Win, _guest->Win()));
  co_return round;
}

// Any win counts, even one smaller than the bet: a bet of 50 that returns 20 ends the loop. Each
// round also passes through the checks of PlayRound.
Task<> Walk::PlayUntilAWin() {
  for (int i = 0; i < kMostRounds; ++i) {
    if ((co_await PlayRound()).Win > 0) co_return;
  }
  Expect(false, "a spin wins");
}

Task<> Walk::PlayByItself() {
  co_await _guest->StartAutoSpin();
  std::int64_t coins = _guest->Coins();
  int changes = 0;
  const auto hasPlayed = [&] {
    const std::int64_t now = _guest->Coins();
    // Adds one for each fall since the previous check, while wins and pauses add nothing. Reads of
    // 1,000, 950, 1,070, 1,020 and 970 contain three falls.
    changes += now < std::exchange(coins, now);
    return changes > kRoundsByItself;
  };
  co_await _guest->WaitUntil(hasPlayed, "the game spins by itself");
  // Has to come before the wait for the coins, or the next bet would set the counter moving again.
  co_await _guest->StopAutoSpin();
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
}

Task<> Walk::BuyCoins() {
  const std::int64_t before = _guest->Coins();
  co_await _guest->OpenShop();
  co_await Pass("shop", "The shop opens");
  co_await _guest->BuyCoins();
  co_await Pass("purchase", "A purchase is confirmed");
  co_await _guest->ReturnToLobby();
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
  // The comparison with the backend would also hold if neither side had added anything, so the
  // rise is checked separately.
  Expect(_guest->Coins() > before, "the bought coins arrive");
  co_await Pass("bought-coins", Coins(_guest->Coins() - before) + " arrive");
}

Task<> Walk::OpenOrb() {
  // Reads the label in the top bar, once before the orbs are opened and again after the return to
  // the lobby.
  const auto countOrbs = [this] { return _guest->ReadNumber("UncollectedOrbsTopBarView/_countText"); };
  const std::int64_t before = countOrbs();
  co_await _guest->OpenOrbs();
  co_await Pass("orbs", Format("{0} orbs are listed", before));
  co_await _guest->OpenOrb();
  co_await Pass("open-orb", "One is opened");
  co_await _guest->ReturnToLobby();
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
  Expect(countOrbs() == before - 1, "the opened orb is gone");
  co_await Pass("fewer-orbs", Format("Back in the lobby, with {0} orbs and {1}", countOrbs(), Coins(_guest->Coins())));
}

Task<> Walk::VisitScreens() {
  Hand& hand = _guest->GetHand();
  for (const auto& visit : kVisits) {
    for (const char* each : visit.Taps) co_await hand.Tap(each);
    // Gives the opened screen time to react to the last tap before it is reported.
    co_await Delay(TimeSpan::FromSeconds(kSecondsToReact));
    co_await Pass(visit.Name, visit.Words);
    for (const char* each : visit.WayBack) co_await hand.Tap(each);
    co_await _guest->WaitUntil([this] { return _guest->IsInLobby(); }, "the lobby opens");
  }
  co_await _guest->WaitForCoins();
  ExpectBackendsCoins();
  co_await Pass("end", "Back in the lobby, with " + Coins(_guest->Coins()));
}

// Waits for the end of the frame, so that a picture shows it whole.
Task<> Walk::Pass(std::string name, std::string words) {
  co_await EndOfFrame();
  _tell(name, words);
}

void Walk::Expect(bool isTrue, const std::string& what, Part::Place asked) const {
  if (!isTrue) throw StageException("It did not happen: " + what, asked);
}

// Hands on the place it was given, so that the exception carries the step that asked and not this
// method. The comparison is exact, so call it only while the counter is at rest.
void Walk::ExpectBackendsCoins(Part::Place asked) const {
  const std::int64_t backend = _backendCoins();
  Expect(_guest->Coins() == backend,
         Format("the top bar shows the backend's {0:N0} coins, but {1:N0}", backend, _guest->Coins()), asked);
}

}  // namespace qs::sandbox
