/*
 * Declares the helper that brings a counter up to date through either the animation model or the
 * wallets model. It keeps no state between calls, only the two injected references.
 */
#pragma once

#include "base/container.h"
#include "client/features/rewards/uncollected/currency_collection_helper.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::rewards {

class CurrencyCollectionHelper final : public Object, public ICurrencyCollectionHelper {
 public:
  void SynchroniseCurrency(wallet::CurrencyType currency, Vector3 claimButtonPosition) override;

 private:
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::rewards
