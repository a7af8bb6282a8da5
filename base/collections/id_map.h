#pragma once

#include <cstddef>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace qs::collections {

// A map by number whose order is part of what callers see: the items come in the order in which they were added, except
// that a new item takes the place that was freed last.
template <class T>
class IdMap {
 public:
  // Returns a default-constructed T if there is no such item.
  T Find(int id) const {
    const auto place = _places.find(id);
    return place == _places.end() ? T{} : *_items[place->second];
  }
  bool Contains(int id) const { return _places.contains(id); }

  // An item that replaces another one keeps its place.
  void Set(int id, T item) {
    const auto [place, isNew] = _places.try_emplace(id, _items.size());
    if (!isNew) {
      _items[place->second] = std::move(item);
    } else if (_freed.empty()) {
      _items.push_back(std::move(item));
    } else {
      place->second = _freed.back();
      _freed.pop_back();
      _items[place->second] = std::move(item);
    }
  }

  void Remove(int id) {
    const auto place = _places.find(id);
    if (place == _places.end()) return;
    _items[place->second].reset();
    _freed.push_back(place->second);
    _places.erase(place);
  }

  // The next items begin the order anew.
  void Clear() { *this = {}; }

  // Returns a default-constructed T if the map is empty.
  T First() const {
    for (const auto& each : _items) {
      if (each) return *each;
    }
    return {};
  }

  // A copy, so that the caller may change the map while it goes through it.
  std::vector<T> Values() const {
    std::vector<T> values;
    values.reserve(_places.size());
    for (const auto& each : _items) {
      if (each) values.push_back(*each);
    }
    return values;
  }

 private:
  std::vector<std::optional<T>> _items;
  std::vector<std::size_t> _freed;
  std::unordered_map<int, std::size_t> _places;
};

}  // namespace qs::collections
