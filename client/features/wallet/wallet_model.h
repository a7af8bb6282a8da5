#pragma once

#include <cstdint>

#include "base/collections/bindable_property.h"

namespace qs::wallet {

// The player's balance of one currency: what the backend says he has, and what the counters show. The second never
// follows the first by itself, so that a reward can fly to its counter before that counts it.
class IWalletModel {
 public:
  virtual ~IWalletModel() = default;

  virtual collections::IBindableProperty<std::int64_t>& ServerBalance() = 0;
  virtual collections::IBindableProperty<std::int64_t>& DisplayBalance() = 0;

  // Lets the counters show what the backend says.
  virtual void SynchronizeDisplayBalance() = 0;
  // Until the next synchronisation; also while it is held back, and below zero.
  virtual void DecrementDisplayBalance(std::int64_t amount) = 0;
  virtual void IncrementDisplayBalance(std::int64_t amount) = 0;

  // While it is held back, a synchronisation waits until it is allowed again.
  virtual bool CanSynchronizeDisplayBalance() const = 0;
  virtual void SetCanSynchronizeDisplayBalance(bool canSynchronize) = 0;
  // Whether one waits.
  virtual bool NeedsToSynchronizeDisplayBalance() const = 0;
};

class ICoinWalletModel : public virtual IWalletModel {};
class IGemWalletModel : public virtual IWalletModel {};
class IDiamondWalletModel : public virtual IWalletModel {};
class IZarnelWalletModel : public virtual IWalletModel {};
class INormalShardsWalletModel : public virtual IWalletModel {};
class ISpecialShardsWalletModel : public virtual IWalletModel {};
class IUncollectedOrbWalletModel : public virtual IWalletModel {};

}  // namespace qs::wallet
