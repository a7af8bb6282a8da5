/*
 * Builds templates in code for asset locations. The orientation prompt is tested first and gets
 * its translation keys here. Other locations are searched for in the view definitions, whose row
 * supplies the class to grow and the layer that decides whether the skeleton must catch touches.
 */
#include "client/gui/views/grown_views.h"

#include "client/gui/views/impl/orientation_prompt_manager.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/views/non_drawing_graphics.h"
#include "client/gui/views/ui/orientation_prompt_view.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/grown.h"

namespace qs::views {
namespace {

std::shared_ptr<GameObject> GrowOrientationPrompt() {
  const auto skeleton = GrowTemplate<OrientationPromptView>();
  auto& prompt = *skeleton->Get<OrientationPromptView>();
  prompt.TopText->TranslationKey = "POPUP:CHANGE_ORIENTATION_TOP";
  prompt.BottomText->TranslationKey = "POPUP:CHANGE_ORIENTATION_BOTTOM";
  return skeleton;
}

// A real loading panel's art also blocks touches, so its skeleton must too.
void CatchAllTouches(GameObject& panel) {
  // The graphic has to cover the whole parent, or touches beside the panel would get through.
  panel.Rect().Stretch();
  panel.Add<NonDrawingGraphics>();
}

}  // namespace

std::shared_ptr<GameObject> GrowFromCatalogue(std::string_view location) {
  if (location == OrientationPromptManager::ChangeOrientationPromptPath) return GrowOrientationPrompt();
  for (const CataloguedView* each : ViewDefinitions::All()) {
    const ViewDefinition& definition = **each;
    // Either orientation's path will do, so both grow the same class. The first matching row wins.
    if (definition.LandscapeAssetPath != location && definition.PortraitAssetPath != location) continue;
    const auto viewClass = each->ViewClass();
    // A row without a class name is valid and gets a plain ManagedView. Only a name that cannot be
    // found leads to null.
    const ComponentType* type = viewClass.empty() ? &ComponentType::Of<ManagedView>() : ComponentType::Find(viewClass);
    if (!type) return nullptr;
    const auto skeleton = GrowTemplate(*type, std::string(location));
    if (definition.LayerId == ViewLayerNames::InteractionBlocker) CatchAllTouches(*skeleton);
    return skeleton;
  }
  return nullptr;
}

}  // namespace qs::views
