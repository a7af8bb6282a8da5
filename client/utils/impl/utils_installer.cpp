/*
 * Adds the shared utilities to the composition: the factories for deferred calls and lifecycles,
 * the scheduler and the ApplicationFacade. The facade is filled from the container so that static
 * code, such as CurrencyFormatUtil, can reach services without injection.
 */
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/device/scheduler.h"
#include "client/utils/engine/application_facade.h"
#include "client/utils/lifecycle/lifecycle_factory.h"
#include "client/utils/lifecycle/mutable_lifecycle_factory.h"
#include "client/utils/scheduling/deferred_call_factory.h"

namespace qs::utils {
namespace {

// Binds the existing Scheduler instance instead of making another, so injected users and callers
// of Scheduler::Instance share one.
void BindScheduler(Container& container) { container.Instance(Self(&device::Scheduler::Instance())).As<IScheduler>(); }

// The services are looked up once, as this step runs, so one that is to be in the facade has to be
// bound by then.
void InitializeFacade(Container& container) {
  // The language requires these designated initializers to keep the order in which the facade
  // declares its fields.
  ApplicationFacade::Initialize({
      .AudioManager = container.Find<audio::IAudioManager>(),
      .AssetBundlesService = container.Find<assets::IAssetBundlesService>(),
      .CollectablesSeasonalAssetsDownloadManager =
          container.Find<collectables::ICollectablesSeasonalAssetsDownloadManager>(),
      .CollectablesModel = container.Find<collectables::ICollectablesModel>(),
      .TextureDownloadModel = container.Find<assets::ITextureDownloadModel>(),
      .LocalizationManager = container.Find<localisation::ILocalizationManager>(),
      .LiveOpsModel = container.Find<liveops::ILiveOpsModel>(),
  });
}

const CompositionStep kSteps[] = {
    {"DeferredCallFactory", BindSingle<IDeferredCallFactory, DeferredCallFactory>},
    {"Scheduler", BindScheduler},
    {"LifecycleFactory", BindSingle<ILifecycleFactory, LifecycleFactory>},
    {"MutableLifecycleFactory", BindSingle<IMutableLifecycleFactory, MutableLifecycleFactory>},
    {"ApplicationFacade", InitializeFacade},
};

}  // namespace
}  // namespace qs::utils
