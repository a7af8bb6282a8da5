/*
 * Keeps the registered rules and finishing functions in two tables and picks those that match an
 * object's class. Both grow through the Add functions and are searched in the order of
 * registration.
 */
#include "engine/assets/skeleton_rule.h"

#include <unordered_map>
#include <vector>

namespace qs {
namespace {

struct Amendment {
  TypeKey Type;
  detail::IsOfClass Matches;
  SkeletonRule Rule;
};
// By field.
std::unordered_map<std::string, std::vector<Amendment>>& Amendments() {
  // Made on first use, so static initialisers of other source files can add rules in whatever
  // order they run.
  static std::unordered_map<std::string, std::vector<Amendment>> all;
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
  Amendments()[std::move(field)].push_back({type, matches, rule});
  return true;
}

bool detail::AddSkeletonFinish(IsOfClass matches, std::function<void(Object&)> finish) {
  Finishes().push_back({matches, std::move(finish)});
  return true;
}

SkeletonRule RuleFor(const Object& instance, const std::string& field) {
  SkeletonRule rule;
  const auto found = Amendments().find(field);
  if (found == Amendments().end()) return rule;
  for (const Amendment& each : found->second) {
    if (!each.Matches(instance)) continue;
    // A later match replaces an earlier one until a rule for the exact class ends the search.
    rule = each.Rule;
    if (each.Type == instance.Type()) break;
  }
  return rule;
}

void FinishGrown(Object& instance) {
  // By index, because a function may load a library that adds more.
  for (std::size_t i = 0; i < Finishes().size(); ++i) {
    // Runs a copy, since adding to the vector can move the stored function while it runs.
    if (Finishes()[i].Matches(instance)) std::function(Finishes()[i].Run)(instance);
  }
}

}  // namespace qs
