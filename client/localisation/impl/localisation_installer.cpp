/*
 * Registers the localisation models and services as static composition steps. Three steps each
 * bind one interface to its implementation, and the last runs an installer for the remote config
 * model and service.
 */
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/localisation/impl/language_selector_model.h"
#include "client/localisation/impl/localisation_assets_model.h"
#include "client/localisation/impl/localization_manager.h"
#include "client/localisation/impl/remote_config_model.h"
#include "client/localisation/impl/remote_config_service.h"

namespace qs::localisation {
namespace {

class RemoteConfigInstaller final : public Installer {
  void BindModels() override { AllInterfaces<RemoteConfigModel>(); }
  void BindServices() override { AllInterfaces<RemoteConfigService>(); }
};

// The elements are initialised in the order written here, but C++ does not fix their order
// relative to static objects in other source files.
const CompositionStep kSteps[] = {
    {"LocalizationManager", BindModel<ILocalizationManager, LocalizationManager>},
    {"LanguageSelectorModel", BindModel<ILanguageSelectorModel, LanguageSelectorModel>},
    {"LocalisationAssetsModel", BindModel<ILocalisationAssetsModel, LocalisationAssetsModel>},
    {"RemoteConfigInstaller", Install<RemoteConfigInstaller>},
};

}  // namespace
}  // namespace qs::localisation
