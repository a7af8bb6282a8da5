#pragma once

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

namespace qs::collections {

class IPoolable {
 public:
  virtual ~IPoolable() = default;
  // Restores the initial state.
  virtual void ResetState() = 0;
};

template <class T>
class IPoolObjectCreator {
 public:
  virtual ~IPoolObjectCreator() = default;
  virtual std::shared_ptr<T> Create() = 0;
};

// Reusable objects. The pool creates them on demand, resets them when they are returned and never discards them.
template <std::derived_from<IPoolable> T>
class ObjectPool {
 public:
  explicit ObjectPool(std::shared_ptr<IPoolObjectCreator<T>> creator) : _objectCreator(std::move(creator)) {}

  // The number of idle objects.
  int Count() const { return static_cast<int>(_container.size()); }

  // Returns the most recently returned object, or creates one.
  std::shared_ptr<T> GetObject() {
    if (_container.empty()) return _objectCreator->Create();
    auto object = std::move(_container.back());
    _container.pop_back();
    return object;
  }
  void ReturnObject(std::shared_ptr<T> object) {
    object->ResetState();
    _container.push_back(std::move(object));
  }

 private:
  std::vector<std::shared_ptr<T>> _container;
  std::shared_ptr<IPoolObjectCreator<T>> _objectCreator;
};

}  // namespace qs::collections
