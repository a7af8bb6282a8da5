#include "sandbox/walk/spree.h"

#include <utility>

#include "base/format.h"
#include "engine/waits.h"
#include "sandbox/backend/games.h"
#include "sandbox/walk/guest.h"
#include "sandbox/walk/hand.h"

namespace qs::sandbox {
namespace {

constexpr const char* kPrice = "$7.99";  // for coins and gems
constexpr double kSecondsToFirstPopup = 1.5;

}  // namespace

Spree::Spree(Engine& engine, Tell tell) : _tell(std::move(tell)), _guest(Make<Guest>(engine)) {}

Task<> Spree::Run(long rounds) {
  co_await Resume();
  for (; rounds > 0; --rounds) {
    co_await Buy("the lobby");
    co_await _guest->ReturnToLobby();
    co_await _guest->OpenGame(AllGames().front());
    co_await Spin();
    co_await Buy("a game");
    co_await _guest->ReturnToGame();
    co_await Spin();
    co_await _guest->GoHome();
  }
  co_await _guest->WaitForCoins();
  _tell(Format("The counters show {0} coins and {1} gems", _guest->Coins(),
               _guest->ReadNumber("TopBarView/StellarPointBalanceText")));
}

Task<> Spree::Resume() {
  co_await Delay(TimeSpan::FromSeconds(kSecondsToFirstPopup));
  if (_guest->GetHand().CanTap("PaymentResumptionRequired/_closeButton")) _tell("Resuming");
  co_await _guest->EnterLobby();
}

Task<> Spree::Buy(std::string place) {
  co_await _guest->OpenShop();
  _tell("Buying in " + place);
  co_await _guest->BuyCoins(kPrice);
  _tell("Collecting");
}

Task<> Spree::Spin() {
  co_await _guest->Spin();
  _tell("Spinning");
  co_await _guest->WaitForCoins();  // the way back is closed during a round
}

}  // namespace qs::sandbox
