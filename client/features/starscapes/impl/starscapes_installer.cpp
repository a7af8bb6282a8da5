/*
 * Wires the starscapes feature into the client: its API, models and commands, and the steps and
 * handlers that the client runs for it. The installer class does the binding, one override for
 * each kind of service. The constants at the end hand the installer, two methods of
 * StarscapesHomeModel and the onboarding handler to the wiring, and they do so simply by being
 * constructed.
 */
#include "api/starscapes/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/impl/starscapes_on_boarding_handler.h"
#include "client/features/starscapes/models/starscapes_complete_constellation_model.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/models/starscapes_on_boarding_model.h"
#include "client/features/starscapes/models/starscapes_overview_model.h"
#include "client/features/starscapes/models/starscapes_previous_location_model.h"
#include "client/features/starscapes/models/starscapes_provider_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::starscapes {
namespace {

class StarscapesV2Installer final : public Installer {
  void BindCommon() override { Bind<StarscapesAssetDownloadManager>(); }
  void BindApi() override { Single<api::starscapes::IStarscapesApi, api::starscapes::StarscapesApi>(); }
  void BindModels() override {
    Bind<StarscapesData>();
    // Model names an interface along with the class, whereas Bind takes the class alone.
    Model<IStarscapesProviderModel, StarscapesProviderModel>();
    Model<IStarscapesHomeModel, StarscapesHomeModel>();
    Model<IStarscapesOnBoardingModel, StarscapesOnBoardingModel>();
    Bind<StarscapesSectorModel>();
    Bind<StarscapesShopModel>();
    Bind<StarscapesSeasonalConstellationsModel>();
    Bind<StarscapesThemedConstellationsModel>();
    Bind<StarscapesCompleteConstellationModel>();
    Model<IStarscapesOverviewModel, StarscapesOverviewModel>();
    // Goes to the container directly, so unlike the models bound with Bind it is not registered as
    // IInitialisable or IResettable.
    GetContainer().Bind<StarscapesV2AnalyticsModel>();
    Model<IStarscapesPreviousLocationModel, StarscapesPreviousLocationModel>();
  }
  void BindCommands() override {
    Transient<IOpenStarscapesHomeCommand, OpenStarscapesHomeCommand>();
    GetContainer().Bind<OpenStarscapesOnBoardingCommand>().Transient();
    GetContainer().Bind<OpenStarscapesRanksCommand>().Transient();
    GetContainer().Bind<OpenStarscapesSectorCommand>().Transient();
    GetContainer().Bind<ShowPlanetShopCommand>().Transient();
    GetContainer().Bind<ShowCompleteConstellationPopupCommand>().Transient();
    GetContainer().Bind<ShowTemporalConstellationCommand>().Transient();
    GetContainer().Bind<ShowStarscapesRankLevelUpPopupCommand>().Transient();
  }

  // A model that only this feature knows.
  template <class T>
  void Bind() {
    // T has to implement both interfaces. The word template is required because the type of the
    // expression before it depends on T.
    GetContainer().Bind<T>().template As<IInitialisable, IResettable>();
  }
};

// Constructed during static initialisation, and nothing here refers to it by name. If this code is
// linked from a static library, the linker must be made to keep the object file, or the feature is
// not installed.
const CompositionStep kStep("StarscapesV2Installer", Install<StarscapesV2Installer>);

const preloader::LoadingStep kLoadingStep{"StarscapesHomeModel",
                                          preloader::With<StarscapesHomeModel>(&StarscapesHomeModel::Startup)};
// Uses the same model as the loading step above, but its CatchUp method instead of Startup.
const app::CatchUpStep kCatchUp{"/starscapes/v2", preloader::With<StarscapesHomeModel>(&StarscapesHomeModel::CatchUp)};

const popups::HandlerSlot kHandlers[] = {
    {"StarscapesOnBoardingHandler", popups::MakeHandler<StarscapesOnBoardingHandler>},
};

}  // namespace
}  // namespace qs::starscapes
