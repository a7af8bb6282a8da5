/*
 * Holds the player's progress through the engagement flow: what his coins pay, where he was last,
 * and whether free coins that he accepted are still to be collected. Callers report steps such as
 * opening the shop through the public methods, while the private handlers follow the game, the UI
 * and the wallet.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/offers/engagement/impl/coin_sources.h"
#include "client/features/offers/engagement_extension_model.h"

namespace qs::app {
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::offers {

class EngagementExtensionModel final : public Model, public IEngagementExtensionModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool IsFeatureEnabled() const override;
  // From now until collection or a reset, balance changes in the lobby make the sources check the
  // free coins again.
  void SetIsOutOfCoinsBonusCollectable() override { _hasAcceptedFreeCoins = true; }
  void OutOfCoinsBonusCollected() override { _hasAcceptedFreeCoins = false; }
  collections::IBindableProperty<EngagementExtenstionBonusButtonStates>& LobbyButtonState() override {
    return _lobbyButtonState;
  }
  // Answers from the level that OfferCoins or PurchaseCompleted found last, not from the present
  // balance; Unknown gives false.
  bool PlayerCanBet() const override { return _coinLevel == CoinLevel::CurrentBet; }
  bool PlayerCanCollectBothFreeCoins() const override { return _sources.HasBonusAndMilestoneCoins(); }
  void OpenShopSelected() override { _location = Location::Shop; }
  void AdjustPlayerBetLevel() override;
  void PurchaseCompleted() override;

 private:
  // What the player's coins pay in the open game.
  enum class CoinLevel { Unknown, Nothing, LowerBet, CurrentBet };
  // Shop stays through UI states other than the lobby and the game. AfterPurchase keeps the return
  // to the game from offering coins.
  enum class Location { Unknown, Lobby, Game, Shop, AfterPurchase };

  void OfferCoins();
  void OnUIStateChanged(std::shared_ptr<const app::StateProperties> state);
  void OnBalanceChanged(std::int64_t balance);
  Task<> FollowBalanceInLobby(std::int64_t balance);
  void UpdateLobbyButton();
  CoinLevel FindCoinLevel() const;

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  CoinSources& _sources = Inject<CoinSources>();

  collections::ResettableMutableBindableProperty<EngagementExtenstionBonusButtonStates> _lobbyButtonState;
  CoinLevel _coinLevel = CoinLevel::Unknown;
  Location _location = Location::Unknown;
  bool _hasAcceptedFreeCoins = false;  // and not collected them yet
};

}  // namespace qs::offers
