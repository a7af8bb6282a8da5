#pragma once

#include <memory>

#include "base/task.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

// The asset that is being loaded, as a T; none where it is something else.
template <class T>
Task<std::shared_ptr<T>> LoadAs(Task<std::shared_ptr<Object>> asset) {
  co_return AsAsset<T>(co_await asset);
}

}  // namespace qs::assets
