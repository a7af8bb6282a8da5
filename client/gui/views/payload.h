#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "base/exception.h"
#include "base/object.h"

namespace qs::views {

// A presenter that receives the payload with which its view was opened. The payload arrives before Initialize.
template <class T>
class IPayloadReceiver {
 public:
  virtual ~IPayloadReceiver() = default;
  virtual void SetPayload(T payload) = 0;
};

// One that keeps the payload as it is.
template <class T>
class PayloadKeeper : public IPayloadReceiver<T> {
 public:
  void SetPayload(T payload) final { _payload = std::move(payload); }

 protected:
  T _payload;
};

// The name that legacy presenters use.
template <class T>
using IStateComponentWithPayload = IPayloadReceiver<T>;

// Carries a payload from the request to open a view to the view's presenter.
class IPayloadInjector {
 public:
  virtual ~IPayloadInjector() = default;
  // Throws InvalidCastException when the presenter takes no payload of this type.
  virtual void Inject(Object& presenter) const = 0;
};

template <class T>
class PayloadInjector final : public IPayloadInjector {
 public:
  explicit PayloadInjector(T payload) : _payload(std::move(payload)) {}

  void Inject(Object& presenter) const override {
    auto* receiver = dynamic_cast<IPayloadReceiver<T>*>(&presenter);
    if (!receiver) {
      throw InvalidCastException(presenter.Type().Name() + " takes no payload of the type " + TypeKey::Of<T>().Name());
    }
    receiver->SetPayload(_payload);
  }

 private:
  const T _payload;
};

// Wraps a payload for OpenView. T must be exactly the type that the presenter takes, so name it if the argument's type
// differs: Payload<std::shared_ptr<IBonus>>(freeCoinsBonus).
template <class T>
std::shared_ptr<IPayloadInjector> Payload(T payload) {
  if constexpr (std::convertible_to<T, std::string_view> && !std::is_class_v<T>) {
    return std::make_shared<PayloadInjector<std::string>>(payload);
  } else {
    return std::make_shared<PayloadInjector<T>>(std::move(payload));
  }
}

}  // namespace qs::views
