#pragma once

#include <string>
#include <vector>

#include "client/features/charms/assets/charm_types_configuration.h"
#include "client/features/charms/parts/charms_panel_view.h"
#include "client/features/charms/parts/charms_toggle_button.h"
#include "engine/ui/image.h"

namespace qs::charms {

// Shows only the charms of one type.
class CharmsPanelFilterButton final : public Component {
 public:
  Ref<CharmsToggleButton> ToggleButton{"_toggleButton"};
  Ref<Image> Icon{"_icon"};
};

// The hub's charms, with a filter for each type.
class CharmsHubCharmsPanelView final : public CharmsPanelView {
 public:
  Ref<GameObject> FiltersParent{"_filtersParent"};
  Ref<CharmsToggleButton> AllCharmsFilterButton{"_allCharmsFilterButton"};
  Ref<ToggleGroup> FilterButtonToggleGroup{"_filterButtonToggleGroup"};
  TemplateRef<CharmsPanelFilterButton> FilterButton{"_filterButtonTemplate"};
  Asset<CharmTypesConfiguration> TypesConfiguration{"_typesConfiguration"};
  Ref<GameObject> NoCharmsMessage{"_noCharmsMessage"};

  void SetupFilters(const std::vector<std::string>& types);
  // Hides the charms of other types. An empty type stands for all.
  void ShowCharmsIconsOfType(std::string type);
  // The tutorial raises the first icon above its overlay.
  void SetupTutorialIcon();

 private:
  void CheckVisibilitySections(int ownedCount, int notOwnedCount) override;
  void ShowSections(int ownedCount, int notOwnedCount);

  std::string _shownType;
};

}  // namespace qs::charms
