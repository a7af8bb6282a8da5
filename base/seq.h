#pragma once

#include <functional>
#include <iterator>
#include <memory>
#include <optional>
#include <ranges>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/exception.h"

namespace qs {

// A lazy sequence: each iteration evaluates it again from the current contents of its source. It owns everything it
// needs, so it may outlive its creator:
//
//   return Seq(rewards).Where([](const auto& reward) { return reward->Type == RewardType::Coins; });
//
// A plain list is copied. A shared list is not, so items added to it later appear in the sequence. An exception during
// evaluation propagates to the code that iterates.
template <class T>
class Seq {
 public:
  using value_type = T;
  // One iteration: each call returns the next item, or nullopt at the end.
  using Walk = std::function<std::optional<T>()>;

  Seq() = default;
  Seq(std::initializer_list<T> items) : Seq(std::vector<T>(items)) {}
  Seq(std::vector<T> items) : Seq(std::make_shared<const std::vector<T>>(std::move(items))) {}
  Seq(std::shared_ptr<const std::vector<T>> items) {
    if (items) _begin = [items = std::move(items)] { return WalkOver(items); };
  }
  Seq(std::shared_ptr<std::vector<T>> items) : Seq(std::shared_ptr<const std::vector<T>>(std::move(items))) {}
  explicit Seq(std::function<Walk()> begin) : _begin(std::move(begin)) {}

  // Converts from items of a convertible type, such as derived records.
  template <class Other>
    requires(!std::is_same_v<Other, T> && std::is_convertible_v<Other, T>)
  Seq(const Seq<Other>& other) : Seq(other.Select([](const Other& item) -> T { return item; })) {}
  template <class Other>
    requires(!std::is_same_v<Other, T> && std::is_convertible_v<Other, T>)
  Seq(const std::vector<Other>& items) : Seq(std::vector<T>(items.begin(), items.end())) {}

  // Calls the function again for each iteration.
  static Seq Deferred(std::function<std::vector<T>()> make) {
    return Seq([make = std::move(make)] { return WalkOver(std::make_shared<const std::vector<T>>(make())); });
  }

  template <class Predicate>
  Seq Where(Predicate keeps) const {
    return Seq([source = *this, keeps = std::move(keeps)]() -> Walk {
      return [walk = source.Begin(), keeps]() -> std::optional<T> {
        while (auto item = walk()) {
          if (std::invoke(keeps, *item)) return item;
        }
        return std::nullopt;
      };
    });
  }

  Seq WhereNotNull() const {
    return Where([](const T& item) { return static_cast<bool>(item); });
  }

  template <class Function, class Result = std::decay_t<std::invoke_result_t<Function&, const T&>>>
  Seq<Result> Select(Function function) const {
    return Seq<Result>([source = *this, function = std::move(function)]() -> typename Seq<Result>::Walk {
      return [walk = source.Begin(), function]() -> std::optional<Result> {
        const auto item = walk();
        if (!item) return std::nullopt;
        return std::invoke(function, *item);
      };
    });
  }

  // Concatenates the sequences that the function returns for the items.
  template <class Item, class Function>
  Seq<Item> SelectMany(Function function) const {
    return Seq<Item>([source = *this, function = std::move(function)]() -> typename Seq<Item>::Walk {
      return [walk = source.Begin(), function, inner = typename Seq<Item>::Walk()]() mutable -> std::optional<Item> {
        while (true) {
          if (inner) {
            if (auto item = inner()) return item;
          }
          const auto outer = walk();
          if (!outer) return std::nullopt;
          inner = Seq<Item>(std::invoke(function, *outer)).Begin();
        }
      };
    });
  }

  Seq Concat(Seq next) const { return Seq<Seq>{*this, std::move(next)}.template SelectMany<T>(std::identity()); }

  // For shared pointers: keeps the items that are a Derived.
  template <class Derived>
  Seq<std::shared_ptr<Derived>> OfType() const {
    return Select([](const T& item) { return std::dynamic_pointer_cast<Derived>(item); }).WhereNotNull();
  }

  // Returns the first matching item, or a default-constructed T.
  template <class Predicate>
  T First(Predicate fits) const {
    for (const T& item : *this) {
      if (std::invoke(fits, item)) return item;
    }
    return T{};
  }
  template <class Predicate>
  T FirstOrThrow(Predicate fits, const std::string& message) const {
    for (const T& item : *this) {
      if (std::invoke(fits, item)) return item;
    }
    throw Exception(message);
  }

  template <class Predicate>
  bool Any(Predicate fits) const {
    for (const T& item : *this) {
      if (std::invoke(fits, item)) return true;
    }
    return false;
  }
  template <class Predicate>
  bool All(Predicate fits) const {
    return !Any([&](const T& item) { return !std::invoke(fits, item); });
  }

  // Throws OverflowException if the sum does not fit the value type.
  template <class Function>
  auto Sum(Function valueOf) const {
    std::decay_t<std::invoke_result_t<Function&, const T&>> sum{};
    for (const T& item : *this) {
      if (__builtin_add_overflow(sum, std::invoke(valueOf, item), &sum)) {
        throw OverflowException("The sum is too large for its type.");
      }
    }
    return sum;
  }

  std::vector<T> ToVector() const {
    std::vector<T> items;
    for (const T& item : *this) items.push_back(item);
    return items;
  }

  Walk Begin() const {
    return _begin ? _begin() : [] { return std::optional<T>(); };
  }

  class Iterator {
   public:
    using value_type = T;
    using difference_type = std::ptrdiff_t;

    explicit Iterator(Walk walk) : _walk(std::move(walk)), _item(_walk()) {}

    const T& operator*() const { return *_item; }
    Iterator& operator++() {
      _item = _walk();
      return *this;
    }
    void operator++(int) { ++*this; }
    friend bool operator==(const Iterator& each, std::default_sentinel_t) { return !each._item; }

   private:
    Walk _walk;
    std::optional<T> _item;
  };

  Iterator begin() const { return Iterator(Begin()); }
  std::default_sentinel_t end() const { return {}; }

 private:
  static Walk WalkOver(std::shared_ptr<const std::vector<T>> items) {
    return [items = std::move(items), index = std::size_t{0}]() mutable -> std::optional<T> {
      if (index >= items->size()) return std::nullopt;
      return (*items)[index++];
    };
  }

  std::function<Walk()> _begin;
};

// The position of the first element that equals the given one, or -1.
template <class List, class T>
int IndexOf(const List& list, const T& element) {
  int index = 0;
  for (const auto& each : list) {
    if (each == element) return index;
    ++index;
  }
  return -1;
}

}  // namespace qs
