#pragma once

#include <string>
#include <utility>

#include "base/bindable_value.h"
#include "base/event.h"

namespace qs::collections {

// A value that notifies its listeners when it changes. A model owns the mutable version and exposes this one:
//
//   collections::IBindableProperty<std::int64_t>& DisplayBalance() override { return _displayBalance; }
//   _wallet.DisplayBalance().AddListenerAndCallIt({this, &TopBar::ShowBalance});
//   _wallet.DisplayBalance().OnChange -= {this, &TopBar::ShowBalance};
//
// Setting an equal value notifies nobody, but setting null always notifies. Each listener gets the value that its
// notification started with, so after a nested set the older value arrives last. Main thread only.
template <class T>
class BindableProperty : public Object {
 public:
  BindableProperty() = default;
  explicit BindableProperty(T value) : _value(std::move(value)) {}

  Event<T> OnChange;

  T Value() const { return _value; }

  void AddListenerAndCallIt(Callback<T> listener) {
    OnChange += listener;
    if (!detail::HasNoValue(_value)) listener(_value);
  }
  void FlushListeners() { OnChange.Clear(); }

  // Copies the source's value now and on every change. Bindings must not form a cycle.
  void BindTo(BindableProperty& source) {
    _value = source._value;
    source.OnChange += {this, &BindableProperty::UpdateValue};
    UpdateValue(source._value);
  }
  void UnbindFrom(BindableProperty& source) { source.OnChange -= {this, &BindableProperty::UpdateValue}; }

  std::string ToString() const {
    return Format("Type: {0} Bound by: {1} Value: {2}", TypeKey::Of<T>().Name(), OnChange.Count(),
                  detail::TextOf(_value));
  }

 protected:
  void UpdateValue(T newValue) {
    if (!detail::HasNoValue(_value) && detail::IsSame(_value, newValue)) return;
    _value = newValue;
    OnChange(std::move(newValue));
  }

  // Notifies listeners of a change that comparison cannot detect.
  void SendOnChange() const { OnChange(_value); }

  T _value{};
};

template <class T>
class MutableBindableProperty : public BindableProperty<T> {
 public:
  using BindableProperty<T>::BindableProperty;

  void Set(T newValue) { this->UpdateValue(std::move(newValue)); }
};

// For models that clear their state on a soft restart without notifying listeners, so that the next real value counts
// as a change.
template <class T>
class ResettableMutableBindableProperty : public BindableProperty<T> {
 public:
  using BindableProperty<T>::BindableProperty;

  void Set(T newValue) { this->UpdateValue(std::move(newValue)); }
  void ResetValue() { this->_value = T{}; }

  // For a value that was changed in place.
  void SetIsChanged() const { this->SendOnChange(); }
};

// The names that interfaces use for properties.
template <class T>
using IBindableProperty = BindableProperty<T>;
template <class T>
using IMutableBindableProperty = MutableBindableProperty<T>;

}  // namespace qs::collections
