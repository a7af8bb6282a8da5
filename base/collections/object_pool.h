#pragma once

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

namespace qs::collections {

class IPoolable {
 public:
  virtual ~IPoolable() = default;
  // Makes it as good as new.
  virtual void ResetState() = 0;
};

template <class T>
class IPoolObjectCreator {
 public:
  virtual ~IPoolObjectCreator() = default;
  virtual std::shared_ptr<T> Create() = 0;
};

// Objects to use again. Made when needed, reset when they come back, never thrown away.
template <std::derived_from<IPoolable> T>
class ObjectPool {
 public:
  explicit ObjectPool(std::shared_ptr<IPoolObjectCreator<T>> creator) : _objectCreator(std::move(creator)) {}

  // Those that wait for use.
  int Count() const { return static_cast<int>(_container.size()); }

  // The one that came back last, or a new one.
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
