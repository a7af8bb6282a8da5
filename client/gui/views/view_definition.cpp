/*
 * Builds view definitions and varied copies of them. Each builder returns a new object, so its
 * result never counts as the same definition as its source. Clone carries over a chosen list of
 * fields, while the two CloneWith methods copy everything and then replace one value.
 */
#include "client/gui/views/view_definition.h"

#include "base/text.h"

namespace qs::views {

// With two orientations, "Popups/Offer" gives "Popups/Offer_Landscape" and
// "Popups/Offer_Portrait". Otherwise both orientations use the path as it is.
std::shared_ptr<const ViewDefinition> ViewDefinition::Of(std::string viewId, std::string layerId,
                                                         const std::string& assetPath, bool useTwoOrientations,
                                                         bool addToHistory) {
  return std::make_shared<const ViewDefinition>(
      ViewDefinition{.ViewId = std::move(viewId),
                     .LayerId = std::move(layerId),
                     .LandscapeAssetPath = useTwoOrientations ? assetPath + "_Landscape" : assetPath,
                     .PortraitAssetPath = useTwoOrientations ? assetPath + "_Portrait" : assetPath,
                     .AddToHistory = addToHistory});
}

// A name made only of whitespace counts as no feature. The theme code plays no part here.
bool ViewDefinition::SupportsReSkin() const { return !Trim(FeatureName).empty(); }

std::shared_ptr<const ViewDefinition> ViewDefinition::Clone(std::string layerId) const {
  // Fields that are not listed fall back to their defaults, so a new field of ViewDefinition is
  // lost here unless it is added to the list.
  return std::make_shared<const ViewDefinition>(ViewDefinition{.ViewId = ViewId,
                                                               .LayerId = std::move(layerId),
                                                               .LandscapeAssetPath = LandscapeAssetPath,
                                                               .PortraitAssetPath = PortraitAssetPath,
                                                               .AddToHistory = AddToHistory,
                                                               .IsForcedLandscape = IsForcedLandscape});
}

std::shared_ptr<const ViewDefinition> ViewDefinition::CloneWithLayerId(std::string layerId) const {
  // The copy is mutable only until it is returned. Copying the whole object means that new fields
  // are carried over without a change here.
  const auto clone = std::make_shared<ViewDefinition>(*this);
  clone->LayerId = std::move(layerId);
  return clone;
}

std::shared_ptr<const ViewDefinition> ViewDefinition::CloneWithThemeCode(std::string themeCode) const {
  // The source keeps its own theme, because others may share it. The copy keeps the feature name
  // too.
  const auto clone = std::make_shared<ViewDefinition>(*this);
  clone->ThemeCode = std::move(themeCode);
  return clone;
}

}  // namespace qs::views
