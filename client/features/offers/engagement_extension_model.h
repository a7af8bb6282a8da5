#pragma once

#include "base/collections/bindable_property.h"
#include "client/core/app/base_feature_model.h"

namespace qs::offers {

// The free-coins button of the lobby. Coins that wait elsewhere disable it.
enum class EngagementExtenstionBonusButtonStates { Hidden, Disabled, Enabled };

// While it is enabled, it decides what a player who runs out of coins is shown.
class IEngagementExtensionModel : public app::IBaseFeatureModel {
 public:
  // Call when the player accepts the free coins. He collects them in the lobby.
  virtual void SetIsOutOfCoinsBonusCollectable() = 0;
  virtual void OutOfCoinsBonusCollected() = 0;
  virtual collections::IBindableProperty<EngagementExtenstionBonusButtonStates>& LobbyButtonState() = 0;
  // Whether he could pay his bet when his coins were last compared with it. Always false while the feature is disabled.
  virtual bool PlayerCanBet() const = 0;
  virtual bool PlayerCanCollectBothFreeCoins() const = 0;
  // Call before a popup opens the shop. If the player buys nothing there, he is asked again in the game.
  virtual void OpenShopSelected() = 0;
  // Sets the highest bet that the player can pay.
  virtual void AdjustPlayerBetLevel() = 0;
  virtual void PurchaseCompleted() = 0;
};

}  // namespace qs::offers
