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

// The part of an object that a reference means: the object, its place, or a component or interface on it.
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

// The other way round.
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

// What a field asks while a template is read.
class TemplateScope {
 public:
  virtual ~TemplateScope() = default;

  // The object of this template that a reference names, or none for null. "/" is the template's root, "/Panel/Close"
  // lies below it.
  virtual GameObject* FindObject(const Json& reference) = 0;

  // An asset of that type by its name or path, or none for null.
  virtual std::shared_ptr<Object> FindAsset(const Json& reference, const AssetType& type) = 0;

  // The root of another template, or none for null.
  std::shared_ptr<GameObject> FindTemplate(const Json& reference);

  // Whether a reference names a part of this template, and no asset.
  static bool IsInside(const Json& reference);

  // Whoever reads what lies around adds the place to the message.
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

// What a reference field wants.
struct PartType {
  TypeKey Key;
  const ComponentType* Component;  // none for an object, a place or an interface

  template <class T>
  static PartType Of() {
    if constexpr (std::is_base_of_v<qs::Component, T>) {
      return {TypeKey::Of<T>(), &ComponentType::Of<T>()};
    } else {
      return {TypeKey::Of<T>(), nullptr};
    }
  }
};

// What a field asks where there is no template: the parts that it needs are made then and there. Each answers none
// when the field is to stay empty.
class Skeleton {
 public:
  virtual ~Skeleton() = default;

  // A child of the view with a component of that type, or with its stand-in.
  virtual GameObject* AddPart(std::string_view name, const PartType& type, Presence presence) = 0;

  // The same as the root of a template of its own.
  virtual std::shared_ptr<GameObject> AddTemplate(std::string_view name, const PartType& type, Presence presence) = 0;

  virtual std::shared_ptr<Object> AddAsset(std::string_view name, const AssetType& type, Presence presence) = 0;

  // Grows the fields of a nested record.
  virtual void GrowRecord(const FieldTable& fields, void* record, std::string_view name) = 0;

  // How many elements the list gets that is grown now.
  virtual int ListLength() const = 0;
};

}  // namespace qs
