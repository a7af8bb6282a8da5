#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "base/object.h"

namespace qs::script_rendering {

// Objects that are kept for reuse. The pool starts full; when it is empty, it makes new ones.
template <class T>
class FactoryPool {
 public:
  using Item = std::shared_ptr<T>;
  using Step = std::function<void(T&)>;

  explicit FactoryPool(int poolSize, Step onCreate = nullptr, Step onDispose = nullptr)
      : _capacity(poolSize), _onCreate(std::move(onCreate)), _onDispose(std::move(onDispose)) {
    for (int i = 0; i < poolSize; ++i) _pool.push_back(Make());
  }

  // The object that was returned last.
  Item Retrieve() {
    if (_pool.empty()) return Make();
    Item item = std::move(_pool.back());
    _pool.pop_back();
    return item;
  }
  // Never refuses, even at capacity.
  void Return(Item item) { _pool.push_back(std::move(item)); }
  bool AtCapacity() const { return static_cast<int>(_pool.size()) >= _capacity; }

  void Dispose() {
    if (_onDispose) {
      for (const Item& each : _pool) _onDispose(*each);
    }
    _pool.clear();
  }

 private:
  Item Make() const {
    auto item = qs::Make<T>();
    if (_onCreate) _onCreate(*item);
    return item;
  }

  const int _capacity;
  const Step _onCreate;
  const Step _onDispose;
  std::vector<Item> _pool;
};

}  // namespace qs::script_rendering
