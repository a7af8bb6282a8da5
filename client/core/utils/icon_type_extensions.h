#pragma once

#include <string>

#include "client/core/utils/collection_item_type.h"

namespace qs::utils {

struct IconTypeExtensions {
  // A text displays the item's icon in place of this tag.
  static std::string ToSpriteTag(effects::CollectionItemType type) {
    return "<sprite=" + std::to_string(static_cast<int>(type)) + ">";
  }
};

}  // namespace qs::utils
