#pragma once

#include "client/features/rewards/uncollected/button_position.h"
#include "client/features/wallet/currency_type.h"

namespace qs::rewards {

// Brings one counter up to date, for a currency that the backend has already paid.
class ICurrencyCollectionHelper {
 public:
  virtual ~ICurrencyCollectionHelper() = default;

  // Orbs need a position, because IWalletsModel does not have their wallet.
  virtual void SynchroniseCurrency(wallet::CurrencyType currency,
                                   Vector3 claimButtonPosition = ButtonPositionUnavailable) = 0;
};

}  // namespace qs::rewards
