/*
 * Lists the steps that bind the localisation implementations to their interfaces in a container.
 * Three steps bind one model each; the last runs an installer that binds the remote configuration
 * model together with the service it injects.
 */
#include "client/core/localisation/impl/language_selector_model.h"
#include "client/core/localisation/impl/localisation_assets_model.h"
#include "client/core/localisation/impl/localization_manager.h"
#include "client/core/localisation/impl/remote_config_model.h"
#include "client/core/localisation/impl/remote_config_service.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::localisation {
namespace {

class RemoteConfigInstaller final : public Installer {
  void BindModels() override { AllInterfaces<RemoteConfigModel>(); }
  void BindServices() override { AllInterfaces<RemoteConfigService>(); }
};

// The localisation tests pick these steps by name, so a step renamed here must be renamed there.
const CompositionStep kSteps[] = {
    {"LocalizationManager", BindModel<ILocalizationManager, LocalizationManager>},
    {"LanguageSelectorModel", BindModel<ILanguageSelectorModel, LanguageSelectorModel>},
    {"LocalisationAssetsModel", BindModel<ILocalisationAssetsModel, LocalisationAssetsModel>},
    {"RemoteConfigInstaller", Install<RemoteConfigInstaller>},
};

}  // namespace
}  // namespace qs::localisation
