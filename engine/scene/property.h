#pragma once

#include <string_view>
#include <utility>

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

// A setting that calls a method of its component immediately on every change:
//   Property<float> FillAmount{"FillAmount", 1, this, &Image::MarkDirty};
// The method is not called when the value is read from a template or copied from an original.
template <class T>
class Property : public Setting<T> {
 public:
  template <class Owner, class Declaring>
  Property(std::string_view name, T value, Owner* owner, void (Declaring::*changed)())
      : Setting<T>(name, std::move(value)), _owner(owner), _changed(static_cast<void (Component::*)()>(changed)) {}
  Property(const Property&) = delete;

  Property& operator=(T value) {
    if (!(**this == value)) Setting<T>::operator=(std::move(value));
    return *this;
  }
  Property& operator=(const Property& other) { return *this = *other; }

 private:
  void Changed() override { (_owner->*_changed)(); }

  Component* _owner;
  void (Component::*_changed)();
};

}  // namespace qs
