#pragma once

#include <memory>
#include <utility>

#include "client/core/network/data_router.h"
#include "client/features/bonuses/bonus_wrapper.h"

namespace qs::bonuses {

// The bonuses that the backend offers, by their kind: GetBonus<ISocialConnectBonus>().Value().
class IBonusModel {
 public:
  virtual ~IBonusModel() = default;

  template <class T>
  IBonusWrapper<T> GetBonus() {
    const IsOfKind isOfKind = [](api::bonuses::IBonus& bonus) { return dynamic_cast<T*>(&bonus) != nullptr; };
    return IBonusWrapper<T>(WrapperOf(TypeKey::Of<T>(), isOfKind));
  }

  // To each bonus of the kind that arrives.
  template <class T>
  void Subscribe(Callback<network::Routed<T>> listener) {
    DataRouter().Subscribe<T>(std::move(listener));
  }
  template <class T>
  void Unsubscribe(const Callback<network::Routed<T>>& listener) {
    DataRouter().Unsubscribe<T>(listener);
  }

 protected:
  using IsOfKind = bool (*)(api::bonuses::IBonus&);

  // The same one for all who ask for a kind.
  virtual std::shared_ptr<IClaimBonusWrapper> WrapperOf(TypeKey kind, IsOfKind isOfKind) = 0;
  virtual network::IDataRouterService& DataRouter() = 0;
};

}  // namespace qs::bonuses
