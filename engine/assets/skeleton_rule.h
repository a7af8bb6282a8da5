#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace qs {

// Overrides how a field is generated when there is no template.
struct SkeletonRule {
  const ComponentType* Make = nullptr;  // replaces the field's declared type
  int Count = 2;                        // the length of a list
  bool StaysEmpty = false;
  bool IsAlwaysThere = false;  // generate it even if the field is optional
};

namespace detail {
using IsOfClass = bool (*)(const Object&);
template <class T>
bool IsA(const Object& instance) {
  return dynamic_cast<const T*>(&instance) != nullptr;
}

bool AddSkeletonRule(TypeKey type, IsOfClass matches, std::string field, const SkeletonRule& rule);
bool AddSkeletonFinish(IsOfClass matches, std::function<void(Object&)> finish);
}  // namespace detail

// Sets the rule for a field of a component or record class and of its subclasses; a rule for the exact class takes
// priority. A field of a nested record has a path: "_segments/_bar".
//   const bool kAmended =
//       AmendSkeleton<TopBarView>("_additionalWidgets", {.Make = &ComponentType::Of<FrenzyWidget>()});
template <class T>
bool AmendSkeleton(std::string field, const SkeletonRule& rule) {
  return detail::AddSkeletonRule(TypeKey::Of<T>(), detail::IsA<T>, std::move(field), rule);
}

// Registers a function that runs on every generated T once all its fields are filled.
template <class T>
bool FinishSkeleton(std::function<void(T&)> finish) {
  return detail::AddSkeletonFinish(
      detail::IsA<T>, [finish = std::move(finish)](Object& instance) { finish(dynamic_cast<T&>(instance)); });
}

// Called by the code that generates skeletons.
SkeletonRule RuleFor(const Object& instance, const std::string& field);
void FinishGrown(Object& instance);

}  // namespace qs
