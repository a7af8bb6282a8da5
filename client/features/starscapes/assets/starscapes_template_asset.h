#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::starscapes {

// The view of a rank.
class StarscapesTemplateAsset final : public DataAsset {
 public:
  TemplateRef<GameObject> Template{"Template"};
};

}  // namespace qs::starscapes
