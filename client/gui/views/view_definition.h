#pragma once

#include <memory>
#include <string>

namespace qs::views {

// What can be opened, and how. Definitions are shared, never copied: two of them are different ones, though equal in
// everything.
struct ViewDefinition {
  std::string ViewId;              // several definitions can show the same view
  std::string LayerId;             // one of ViewLayerNames
  std::string LandscapeAssetPath;  // the template, by the orientation in which the view opens
  std::string PortraitAssetPath;
  bool AddToHistory = false;       // closing a later view on the layer leads back here
  bool IsForcedLandscape = false;  // even in a game that is played in portrait
  bool BlocksBackButton = false;   // the back key ends here; otherwise it goes on to the views below
  bool LoadAsync = false;          // over several frames, while no touch counts
  std::string FeatureName;         // whose skin may replace the template
  std::string ThemeCode;           // whose skin replaces it before that

  // For a view outside the catalogue. With two orientations, its templates end in "_Landscape" and "_Portrait".
  static std::shared_ptr<const ViewDefinition> Of(std::string viewId, std::string layerId, const std::string& assetPath,
                                                  bool useTwoOrientations, bool addToHistory);

  bool SupportsReSkin() const;
  const std::string& ToString() const { return ViewId; }

  // The same view on another layer, where it lets the back key pass, loads at once and has no skin.
  std::shared_ptr<const ViewDefinition> Clone(std::string layerId) const;

  // The same definition but for one value.
  std::shared_ptr<const ViewDefinition> CloneWithLayerId(std::string layerId) const;
  std::shared_ptr<const ViewDefinition> CloneWithThemeCode(std::string themeCode) const;
};

using IViewDefinition = const ViewDefinition;

}  // namespace qs::views
