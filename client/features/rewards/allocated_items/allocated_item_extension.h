#pragma once

#include <memory>

#include "api/shared/records.h"
#include "base/parse_number.h"

namespace qs::rewards {

struct AllocatedItemExtension {
  // The item's id as other records of the backend refer to it. Returns 0 if it is not a number.
  static int IntId(const std::shared_ptr<const api::shared::IAllocatedItem>& item) {
    return TryParseNumber<int>(item->GetAllocatedItemId()).value_or(0);
  }
};

}  // namespace qs::rewards
