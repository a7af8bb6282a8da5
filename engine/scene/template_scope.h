#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/game_object.h"

namespace qs {

class Json;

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

// What a field asks while a template is read.
class TemplateScope {
 public:
  virtual ~TemplateScope() = default;

  // The object of this template that a reference names, or none for null.
  virtual GameObject* FindObject(const Json& reference) = 0;

  // The root of another template, or none for null.
  virtual std::shared_ptr<GameObject> FindTemplate(const Json& reference) = 0;

  [[noreturn]] virtual void Fail(const std::string& reason) = 0;

  template <class T>
  T* Find(const Json& reference) {
    return Require<T>(FindObject(reference));
  }
  template <class T>
  T* Require(GameObject* object) {
    if (!object) return nullptr;
    T* part = PartOf<T>(*object);
    if (!part) Fail(object->Name() + " has no " + TypeKey::Of<T>().Name());
    return part;
  }
};

// Sets the fields of one instance from a JSON object. An unknown name fails.
void ReadFields(const Json& values, const FieldTable& fields, void* instance, TemplateScope& scope);

// What a field asks where there is no template: the parts that it needs are made then and there.
class Skeleton {
 public:
  virtual ~Skeleton() = default;

  // A child of the view with a component of that type, or with its stand-in. `type` is none for a class that is no
  // component: an object, a place or an interface. None when the field is to stay empty.
  virtual GameObject* AddPart(std::string_view name, TypeKey key, const ComponentType* type) = 0;

  // The same as the root of a template of its own.
  virtual std::shared_ptr<GameObject> AddTemplate(std::string_view name, TypeKey key, const ComponentType* type) = 0;

  // Grows the fields of a nested record.
  virtual void GrowRecord(const FieldTable& fields, void* record, std::string_view name) = 0;

  static constexpr int kListLength = 2;
};

namespace detail {
template <class T>
const ComponentType* ComponentTypeFor() {
  if constexpr (std::is_base_of_v<Component, T>) {
    return &ComponentType::Of<T>();
  } else {
    return nullptr;
  }
}
}  // namespace detail

}  // namespace qs
