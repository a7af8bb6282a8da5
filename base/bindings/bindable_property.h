#pragma once

#include <optional>
#include <string>
#include <utility>

#include "base/bindable_value.h"
#include "base/event.h"

namespace qs::bindings {

// A value with three kinds of listeners: without arguments, with the new value, and with the new and old values. They
// are called in that order, each kind in the order of binding. By default, Bind also calls the listener immediately.
//
//   _features.AreFeatureFlagsAvailable().Bind({this, &Lobby::Refresh});
//
// Code that may only listen gets it as an IBindableProperty. Main thread only.
template <class T>
class BindableProperty : public Object {
 public:
  BindableProperty() = default;
  explicit BindableProperty(T value) : _value(value), _oldValue(std::move(value)) {}

  // Returns the latest value, even between Retain and Release.
  T Value() const { return _value; }

  void Bind(Action listener, bool callImmediately = true) const {
    _onChange += listener;
    if (callImmediately) listener();
  }
  void Bind(Callback<T> listener, bool callImmediately = true) const {
    _onChange1 += listener;
    if (callImmediately) listener(AnnouncedValue());
  }
  void Bind(Callback<T, T> listener, bool callImmediately = true) const {
    _onChange2 += listener;
    if (callImmediately) listener(AnnouncedValue(), _oldValue);
  }
  void UnBind(const Action& listener) const { _onChange -= listener; }
  void UnBind(const Callback<T>& listener) const { _onChange1 -= listener; }
  void UnBind(const Callback<T, T>& listener) const { _onChange2 -= listener; }

  std::string ToString() const { return detail::TextOf(_value); }

  void Set(T newValue) {
    if (detail::IsSame(_value, newValue)) return;
    T replaced = std::exchange(_value, std::move(newValue));
    if (_retainedValue) return;
    _oldValue = std::move(replaced);
    ExecuteBinding(_value);
  }

  void UnBindAll() {
    _onChange.Clear();
    _onChange1.Clear();
    _onChange2.Clear();
  }

  // Suspends notifications until Release, which reports the net change, if any. Calls do not nest: a second call only
  // replaces the value that Release compares with.
  void Retain() { _retainedValue.emplace(_value); }
  void Release() {
    if (!_retainedValue) return;
    T held = *std::exchange(_retainedValue, std::nullopt);
    if (detail::IsSame(_value, held)) return;
    _oldValue = std::move(held);
    ExecuteBinding(_value);
  }

 private:
  T AnnouncedValue() const { return _retainedValue ? *_retainedValue : _value; }

  void ExecuteBinding(T newValue) {
    const auto anchor = GetAnchor();  // a listener may destroy the property's owner
    _onChange();
    if (anchor->Target) _onChange1(newValue);
    if (anchor->Target) _onChange2(newValue, _oldValue);
  }

  // Mutable, so that listeners can bind to a const property.
  mutable Event<> _onChange;
  mutable Event<T> _onChange1;
  mutable Event<T, T> _onChange2;
  std::optional<T> _retainedValue;
  T _value{};
  T _oldValue{};
};

template <class T>
using IBindableProperty = const BindableProperty<T>;
template <class T>
using IMutableBindableProperty = BindableProperty<T>;

}  // namespace qs::bindings
