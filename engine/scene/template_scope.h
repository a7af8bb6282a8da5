#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/game_object.h"

namespace qs {

struct AssetType;
class Json;

// A template or a record that cannot be read. The message names the file and the place in it.
class TemplateException : public ExceptionOf<TemplateException> {
  using ExceptionOf::ExceptionOf;
};

// Returns the part of an object that a Ref<T> points to: the object, its RectTransform, or a component or interface.
template <class T>
T* PartOf(GameObject& object) {
  if constexpr (std::is_same_v<T, GameObject>) {
    return &object;
  } else if constexpr (std::is_same_v<T, RectTransform>) {
    return &object.Rect();
  } else {
    return object.Get<T>();
  }
}

// The inverse of PartOf.
template <class T>
GameObject* OwnerOf(T* part) {
  if constexpr (std::is_same_v<T, GameObject>) {
    return part;
  } else if constexpr (std::is_same_v<T, RectTransform>) {
    return part ? &part->Owner() : nullptr;
  } else {
    auto* component = dynamic_cast<Component*>(part);
    return component ? &component->Owner() : nullptr;
  }
}

// Resolves references for fields while a template is read.
class TemplateScope {
 public:
  virtual ~TemplateScope() = default;

  // Returns the object of this template that a reference names, or null for a null reference. "/" is the template's
  // root, and "/Panel/Close" is a path from it.
  virtual GameObject* FindObject(const Json& reference) = 0;

  // Returns the asset of that type by its name or path, or null for a null reference.
  virtual std::shared_ptr<Object> FindAsset(const Json& reference, const AssetType& type) = 0;

  // Returns the root of another template, or null for a null reference.
  std::shared_ptr<GameObject> FindTemplate(const Json& reference);

  // Whether a reference names a part of this template rather than an asset.
  static bool IsInside(const Json& reference);

  // The callers further up add the location in the template to the message.
  [[noreturn]] static void Fail(const std::string& reason);

  template <class T>
  T* Find(const Json& reference) {
    return Require<T>(FindObject(reference));
  }
  template <class T>
  static T* Require(GameObject* object) {
    if (!object) return nullptr;
    T* part = PartOf<T>(*object);
    if (!part) Fail(object->Name() + " has no " + TypeKey::Of<T>().Name());
    return part;
  }
};

// Sets the fields of one instance from a JSON object. An unknown name fails, and so does a required field that has no
// value.
void ReadFields(const Json& values, const FieldTable& fields, void* instance, TemplateScope& scope);
// Sets only the fields that the JSON object has.
void ChangeFields(const Json& values, const FieldTable& fields, void* instance, TemplateScope& scope);

// The type that a reference field points to.
struct PartType {
  TypeKey Key;
  const ComponentType* Component;  // null for a GameObject, a RectTransform or an interface

  template <class T>
  static PartType Of() {
    if constexpr (std::is_base_of_v<qs::Component, T>) {
      return {TypeKey::Of<T>(), &ComponentType::Of<T>()};
    } else {
      return {TypeKey::Of<T>(), nullptr};
    }
  }
};

// Creates the parts that fields need when there is no template. The Add methods return null if the field should stay
// empty.
class Skeleton {
 public:
  virtual ~Skeleton() = default;

  // Adds a child to the view, with a component of that type or of its stand-in class.
  virtual GameObject* AddPart(std::string_view name, const PartType& type, Presence presence) = 0;

  // Like AddPart, but the object is the root of a separate template.
  virtual std::shared_ptr<GameObject> AddTemplate(std::string_view name, const PartType& type, Presence presence) = 0;

  virtual std::shared_ptr<Object> AddAsset(std::string_view name, const AssetType& type, Presence presence) = 0;

  // Grows the fields of a nested record.
  virtual void GrowRecord(const FieldTable& fields, void* record, std::string_view name) = 0;

  // The number of elements to create for the current list.
  virtual int ListLength() const = 0;
};

}  // namespace qs
