#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/assets/bundles/asset_location.h"

namespace qs::assets {

class BundleVariantResolver;

// Tells which late-bound sprite sheets an asset needs, and in which bundle each sheet is.
class ISpriteSheetResolver {
 public:
  virtual ~ISpriteSheetResolver() = default;

  virtual std::optional<std::string> ResolveSpriteSheetBundle(const std::string& sheetName) const = 0;
  virtual std::vector<std::string> ResolveSpriteSheets(const AssetKey& asset) const = 0;
};

// The application's resolver. The application's own sprite-sheet manager answers the engine's requests instead.
class EmptySpriteSheetResolver final : public Object, public ISpriteSheetResolver {
 public:
  std::optional<std::string> ResolveSpriteSheetBundle(const std::string& sheetName) const override { return {}; }
  std::vector<std::string> ResolveSpriteSheets(const AssetKey& asset) const override { return {}; }
};

class ISpriteSheetConfig {
 public:
  virtual ~ISpriteSheetConfig() = default;

  // Blank for an unknown sheet.
  virtual std::string GetSpriteSheetBundle(const std::string& sheetName) const = 0;
  virtual std::vector<std::string> GetAssetSpriteSheets(const std::string& location) const = 0;
};

// Resolves sheets from a configuration.
class SpriteSheetResolver final : public Object, public ISpriteSheetResolver {
 public:
  std::optional<std::string> ResolveSpriteSheetBundle(const std::string& sheetName) const override;
  std::vector<std::string> ResolveSpriteSheets(const AssetKey& asset) const override;

 private:
  ISpriteSheetConfig& _config = Inject<ISpriteSheetConfig>();
  IAssetLocationParser& _locationParser = Inject<IAssetLocationParser>();
  BundleVariantResolver& _variantResolver = Inject<BundleVariantResolver>();
};

}  // namespace qs::assets
