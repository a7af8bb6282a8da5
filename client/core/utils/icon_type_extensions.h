#pragma once

#include <string>

#include "client/core/utils/collection_item_type.h"

namespace qs::utils {

struct IconTypeExtensions {
  // Texts show the picture of that kind in the tag's place.
  static std::string ToSpriteTag(effects::CollectionItemType type) {
    return "<sprite=" + std::to_string(static_cast<int>(type)) + ">";
  }
};

}  // namespace qs::utils
