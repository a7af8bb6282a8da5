/*
 * Defines the shared text sets for the popup shown when data fails to load. They are mutable
 * objects with static storage, so an error id written into one of them stays there until it is
 * overwritten. Their strings are built during static initialisation, so the initialiser of a
 * static object in another source file must not read them.
 */
#include "client/gui/popups/reload_popup.h"

namespace qs::popups {

using Configuration = GenericReloadPopupConfiguration;
using Configurations = GenericReloadPopupConfigurations;

// The three values fill Title, Description and ButtonText in declaration order. Uid has no
// initialiser here or in the sets below and starts as an empty string.
Configuration Configurations::SectorDataConfiguration = {"POPUP:STARSCAPESNONLINEAR_ERROR_HOME_TITLE",
                                                         "POPUP:STARSCAPESNONLINEAR_ERROR_HOME_DESCRIPTION",
                                                         "POPUP:STARSCAPESNONLINEAR_ERROR_HOME_BUTTON"};
Configuration Configurations::SeasonalConstellationsDataConfiguration = {
    "POPUP:STARSCAPESNONLINEAR_ERROR_SEASONAL_TITLE", "POPUP:STARSCAPESNONLINEAR_ERROR_SEASONAL_DESCRIPTION",
    "POPUP:STARSCAPESNONLINEAR_ERROR_SEASONAL_BUTTON"};
Configuration Configurations::RanksDataConfiguration = {"POPUP:STARSCAPESNONLINEAR_ERROR_RANK_TITLE",
                                                        "POPUP:STARSCAPESNONLINEAR_ERROR_RANK_DESCRIPTION",
                                                        "POPUP:STARSCAPESNONLINEAR_ERROR_RANK_BUTTON"};
Configuration Configurations::CollectablesTrophiesDataConfiguration = {"POPUP:TROPHIES_ERROR_REFRESH_TITLE",
                                                                       "POPUP:TROPHIES_ERROR_REFRESH_DESCRIPTION",
                                                                       "POPUP:TROPHIES_ERROR_REFRESH_BUTTON"};
Configuration Configurations::CharmsErrorConfiguration = {"POPUP:CHARMS_RESUMPTION_ERROR_TITLE",
                                                          "POPUP:CHARMS_RESUMPTION_ERROR_DESCRIPTION",
                                                          "POPUP:CHARMS_RESUMPTION_ERROR_BUTTON"};

}  // namespace qs::popups
