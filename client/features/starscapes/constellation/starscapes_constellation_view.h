#pragma once

#include <memory>
#include <vector>

#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "client/features/starscapes/constellation/badge_notification_widget.h"
#include "client/features/starscapes/constellation/star_items.h"
#include "engine/graphics/material.h"
#include "engine/ui/image.h"

namespace qs::starscapes {

class Constellation;

// What the map shows of a constellation.
enum class ConstellationItemStatus { Hidden, Locked, Available, Complete };

// The templates of the stars and of the lines between them.
class StarscapesConstellationAssetConfiguration final : public DataAsset {
 public:
  TemplateRef<StarItem> StarItemTemplate{"StarItemTemplate"};
  TemplateRef<StarLineItem> StarLineItemTemplate{"StarLineItemTemplate"};
};

// Draws a constellation: its picture, its stars and the lines between them.
class StarscapesConstellationView final : public Component {
 public:
  // Replaces what it shows. Without a configuration, it uses the one of its template.
  void UpdateConstellationView(const Constellation& constellation,
                               const std::shared_ptr<StarscapesConstellationConfiguration>& configuration,
                               ConstellationItemStatus status);
  void ClearView();

 private:
  void ShowPicture(const Constellation& constellation, const StarscapesConstellationConfiguration& configuration);
  void AddStars(const Constellation& constellation, const StarscapesConstellationConfiguration& configuration,
                ConstellationItemStatus status);
  void AddLines(const StarscapesConstellationConfiguration& configuration);

  Ref<Image> _constellationImage{"_constellationImage", Presence::Optional};
  Ref<BadgeNotificationWidget> _notificationBadge{"_notificationBadge", Presence::Optional};
  Asset<Material> _defaultMaterial{"_defaultMaterial", Presence::Optional};
  Asset<Material> _completeMaterial{"_completeMaterial", Presence::Optional};
  Asset<Material> _classicDefaultMaterial{"_classicDefaultMaterial", Presence::Optional};
  Asset<Material> _classicCompleteMaterial{"_classicCompleteMaterial", Presence::Optional};
  Ref<GameObject> _starsContainer{"_starsContainer"};
  Ref<GameObject> _linesContainer{"_linesContainer"};
  Asset<StarscapesConstellationConfiguration> _defaultConfiguration{"_defaultConstellationConfiguration"};
  Asset<StarscapesConstellationAssetConfiguration> _templates{"_constellationAssetConfiguration"};
  TemplateRef<StarInProgressItem> _starInProgress{"_starInProgressItemTemplate"};

  std::vector<Handle<StarItem>> _stars;  // in the constellation's order
  std::vector<Handle<StarLineItem>> _lines;
  Handle<StarInProgressItem> _marker;
};

// Shows a spinner until the constellation's art has arrived.
class StarscapesConstellationLoader final : public Component {
 public:
  void ShowLoadingState() { SetObjectsActive(true); }
  void SetObjectsActive(bool isLoading);
  void ShowConstellation(const Constellation& constellation,
                         const std::shared_ptr<StarscapesConstellationConfiguration>& configuration,
                         ConstellationItemStatus status);

 private:
  Ref<StarscapesConstellationView> _constellationView{"_constellationView"};
  Ref<GameObject> _loadingSpinner{"_loadingSpinner"};
};

}  // namespace qs::starscapes
