#pragma once

#include <memory>

#include "base/task.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

// Casts the loaded asset to T; null if it has another type.
template <class T>
Task<std::shared_ptr<T>> LoadAs(Task<std::shared_ptr<Object>> asset) {
  co_return AsAsset<T>(co_await asset);
}

}  // namespace qs::assets
