/*
 * Repeats one tour through the client and switches the topic of the frame costs around the
 * stretches worth measuring. Run enters the lobby once; after that each step starts with
 * LeaveScreen, so it does not depend on where the step before it ended. Searching, waiting and
 * clearing popups mostly happen while no topic is set, as they would add to the cost of the
 * frames. The costs add up over all rounds and are told at the end, the memory in between.
 */
#include "sandbox/walk/rounds.h"

#include <algorithm>
#include <span>
#include <vector>

#include "base/format.h"
#include "engine/device/device.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/waits.h"
#include "sandbox/backend/games.h"
#include "sandbox/walk/frame_costs.h"
#include "sandbox/walk/guest.h"
#include "sandbox/walk/hand.h"

namespace qs::sandbox {
namespace {

constexpr long kRoundsBetweenReports = 10;
constexpr int kDrags = 4;
constexpr double kSecondsOfGlide = 1;
constexpr double kSecondsOfSpins = 6;

constexpr double kSecondsToOpen = 3;
constexpr double kSecondsToLook = 1;

}  // namespace

struct Rounds::Screen {
  // Completes the topics "Opening " and "Looking at ", so changing it also changes the lines of
  // the report.
  const char* Name;
  // Needs at least one entry. The last tap opens the screen and is measured, the ones before are
  // not: for the jackpot tower, ExpandButton goes unmeasured and JackpotTowerButton counts.
  std::vector<const char*> Taps;  // from the lobby
};

Rounds::Rounds(Engine& engine, FrameCosts& costs, Say say)
    : _costs(costs), _say(std::move(say)), _guest(Make<Guest>(engine)) {}

Task<> Rounds::Run(long count) {
  const Screen screens[] = {
      {"the star map", {"StarscapesButton"}},
      {"the cards", {"CollectablesButton"}},
      {"the season", {"MissionsButton"}},
      {"the charms", {"CharmsButton"}},
      {"the jackpot tower", {"ExpandButton", "JackpotTowerButton"}},
      {"the inbox", {"InboxButton"}},
      {"the whack-a-mole game", {"LiveOpsEventButton[0]/Body"}},
      {"the snowy adventure", {"LiveOpsEventButton[1]/Body"}},
  };
  co_await _guest->EnterLobby();
  for (long round = 1; round <= count; ++round) {
    co_await ScrollTheLobby();
    // The list of games has to contain a native game and one of this provider; the first of each
    // is played.
    co_await PlayGame(*std::ranges::find_if(AllGames(), &Game::IsNative), "Spinning in a native game");
    co_await PlayGame(*std::ranges::find(AllGames(), "pellacor", &Game::Provider), "Spinning in a script game");
    co_await BuyCoins();
    for (const Screen& each : screens) {
      bool isCovered = false;
      try {
        co_await Visit(each);
      } catch (const StageException&) {
        isCovered = true;  // a popup has opened late over the lobby
      }
      // Stands outside the handler because C++ does not allow co_await in a catch block. The
      // second visit begins with LeaveScreen, which clears the popup; if it fails too, the
      // exception ends the run.
      if (isCovered) co_await Visit(each);
    }
    if (round % kRoundsBetweenReports == 0) TellMemory(round);
  }
  for (const std::string& each : _costs.Report()) _say(each);
}

// Looks at nothing while frames are measured, since that would cost time too.
Task<> Rounds::ScrollTheLobby() {
  co_await _guest->LeaveScreen();
  const Vector2 screen = Platform::Get<IScreen>().Size();
  const Vector2 left = screen * Vector2{0.2f, 0.5f}, right = screen * Vector2{0.8f, 0.5f};
  _costs.Start("Scrolling the lobby");
  for (int i = 0; i < kDrags; ++i) {
    // The first two drags go forward and the last two back, so the strip ends up near where it
    // began.
    const bool isForward = i < kDrags / 2;
    co_await _guest->GetHand().DragAt(isForward ? right : left, isForward ? left : right);
    co_await Delay(TimeSpan::FromSeconds(kSecondsOfGlide));
  }
  _costs.Stop();
}

Task<> Rounds::PlayGame(Game game, std::string topic) {
  co_await _guest->LeaveScreen();  // what the last round has earned may be shown
  co_await _guest->OpenGame(game);
  co_await _guest->StartAutoSpin();
  // Set after the spins have started and cleared before the hand looks for the button again, so
  // the 6 seconds between are all that is measured.
  _costs.Start(topic);
  co_await Delay(TimeSpan::FromSeconds(kSecondsOfSpins));
  _costs.Stop();
  co_await StopAutoSpin();
  co_await _guest->WaitForCoins();
  co_await _guest->GoHome();
}

// A popup can open between two spins, also while the hand waits for the button.
Task<> Rounds::StopAutoSpin() {
  for (bool isStopped = false; !isStopped;) {
    while (const char* way = _guest->FindWayOn()) {
      co_await _guest->GetHand().Tap(way);
      co_await Delay(TimeSpan::FromSeconds(kSecondsToLook));
    }
    // The tap can fail because a popup covers the button. If there is a way on, the loop clears it
    // and tries again; otherwise the reason is another one and the exception goes on to the
    // caller.
    try {
      co_await _guest->StopAutoSpin();
      isStopped = true;
    } catch (const StageException&) {
      if (!_guest->FindWayOn()) throw;
    }
  }
}

// Finds the last button before the measured frames begin.
Task<> Rounds::Visit(const Screen& screen) {
  co_await _guest->LeaveScreen();
  Hand& hand = _guest->GetHand();
  for (const char* each : std::span(screen.Taps).first(screen.Taps.size() - 1)) co_await hand.Tap(each);
  const Vector2 button = co_await hand.Find(screen.Taps.back());
  // From here on the known point is tapped without a search of the scene. The next Start switches
  // the topic directly, so no Stop is needed between opening and looking.
  _costs.Start(std::string("Opening ") + screen.Name);
  co_await hand.TapAt(button);
  co_await Delay(TimeSpan::FromSeconds(kSecondsToOpen));

  const Vector2 size = Platform::Get<IScreen>().Size();
  _costs.Start(std::string("Looking at ") + screen.Name);
  co_await hand.DragAt(size * Vector2{0.7f, 0.6f}, size * Vector2{0.3f, 0.4f});
  co_await Delay(TimeSpan::FromSeconds(kSecondsToLook));
  _costs.Stop();
  co_await _guest->LeaveScreen();
}

Task<> Rounds::BuyCoins() {
  co_await _guest->LeaveScreen();
  co_await _guest->OpenShop();
  co_await _guest->BuyCoins();
  // The purchase leaves its popup open, and the coins are collected on the way back. Waiting for
  // the counter makes sense only after that.
  co_await _guest->ReturnToLobby();
  co_await _guest->WaitForCoins();
}

void Rounds::TellMemory(long round) const {
  const MemoryUse memory = Platform::Get<IDevice>().Memory();
  _say(Format("After round {0}: {1:N0} KiB in use", round, memory.Allocated / 1024));
}

}  // namespace qs::sandbox
