#pragma once

#include <memory>
#include <string>

namespace qs::views {

// Describes a view and how it opens. Definitions are shared, never copied, and compared by identity: two with equal
// fields are still different.
struct ViewDefinition {
  std::string ViewId;              // several definitions can show the same view
  std::string LayerId;             // one of ViewLayerNames
  std::string LandscapeAssetPath;  // the template for each orientation
  std::string PortraitAssetPath;
  bool AddToHistory = false;       // closing a later view on the layer returns to this one
  bool IsForcedLandscape = false;  // even in a game that is played in portrait
  bool BlocksBackButton = false;   // if false, the back key passes to the views below
  bool LoadAsync = false;          // loads over several frames, with input blocked
  std::string FeatureName;         // this feature's skin may replace the template
  std::string ThemeCode;           // this theme's skin takes precedence over the feature's

  // For a view outside the catalogue. With two orientations, its templates end in "_Landscape" and "_Portrait".
  static std::shared_ptr<const ViewDefinition> Of(std::string viewId, std::string layerId, const std::string& assetPath,
                                                  bool useTwoOrientations, bool addToHistory);

  bool SupportsReSkin() const;
  const std::string& ToString() const { return ViewId; }

  // The same view on another layer. The clone does not block the back key, loads synchronously and has no skin.
  std::shared_ptr<const ViewDefinition> Clone(std::string layerId) const;

  // Copies of this definition with one value changed.
  std::shared_ptr<const ViewDefinition> CloneWithLayerId(std::string layerId) const;
  std::shared_ptr<const ViewDefinition> CloneWithThemeCode(std::string themeCode) const;
};

}  // namespace qs::views
