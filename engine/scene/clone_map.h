#pragma once

#include <memory>
#include <type_traits>
#include <unordered_map>

#include "engine/scene/game_object.h"

namespace qs {

// Copies a tree of objects and maps each original to its copy.
class CloneMap {
 public:
  // The copy belongs to no scene yet.
  std::shared_ptr<GameObject> Clone(const GameObject& original);

  // Returns the copy of an object, component or RectTransform, or the original if it is outside the copied tree.
  template <class T>
  T* CopyOf(T* original) const {
    if (!original) return nullptr;
    if constexpr (std::is_same_v<std::remove_const_t<T>, RectTransform>) {
      return &CopyOf(&original->Owner())->Rect();
    } else {
      const auto found = _copies.find(dynamic_cast<const Object*>(original));
      return found == _copies.end() ? original : dynamic_cast<T*>(found->second);
    }
  }

 private:
  std::shared_ptr<GameObject> CloneObjects(const GameObject& original);

  std::unordered_map<const Object*, Object*> _copies;
};

}  // namespace qs
