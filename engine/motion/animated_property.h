#pragma once

#include <functional>
#include <string_view>

#include "engine/math.h"
#include "engine/scene/game_object.h"

namespace qs {

// A property that a clip may change, as up to four numbers.
//
//   Object.Active                          shown from 0.5 on
//   Rect.LocalPosition, AnchoredPosition, SizeDelta, Pivot, AnchorMin, AnchorMax, LocalEuler, LocalScale
//   <Component>.Enabled
//   <Component>.<Field>                    a number, a bool, a vector or a colour among its settings
struct AnimatedProperty {
  Handle<GameObject> Owner;
  Handle<Component> On;  // none for what belongs to the object itself
  std::function<Vector4()> Get;
  std::function<void(const Vector4&)> Set;

  bool IsAlive() const { return Owner && (!IsOnComponent || On); }
  bool IsOnComponent = false;

  // Throws TemplateException where the object has no such thing.
  static AnimatedProperty Find(GameObject& object, std::string_view name);
};

}  // namespace qs
