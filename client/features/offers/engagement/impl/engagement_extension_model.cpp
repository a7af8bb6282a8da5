/*
 * Decides when a player who cannot pay his bet is offered coins, and keeps the state of the
 * lobby's bonus button. Refused bets, UI state changes and changes of the displayed balance arrive
 * as events; they move the coin level and the location, and CoinSources picks the popup or the
 * button state. OpenShopSelected marks a visit to the shop, and whichever comes first, a balance
 * change or the return to the game, tells whether he bought.
 */
#include "client/features/offers/engagement/impl/engagement_extension_model.h"

#include <exception>

#include "client/core/app/feature_flags_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::offers {

void EngagementExtensionModel::Initialize() {
  _slotPlayer.BalanceInsufficient += {this, &EngagementExtensionModel::OfferCoins};
  _uiState.State().OnChange += {this, &EngagementExtensionModel::OnUIStateChanged};
  _coins.DisplayBalance().OnChange += {this, &EngagementExtensionModel::OnBalanceChanged};
  _sources.Changed += {this, &EngagementExtensionModel::UpdateLobbyButton};
}

void EngagementExtensionModel::Reset() {
  _sources.Reset();
  _lobbyButtonState.ResetValue();
  _coinLevel = CoinLevel::Unknown;
  _location = Location::Unknown;
  _hasAcceptedFreeCoins = false;
}

bool EngagementExtensionModel::IsFeatureEnabled() const { return _flags.IsFeatureEnabled("engagement_flow"); }

void EngagementExtensionModel::AdjustPlayerBetLevel() {
  const auto bets = _slotPlayer.BetConfiguration();
  // Without a bet configuration there is nothing to choose from, so the bet stays.
  if (bets) _slotPlayer.SetBet(bets->FindClosestBetLessOrEqual(_coins.DisplayBalance().Value()));
}

void EngagementExtensionModel::PurchaseCompleted() {
  if (_location != Location::Shop) return;
  _coinLevel = FindCoinLevel();
  // Moves on from Shop, so the return to the game offers nothing and a later balance change does
  // not count as a second purchase.
  _location = Location::AfterPurchase;
}

// Opens nothing over another popup: a game can report one refused bet twice, or when the player is already in the shop.
void EngagementExtensionModel::OfferCoins() {
  if (!IsFeatureEnabled()) return;
  // Found before the location check, so PlayerCanBet is current even if no popup opens.
  _coinLevel = FindCoinLevel();
  if (_uiState.Location() != app::UIState::Game) return;
  if (_coinLevel != CoinLevel::Nothing && _coinLevel != CoinLevel::LowerBet) return;
  _sources.OpenPopup(_coinLevel == CoinLevel::LowerBet);
}

void EngagementExtensionModel::OnUIStateChanged(std::shared_ptr<const app::StateProperties> state) {
  if (state->Location == app::UIState::Lobby) {
    _location = Location::Lobby;
    UpdateLobbyButton();
  } else if (state->Location == app::UIState::Game) {
    if (_location == Location::Shop) OfferCoins();  // he has bought nothing
    _location = Location::Game;
  }
}

void EngagementExtensionModel::OnBalanceChanged(std::int64_t balance) {
  if (_location == Location::Lobby) Spawn(FollowBalanceInLobby(balance));
  PurchaseCompleted();  // coins that come while the shop is open count as bought
}

Task<> EngagementExtensionModel::FollowBalanceInLobby(std::int64_t balance) {
  if (IsFeatureEnabled() && _hasAcceptedFreeCoins) {
    try {
      co_await _sources.CheckFreeCoins(balance);
    } catch (const OperationCancelledException&) {
      co_return;  // by a restart
    } catch (...) {
      const auto failure = std::current_exception();
      const errors::Error error(MessageOf(failure), "ERROR_GENERIC_TITLE");
      // Not rethrown, so the button is still updated below.
      _errors.ReportNewRelicHandledException(error.CloneWithException(failure), errors::ErrorSeverity::Silent);
    }
  }
  UpdateLobbyButton();
}

void EngagementExtensionModel::UpdateLobbyButton() {
  // Reads the balance anew, since it may have changed while the free coins were checked.
  if (IsFeatureEnabled()) _lobbyButtonState.Set(_sources.GetLobbyButtonState(_coins.DisplayBalance().Value()));
}

EngagementExtensionModel::CoinLevel EngagementExtensionModel::FindCoinLevel() const {
  const auto bets = _slotPlayer.BetConfiguration();
  if (!bets) return CoinLevel::Unknown;
  const std::int64_t balance = _coins.DisplayBalance().Value();
  // With a smallest bet of 100 and a chosen bet of 200, 99 coins give Nothing, 100 to 199 give
  // LowerBet, and 200 give CurrentBet.
  if (balance < bets->MinBet()) return CoinLevel::Nothing;
  return balance < bets->TotalBet() ? CoinLevel::LowerBet : CoinLevel::CurrentBet;
}

}  // namespace qs::offers
