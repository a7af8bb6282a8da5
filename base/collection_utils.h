#pragma once

#include <memory>
#include <ranges>
#include <vector>

#include "base/exception.h"
#include "base/object.h"

namespace qs {

namespace detail {
// An optional or a pointer: something that may be missing.
template <class T>
concept MayBeMissing = requires(T& value) {
  static_cast<bool>(value);
  *value;
};
}  // namespace detail

// Accepts any sequence, including a map or a string, or a pointer or optional to one. Reads at most one element.
template <class Sequence>
bool IsNullOrEmpty(Sequence&& sequence) {
  if constexpr (detail::MayBeMissing<Sequence>) {
    return !sequence || IsNullOrEmpty(*sequence);
  } else {
    return std::ranges::begin(sequence) == std::ranges::end(sequence);
  }
}

// Copies every entry of `other` into `source`, overwriting existing keys.
template <class Map, class Other>
void MergeDictionaries(Map& source, const Other& other) {
  if constexpr (detail::MayBeMissing<Map>) {
    if (source) MergeDictionaries(*source, other);
  } else if constexpr (detail::MayBeMissing<const Other>) {
    if (other) MergeDictionaries(source, *other);
  } else {
    for (const auto& [key, value] : other) source.insert_or_assign(key, value);
  }
}

// A record that fills itself from what the server sent.
template <class T, class Interface>
concept IConstructable = requires(T& record, const Interface& source) { record.Construct(source); };

// A new record for each item, in order: CreateConcreteListFromInterface<Mission>(answer.Missions).
template <class Record, class Sequence>
std::vector<std::shared_ptr<Record>> CreateConcreteListFromInterface(const Sequence& list) {
  if constexpr (detail::MayBeMissing<const Sequence>) {
    if (!list) throw ArgumentException("There is no list to make records from.");
    return CreateConcreteListFromInterface<Record>(*list);
  } else {
    static_assert(IConstructable<Record, std::ranges::range_value_t<Sequence>>);
    std::vector<std::shared_ptr<Record>> records;
    for (const auto& source : list) {
      records.push_back(Make<Record>());
      records.back()->Construct(source);
    }
    return records;
  }
}

}  // namespace qs
