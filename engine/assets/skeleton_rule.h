#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace qs {

// How a field is grown where there is no template and the usual way does not serve.
struct SkeletonRule {
  const ComponentType* Make = nullptr;  // in place of what the field names
  int Count = 2;                        // of a list
  bool StaysEmpty = false;
  bool IsAlwaysThere = false;  // though templates may leave it out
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

// Sets the rule for a field of a component or record class and of what derives from it; a rule for the exact class goes
// first. A field of a nested record has a path: "_segments/_bar".
//   const bool kAmended = AmendSkeleton<TopBarView>("_additionalWidgets", {.Make =
//   &ComponentType::Of<FrenzyWidget>()});
template <class T>
bool AmendSkeleton(std::string field, const SkeletonRule& rule) {
  return detail::AddSkeletonRule(TypeKey::Of<T>(), detail::IsA<T>, std::move(field), rule);
}

// Has the last word on every T that was grown, once all its fields are there.
template <class T>
bool FinishSkeleton(std::function<void(T&)> finish) {
  return detail::AddSkeletonFinish(
      detail::IsA<T>, [finish = std::move(finish)](Object& instance) { finish(dynamic_cast<T&>(instance)); });
}

// What the grower asks.
SkeletonRule RuleFor(const Object& instance, const std::string& field);
void FinishGrown(Object& instance);

}  // namespace qs
