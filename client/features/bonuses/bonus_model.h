#pragma once

#include <memory>
#include <utility>

#include "client/core/network/data_router.h"
#include "client/features/bonuses/bonus_store_reader.h"
#include "client/features/bonuses/bonus_wrapper.h"

namespace qs::bonuses {

// The bonuses that the backend offers, by their kind: GetBonus<ISocialConnectBonus>().Value().
class IBonusModel {
 public:
  virtual ~IBonusModel() = default;

  template <class T>
  IBonusWrapper<T> GetBonus() {
    return IBonusWrapper<T>(WrapperOf(TypeKey::Of<T>(), IsBonusOfKind<T>));
  }

  // The listener is called for each bonus that is published as a T. The service publishes only the manual bonuses of
  // an update notification; to follow the store, use IBonusStoreReader::BonusDataUpdated.
  template <class T>
  void Subscribe(Callback<network::Routed<T>> listener) {
    DataRouter().Subscribe<T>(std::move(listener));
  }
  template <class T>
  void Unsubscribe(const Callback<network::Routed<T>>& listener) {
    DataRouter().Unsubscribe<T>(listener);
  }

 protected:
  // Returns the same wrapper to every caller that asks for the same kind.
  virtual std::shared_ptr<IClaimBonusWrapper> WrapperOf(TypeKey kind, BonusKindTest isOfKind) = 0;
  virtual network::IDataRouterService& DataRouter() = 0;
};

}  // namespace qs::bonuses
