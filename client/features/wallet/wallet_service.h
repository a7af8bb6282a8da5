#pragma once

#include <cstdint>

#include "api/shared/forward.h"
#include "base/event.h"
#include "base/seq.h"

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

class IUncollectedOrbWalletService : public virtual IWalletService {
 public:
  // The sources whose uncollected reward packs count as orbs. Each iteration reads the feature flags again.
  virtual Seq<api::shared::RewardSourceType> RewardSources() const = 0;
};

}  // namespace qs::wallet
