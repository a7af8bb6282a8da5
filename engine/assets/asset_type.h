#pragma once

#include <memory>
#include <type_traits>

#include "engine/assets/data_asset.h"
#include "engine/scene/template_scope.h"

namespace qs {

// Casts an asset to T. A template can also be cast to any component or interface of its root.
template <class T>
std::shared_ptr<T> AsAsset(const std::shared_ptr<Object>& asset) {
  if (auto same = std::dynamic_pointer_cast<T>(asset)) return same;
  if constexpr (!std::is_base_of_v<Object, T> || std::is_base_of_v<Component, T>) {
    auto* root = dynamic_cast<GameObject*>(asset.get());
    if (T* part = root ? root->Get<T>() : nullptr) return {asset, part};
  }
  return nullptr;
}

// The type that a caller requests an asset as.
struct AssetType {
  TypeKey Key;
  bool (*Fits)(const std::shared_ptr<Object>&);
  const DataType* Data;  // set only for a DataAsset class

  template <class T>
  static AssetType Of() {
    const DataType* data = nullptr;
    if constexpr (std::is_base_of_v<DataAsset, T>) data = &DataType::Of<T>();
    return {TypeKey::Of<std::remove_const_t<T>>(),
            [](const std::shared_ptr<Object>& asset) { return AsAsset<T>(asset) != nullptr; }, data};
  }
};

}  // namespace qs
