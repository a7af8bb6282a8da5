#pragma once

#include <cstdint>

#include "base/collections/bindable_property.h"

namespace qs::wallet {

// The player's balance of one currency: what the backend says he has, and what the counters show.
class IWalletModel {
 public:
  virtual ~IWalletModel() = default;

  virtual collections::IBindableProperty<std::int64_t>& ServerBalance() = 0;
  virtual collections::IBindableProperty<std::int64_t>& DisplayBalance() = 0;

  // Lets the counters show what the backend says.
  virtual void SynchronizeDisplayBalance() = 0;
  // While it is held back, a synchronisation waits until it is allowed again.
  virtual void SetCanSynchronizeDisplayBalance(bool canSynchronize) = 0;
};

class ICoinWalletModel : public virtual IWalletModel {};
class IGemWalletModel : public virtual IWalletModel {};
class IDiamondWalletModel : public virtual IWalletModel {};
class IZarnelWalletModel : public virtual IWalletModel {};
class IUncollectedOrbWalletModel : public virtual IWalletModel {};

}  // namespace qs::wallet
