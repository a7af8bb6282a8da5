#pragma once

#include <memory>
#include <string>

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"

namespace qs::charms {

// Finds the art of a charm's type or rarity, which the backend names: an asset is called as the prefix and the type.
template <class T>
class CharmAssetProvider : public DataAsset {
 public:
  Setting<std::string> NamePrefix{"_namePrefix"};
  FieldList<Asset<T>> Assets{"_assets"};

  // Returns null if the art does not know the type.
  std::shared_ptr<T> GetAsset(const std::string& key) const {
    const std::string name = *NamePrefix + key;
    for (const Asset<T>& each : Assets) {
      if (each && each->Name == name) return each;
    }
    return nullptr;
  }
};

class CharmsTemplateAsset final : public DataAsset {
 public:
  TemplateRef<GameObject> Template{"Template"};
};

// The badges of the rarities.
class CharmTemplateAssetProvider final : public CharmAssetProvider<CharmsTemplateAsset> {};

class CharmsCategoryText final : public DataAsset {
 public:
  Asset<qs::Material> Material{"Material", Presence::Optional};
};

// How the names of charms are written, by type.
class CharmsCategoryTextAssetProvider final : public CharmAssetProvider<CharmsCategoryText> {};

}  // namespace qs::charms
