#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/handle.h"

namespace qs {
class Component;
class GameObject;
}  // namespace qs

namespace qs::qa {

enum class SceneObjectHierarchyRelationship { CurrentObject = 1, Parent, Child };

// A line of the scene explorer.
struct SceneLine {
  std::string Text;
  Handle<GameObject> Object;  // null leads to the scene's root
  SceneObjectHierarchyRelationship Relationship = SceneObjectHierarchyRelationship::Child;
};

// The way from the scene's root down to the object, and its children. Null is the root itself.
// The children of `hidden` are not listed.
std::vector<SceneLine> LinesAround(GameObject* explored, const GameObject& hidden);

// A line for each field that a template can set: "_speed (float) = 2".
std::string FieldsOf(const Component& component);

// In bytes. Of a component, only what its fields span is known.
std::int64_t MemorySizeForObject(const GameObject& object);
std::int64_t MemorySizeForObject(const Component& component);
std::int64_t MemorySizeForSceneObjectWithComponents(const GameObject& object);
std::int64_t MemorySizeForSceneObjectWithChildren(const GameObject& object);

}  // namespace qs::qa
