/*
 * Builds a view's template in code for an asset path, after searching the catalogue for the
 * definition that names that path in either orientation.
 */
#include "client/views/grown_views.h"

#include "client/views/managed_view.h"
#include "client/views/view_definitions.h"
#include "engine/assets/grown.h"

namespace qs::views {

std::shared_ptr<GameObject> GrowFromCatalogue(std::string_view location) {
  for (const CataloguedView* each : ViewDefinitions::All()) {
    const ViewDefinition& definition = **each;
    if (definition.LandscapeAssetPath != location && definition.PortraitAssetPath != location) continue;
    const auto viewClass = each->ViewClass();
    const ComponentType* type = viewClass.empty() ? &ComponentType::Of<ManagedView>() : ComponentType::Find(viewClass);
    // A class name that is not registered ends in null, just as a path outside the catalogue does.
    return type ? GrowTemplate(*type, std::string(location)) : nullptr;
  }
  return nullptr;
}

}  // namespace qs::views
