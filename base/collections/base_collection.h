/*
 * Wraps a vector of shared records so that the public side can only count, index and iterate,
 * while adding and clearing are left to derived classes.
 */
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "base/exception.h"

namespace qs::collections {

// A record that has an id.
template <class T>
concept IItem = requires(const T& item) {
  { item.Id } -> std::convertible_to<std::int32_t>;
} || requires(const T& item) {
  { item.Id() } -> std::convertible_to<std::int32_t>;
};

// A list of records that only derived classes can change.
template <IItem TType>
class BaseCollection {
 public:
  using Item = std::shared_ptr<TType>;

  int Count() const { return static_cast<int>(_collection.size()); }
  const Item& operator[](int index) const {
    // Checked while the index is still signed: -1 cast to size_t would become a huge number.
    if (index < 0 || index >= Count()) throw ArgumentOutOfRangeException("The index lies outside the collection.");
    return _collection[static_cast<std::size_t>(index)];
  }
  auto begin() const { return _collection.begin(); }
  auto end() const { return _collection.end(); }

 protected:
  BaseCollection() = default;
  // Protected and not virtual, so a collection cannot be deleted through a pointer to this base.
  ~BaseCollection() = default;

  void Add(Item value) { _collection.push_back(std::move(value)); }
  void Clear() { _collection.clear(); }

 private:
  std::vector<Item> _collection;
};

}  // namespace qs::collections
