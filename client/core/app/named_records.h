#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qs::app {

// The first record with that name, or null: FindNamed(tests, &AbTest::ExperimentName, "crm_hub").
template <class T>
std::shared_ptr<const T> FindNamed(const std::vector<std::shared_ptr<const T>>& records, std::string T::* name,
                                   std::string_view wanted) {
  for (const auto& each : records) {
    if ((*each).*name == wanted) return each;
  }
  return nullptr;
}

// The value of the first parameter with that name; nullopt if it has another type.
template <class Parameter, class Base>
auto ValueOf(const std::vector<std::shared_ptr<const Base>>& parameters, std::string_view name)
    -> std::optional<decltype(Parameter::Value)> {
  const auto found = std::dynamic_pointer_cast<const Parameter>(FindNamed(parameters, &Base::Name, name));
  return found ? std::optional(found->Value) : std::nullopt;
}

}  // namespace qs::app
