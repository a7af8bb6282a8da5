#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/ui/font.h"

namespace qs::app {

// The fonts that tags in texts may name, and their materials.
class TextAssetReferences final : public DataAsset {
 public:
  static constexpr const char* kPath = "Assets/AppAssets/Embedded/Configuration/TextAssetReferences.asset";

  // Registers these assets for use in texts, replacing any registered earlier.
  void PrewarmText() const;

  FieldList<Asset<Font>> FontAssets{"FontAssets"};
  FieldList<Asset<Material>> FontMaterial{"FontMaterial"};
};

}  // namespace qs::app
