#pragma once

#include <cstdint>

#include "base/event.h"

namespace qs::wallet {

// Passes the server balance of one currency to its wallet.
class IWalletService {
 public:
  virtual ~IWalletService() = default;

  Event<std::int64_t> BalanceReceivedCallback;
  Event<std::int64_t> BalanceAddedCallback;
};

class ICoinWalletService : public virtual IWalletService {};
class IGemWalletService : public virtual IWalletService {};
class IDiamondWalletService : public virtual IWalletService {};
class IZarnelWalletService : public virtual IWalletService {};
class INormalShardsWalletService : public virtual IWalletService {};
class ISpecialShardsWalletService : public virtual IWalletService {};

}  // namespace qs::wallet
