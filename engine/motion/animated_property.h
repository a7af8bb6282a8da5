#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "base/object.h"
#include "engine/math.h"

namespace qs {

class Component;
class Field;
class GameObject;
class RectTransform;

// A property that a clip may change, as up to four numbers:
//
//   Object.Active                        shown from 0.5 on
//   Rect.LocalPosition, AnchoredPosition, SizeDelta, Pivot, AnchorMin, AnchorMax, LocalEuler, LocalScale
//   <Component>.Enabled
//   <Component>.<Field>                  a number, a bool, a vector or a colour among its settings
class AnimatedProperty {
 public:
  // Throws TemplateException if the object has no such property.
  AnimatedProperty(GameObject& object, std::string_view name);

  // Whether the object, or the component, still exists.
  bool IsAlive() const { return _owner->Target != nullptr; }
  Vector4 Get() const { return _get(); }
  void Set(const Vector4& value) const { _set(value); }

 private:
  template <class T>
  bool BindSetting(Field& field);
  void BindRect(RectTransform& rect, std::string_view name);
  void BindField(Component& component, std::string_view name);

  std::shared_ptr<Anchor> _owner;
  std::function<Vector4()> _get;
  std::function<void(const Vector4&)> _set;
};

}  // namespace qs
