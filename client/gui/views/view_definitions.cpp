/*
 * Turns the rows of the two catalogue files into constants, and creates the definition behind each
 * constant when it is first used. The catalogues are included once to define the members and again
 * to list them, with VIEW defined differently each time. Since a constant hands out the same
 * definition on every use, comparing definitions by identity works.
 */
#include "client/gui/views/view_definitions.h"

#include "client/gui/views/view_layer_names.h"

namespace qs::views {

const std::shared_ptr<const ViewDefinition>& CataloguedView::Definition() const {
  if (!_definition) {
    // A row without a portrait template shows its landscape one in both orientations.
    const char* portrait = _row.PortraitAssetPath ? _row.PortraitAssetPath : _row.LandscapeAssetPath;
    // Row's defaults apply here, not ViewDefinition's: a row that does not mention
    // BlocksBackButton blocks the back key. The theme code stays empty until CloneWithThemeCode
    // sets one.
    _definition = std::make_shared<const ViewDefinition>(ViewDefinition{.ViewId = _row.ViewId,
                                                                        .LayerId = _row.LayerId,
                                                                        .LandscapeAssetPath = _row.LandscapeAssetPath,
                                                                        .PortraitAssetPath = portrait,
                                                                        .AddToHistory = _row.AddToHistory,
                                                                        .IsForcedLandscape = _row.IsForcedLandscape,
                                                                        .BlocksBackButton = _row.BlocksBackButton,
                                                                        .LoadAsync = _row.LoadAsync,
                                                                        .FeatureName = _row.FeatureName});
  }
  return _definition;
}

// The trailing arguments are designated initialisers for Row's optional fields, such as
// .AddToHistory = true, and must follow the order in which Row declares them. constinit makes the
// compiler reject a row that needs code at startup, so the constants are ready before any dynamic
// initialiser runs.
#define ROW(catalogue, member, id, layer, landscapeTemplate, viewClass, ...)                                    \
  constinit const CataloguedView catalogue::member{CataloguedView::Row{.ViewId = id,                            \
                                                                       .LayerId = ViewLayerNames::layer,        \
                                                                       .LandscapeAssetPath = landscapeTemplate, \
                                                                       .ViewClass = viewClass,                  \
                                                                       __VA_ARGS__}};

#define VIEW(...) ROW(ViewDefinitions, __VA_ARGS__)
#include "client/gui/views/view_catalogue.inc"
#undef VIEW
// Same row format, but the members belong to the other struct. VIEW has to be undefined first,
// because a macro can't be redefined with a different body.
#define VIEW(...) ROW(TutorialViewDefinitions, __VA_ARGS__)
#include "client/gui/views/tutorial_view_catalogue.inc"
#undef VIEW

// Compares ids and not pointers, because a clone is a different object with the same ViewId.
bool IsApplicationPreloader(const ViewDefinition& definition) {
  return definition.ViewId == ViewDefinitions::ApplicationPreloader->ViewId;
}

const std::vector<const CataloguedView*>& ViewDefinitions::All() {
  // Built on the first call, with the tutorial rows last. It holds addresses because a
  // CataloguedView can't be copied; they stay valid because the members are static.
  static const std::vector<const CataloguedView*> all = {
#define VIEW(member, ...) &ViewDefinitions::member,
#include "client/gui/views/view_catalogue.inc"
#undef VIEW
#define VIEW(member, ...) &TutorialViewDefinitions::member,
#include "client/gui/views/tutorial_view_catalogue.inc"
#undef VIEW
  };
  return all;
}

}  // namespace qs::views
