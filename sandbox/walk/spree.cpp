/*
 * Buys in the lobby and in a game, spins between the purchases, and tells each stage as it begins.
 * Run first lets Resume deal with whatever is open at the start, including an offer that appears
 * by itself. Buy leaves the popup of the purchase open, so the ReturnToLobby or ReturnToGame after
 * it does the collecting. The counters are read at the very end, once the coins have had time to
 * arrive.
 */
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
constexpr double kSecondsToPay = 1;

// BuyFromOffer relies on the first entry being the popup with the picture.
constexpr const char* kOffers[] = {"Popup_MultiTargetCrm/_closeButton", "Popup_CatalogCrm/_closeButton",
                                   "VariableCatalogCrm/_closeButton"};
constexpr const char* kOfferPicture = "Popup_MultiTargetCrm/_imageButton";  // leads to a screen that sells something
constexpr const char* kForSale[] = {
    "Popup_CatalogCrm/CrmOption[0]",
    "VariableCatalogCrm/Second/Buy",
    "CoinsPiggyBankItem/Buy",
    "Stage/Buy/Pay",  // a golden case
    "ZW_ShopPopup/Content/Offer/Buy",
    "DealBoosterMainView/_purchaseButton",
    "Card1/Purchase",  // of the rolling offer; it can also be free, and near the end the first cards are claimed
    "Card2/Purchase",
    "Card3/Purchase",
};

}  // namespace

Spree::Spree(Engine& engine, Tell tell) : _tell(std::move(tell)), _guest(Make<Guest>(engine)) {}

Task<> Spree::Run(long rounds) {
  co_await Resume();
  // With 0 rounds, what was open at the start is still dealt with and the counters are told.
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
  const auto isOffered = [this] { return _guest->FindFirst(kOffers) != nullptr; };
  // Without this condition EnterLobby would take the offer for a popup in the way and could close
  // it by its close button. The second call below has none, because the offer is done with by
  // then.
  co_await _guest->EnterLobby(isOffered);
  if (!isOffered()) co_return;
  co_await BuyFromOffer();
  co_await _guest->EnterLobby();
}

const char* Spree::FindForSale() const { return _guest->FindFirst(kForSale); }

Task<> Spree::BuyFromOffer() {
  Hand& hand = _guest->GetHand();
  if (hand.CanTap(kOffers[0])) co_await hand.Tap(kOfferPicture);
  // What the player has bought there before comes first, and may lead back to the lobby.
  for (bool hasFoundPrize = false; !FindForSale();) {
    // The lobby ends the wait only after a prize has been taken. Before that it can merely be what
    // shows until the offer's screen has opened.
    const auto isGoingOn = [&] {
      return FindForSale() || _guest->FindPrize() || (hasFoundPrize && _guest->IsInLobby());
    };
    co_await _guest->WaitUntil(isGoingOn, "the offer sells something");
    if (FindForSale()) break;
    const char* prize = _guest->FindPrize();
    // Neither something for sale nor a prize is left, so the earlier purchase has led back to the
    // lobby and nothing is bought.
    if (!prize) co_return;
    co_await hand.Tap(prize);
    hasFoundPrize = true;
  }
  _tell("Buying from an offer");
  co_await hand.Tap(FindForSale());
  // The screen of the offer may have a way out of its own, which would pass for the end of the
  // purchase if it were looked for right after the tap.
  co_await Delay(TimeSpan::FromSeconds(kSecondsToPay));
  co_await _guest->WaitUntil([this] { return _guest->FindWayOn() || _guest->IsInLobby(); }, "the purchase ends");
  _tell("Collecting from an offer");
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
