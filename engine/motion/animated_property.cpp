/*
 * Turns a property name into a pair of functions that read and write it as a Vector4, so that
 * callers need not know its type. The constructor splits the name and binds to the rect, the
 * object's active state or a component; the conversions at the top translate between each value
 * type and the four numbers. The bound functions hold plain references and pointers into the
 * object, so IsAlive must be true before Get or Set is called.
 */
#include "engine/motion/animated_property.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"

namespace qs {
namespace {

[[noreturn]] void FailUnknown(const GameObject& object, std::string_view name) {
  throw TemplateException(object.Name() + " has no " + std::string(name) + " that could be animated");
}

Vector4 ToNumbers(float value) { return {value}; }
Vector4 ToNumbers(double value) { return {static_cast<float>(value)}; }
// A float holds whole numbers exactly only up to 16777216, so larger integers may read back
// changed.
Vector4 ToNumbers(std::int32_t value) { return {static_cast<float>(value)}; }
Vector4 ToNumbers(std::int64_t value) { return {static_cast<float>(value)}; }
Vector4 ToNumbers(bool value) { return {value ? 1.0f : 0.0f}; }
Vector4 ToNumbers(Vector2 value) { return {value.X, value.Y}; }
Vector4 ToNumbers(Vector3 value) { return {value.X, value.Y, value.Z}; }
Vector4 ToNumbers(const Vector4& value) { return value; }
Vector4 ToNumbers(const Color& value) { return {value.R, value.G, value.B, value.A}; }

void FromNumbers(const Vector4& numbers, float& value) { value = numbers.X; }
void FromNumbers(const Vector4& numbers, double& value) { value = numbers.X; }
// Rounds to the nearest whole number rather than cutting off, so 1.9 becomes 2; halves go to the
// even neighbour by default, so 2.5 becomes 2.
void FromNumbers(const Vector4& numbers, std::int32_t& value) { value = static_cast<int>(std::lrint(numbers.X)); }
void FromNumbers(const Vector4& numbers, std::int64_t& value) { value = std::llrint(numbers.X); }
void FromNumbers(const Vector4& numbers, bool& value) { value = numbers.X >= 0.5f; }
void FromNumbers(const Vector4& numbers, Vector2& value) { value = {numbers.X, numbers.Y}; }
void FromNumbers(const Vector4& numbers, Vector3& value) { value = {numbers.X, numbers.Y, numbers.Z}; }
void FromNumbers(const Vector4& numbers, Vector4& value) { value = numbers; }
void FromNumbers(const Vector4& numbers, Color& value) { value = {numbers.X, numbers.Y, numbers.Z, numbers.W}; }

// Plain function pointers suffice, since lambdas without captures convert to them and the table
// can be constexpr. Values with two parts travel as a Vector3 too, so one signature serves every
// row.
struct RectProperty {
  std::string_view Name;
  Vector3 (*Get)(const RectTransform&);
  void (*Set)(RectTransform&, Vector3);
};

constexpr RectProperty kRectProperties[] = {
    {"LocalPosition", [](const RectTransform& rect) { return rect.LocalPosition(); },
     [](RectTransform& rect, Vector3 value) { rect.SetLocalPosition(value); }},
    {"AnchoredPosition", [](const RectTransform& rect) { return rect.AnchoredPosition3D(); },
     [](RectTransform& rect, Vector3 value) { rect.SetAnchoredPosition3D(value); }},
    {"SizeDelta", [](const RectTransform& rect) { return Vector3(rect.SizeDelta()); },
     [](RectTransform& rect, Vector3 value) { rect.SetSizeDelta(value.Flat()); }},
    {"Pivot", [](const RectTransform& rect) { return Vector3(rect.Pivot()); },
     [](RectTransform& rect, Vector3 value) { rect.SetPivot(value.Flat()); }},
    {"AnchorMin", [](const RectTransform& rect) { return Vector3(rect.AnchorMin()); },
     [](RectTransform& rect, Vector3 value) { rect.SetAnchorMin(value.Flat()); }},
    {"AnchorMax", [](const RectTransform& rect) { return Vector3(rect.AnchorMax()); },
     [](RectTransform& rect, Vector3 value) { rect.SetAnchorMax(value.Flat()); }},
    {"LocalScale", [](const RectTransform& rect) { return rect.LocalScale(); },
     [](RectTransform& rect, Vector3 value) { rect.SetLocalScale(value); }},
};

}  // namespace

// Only the first dot splits the name: "Image.Color" looks for a component type Image and its
// property Color. Without a dot the property is empty.
AnimatedProperty::AnimatedProperty(GameObject& object, std::string_view name) : _owner(object.GetAnchor()) {
  const auto dot = name.find('.');
  const std::string_view on = name.substr(0, dot);
  const std::string_view property = dot == std::string_view::npos ? std::string_view() : name.substr(dot + 1);
  if (on == "Rect") {
    BindRect(object.Rect(), property);
  } else if (on == "Object" && property == "Active") {
    _get = [&object] { return ToNumbers(object.IsActive()); };
    _set = [&object](const Vector4& value) { object.SetActive(value.X >= 0.5f); };
  } else {
    const auto& components = object.Components();
    // The first component of that type name wins, so a second one of the same type cannot be
    // reached.
    const auto found = std::find_if(components.begin(), components.end(),
                                    [&](const auto& each) { return each->GetComponentType().Name() == on; });
    if (found != components.end()) BindField(**found, property);
  }
  // An empty setter is the sign that nothing was bound, be it an unknown component or an unknown
  // rect property.
  if (!_set) FailUnknown(object, name);
}

void AnimatedProperty::BindRect(RectTransform& rect, std::string_view name) {
  if (name == "LocalEuler") {
    // A rotation may read back as different angles, so keep the angles that were written last.
    const auto angles = std::make_shared<Vector3>(rect.LocalEuler());
    // Getter and setter share the angles through the pointer. If something else has turned the
    // rect, the kept angles no longer yield its rotation and are read anew.
    _get = [&rect, angles] {
      if (Quaternion::Euler(*angles) != rect.LocalRotation()) *angles = rect.LocalEuler();
      return ToNumbers(*angles);
    };
    _set = [&rect, angles](const Vector4& value) {
      FromNumbers(value, *angles);
      rect.SetLocalEuler(*angles);
    };
    return;
  }
  for (const RectProperty& each : kRectProperties) {
    if (each.Name != name) continue;
    _get = [&rect, get = each.Get] { return ToNumbers(get(rect)); };
    _set = [&rect, set = each.Set](const Vector4& value) { set(rect, {value.X, value.Y, value.Z}); };
  }
}

void AnimatedProperty::BindField(Component& component, std::string_view name) {
  // A component can go while its object remains, so the component's own anchor decides from here
  // on.
  _owner = component.GetAnchor();
  // Checked before the fields, so a field of this name would be hidden.
  if (name == "Enabled") {
    _get = [&component] { return ToNumbers(component.IsEnabled()); };
    _set = [&component](const Vector4& value) { component.SetEnabled(value.X >= 0.5f); };
    return;
  }
  const FieldTable::Entry* entry = component.GetComponentType().Fields().Find(name);
  Field* field = entry ? &entry->In(&component) : nullptr;
  // The chain stops at the first value type whose cast succeeds; a missing field or a setting of
  // another type ends in the exception below.
  const bool isBound =
      field && (BindSetting<float>(*field) || BindSetting<Color>(*field) || BindSetting<bool>(*field) ||
                BindSetting<std::int32_t>(*field) || BindSetting<std::int64_t>(*field) || BindSetting<double>(*field) ||
                BindSetting<Vector2>(*field) || BindSetting<Vector3>(*field) || BindSetting<Vector4>(*field));
  if (!isBound) FailUnknown(component.Owner(), component.GetComponentType().Name() + "." + std::string(name));
}

template <class T>
bool AnimatedProperty::BindSetting(Field& field) {
  auto* setting = dynamic_cast<Setting<T>*>(&field);
  if (!setting) return false;
  _get = [setting] { return ToNumbers(**setting); };
  _set = [setting](const Vector4& numbers) {
    T value = **setting;
    FromNumbers(numbers, value);
    // Equal values are not assigned: 1.9 and 2.2 both round to 2, so an integer setting is written
    // once while a clip passes through them.
    if (!(value == **setting)) *setting = value;
  };
  return true;
}

}  // namespace qs
