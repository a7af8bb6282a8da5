#include "engine/assets/skeleton_rule.h"

#include <vector>

namespace qs {
namespace {

struct Amendment {
  TypeKey Type;
  detail::IsOfClass Matches;
  std::string Field;
  SkeletonRule Rule;
};
std::vector<Amendment>& Amendments() {
  static std::vector<Amendment> all;
  return all;
}

struct Finish {
  detail::IsOfClass Matches;
  std::function<void(Object&)> Run;
};
std::vector<Finish>& Finishes() {
  static std::vector<Finish> all;
  return all;
}

}  // namespace

bool detail::AddSkeletonRule(TypeKey type, IsOfClass matches, std::string field, const SkeletonRule& rule) {
  Amendments().push_back({type, matches, std::move(field), rule});
  return true;
}

bool detail::AddSkeletonFinish(IsOfClass matches, std::function<void(Object&)> finish) {
  Finishes().push_back({matches, std::move(finish)});
  return true;
}

SkeletonRule RuleFor(const Object& instance, const std::string& field) {
  SkeletonRule rule;
  for (const Amendment& each : Amendments()) {
    if (each.Field != field || !each.Matches(instance)) continue;
    rule = each.Rule;
    if (each.Type == instance.Type()) break;
  }
  return rule;
}

void FinishGrown(Object& instance) {
  // By index, because a function may load a library that adds more.
  for (std::size_t i = 0; i < Finishes().size(); ++i) {
    if (Finishes()[i].Matches(instance)) std::function(Finishes()[i].Run)(instance);
  }
}

}  // namespace qs
