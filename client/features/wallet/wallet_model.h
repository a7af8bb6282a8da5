#pragma once

#include <cstdint>
#include <memory>

#include "base/callback.h"
#include "base/collections/bindable_property.h"

namespace qs::wallet {

// The player's balance of one currency: the server balance, and the displayed balance that the counters show. The
// displayed balance never updates by itself, so that a reward can fly to its counter before it is counted.
class IWalletModel {
 public:
  virtual ~IWalletModel() = default;

  virtual collections::IBindableProperty<std::int64_t>& ServerBalance() = 0;
  virtual collections::IBindableProperty<std::int64_t>& DisplayBalance() = 0;

  // Sets the displayed balance to the server balance, without what is withheld.
  virtual void SynchronizeDisplayBalance() = 0;
  // The change lasts until the next synchronisation. These work even while the wallet is locked, and can go below zero.
  virtual void DecrementDisplayBalance(std::int64_t amount) = 0;
  virtual void IncrementDisplayBalance(std::int64_t amount) = 0;
  // Returns an action that increments the displayed balance later, for a reward that the server balance includes but
  // that still has to fly to its counter. Until the action has run or is gone, the reward is withheld.
  virtual Action DeferIncrement(std::int64_t amount) = 0;
  // The counter leaves out this part of the server balance while the returned object exists, because the player has yet
  // to be shown it, or until he spends more than the counter shows. Synchronise the wallet afterwards. What the counter
  // shows already stays.
  [[nodiscard]] virtual std::shared_ptr<void> Withhold(std::int64_t amount) = 0;

  // While this is false the wallet is locked: a synchronisation is deferred until it is true again.
  virtual bool CanSynchronizeDisplayBalance() const = 0;
  virtual void SetCanSynchronizeDisplayBalance(bool canSynchronize) = 0;
  // During a round, the game decides what the counter shows, because the server balance already includes the win. All
  // synchronisations are deferred until this is false again, also if the wallet is unlocked.
  virtual void SetIsInRound(bool isInRound) = 0;
  // Also increments the displayed balance by the win, unless a synchronisation since the round's start has included it.
  // In the crash game, the player can buy coins between his cash-out and the end of the round.
  virtual void EndRound(std::int64_t win) = 0;
  // Whether a synchronisation is deferred.
  virtual bool NeedsToSynchronizeDisplayBalance() const = 0;
};

class ICoinWalletModel : public virtual IWalletModel {};
class IGemWalletModel : public virtual IWalletModel {};
class IDiamondWalletModel : public virtual IWalletModel {};
class IZarnelWalletModel : public virtual IWalletModel {};
class INormalShardsWalletModel : public virtual IWalletModel {};
class ISpecialShardsWalletModel : public virtual IWalletModel {};

// The number of unopened orbs. Orbs that a push event announces wait in a queue until a screen has shown their arrival,
// or until the uncollected rewards are counted again.
class IUncollectedOrbWalletModel : public virtual IWalletModel {
 public:
  // Adds the oldest queued amount to the server balance.
  virtual void UpdateBalance() = 0;
  // Adds all queued amounts.
  virtual void SynchroniseQueuedBalance() = 0;
  // Unlocks the wallet and synchronises it.
  virtual void ForceSynchroniseDisplayBalance() = 0;
};

}  // namespace qs::wallet
