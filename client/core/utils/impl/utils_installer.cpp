/*
 * Lists the composition steps that bind the deferred call factory, the scheduler and the two
 * lifecycle factories, and that fill ApplicationFacade. The facade step takes its services from
 * the container, so their bindings must exist when it runs. After it, code without injection can
 * reach the same services.
 */
#include "client/core/device/scheduler.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/lifecycle/lifecycle_factory.h"
#include "client/core/utils/lifecycle/mutable_lifecycle_factory.h"
#include "client/core/utils/scheduling/deferred_call_factory.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::utils {
namespace {

// Binds the existing singleton, so injected users and direct callers of Scheduler::Instance share
// one scheduler.
void BindScheduler(Container& container) { container.Instance(Self(&device::Scheduler::Instance())).As<IScheduler>(); }

// Resolves the services now, not at first use. Listeners of Initialised run inside this step.
void InitializeFacade(Container& container) {
  ApplicationFacade::Initialize({
      .AudioManager = container.Resolve<audio::IAudioManager>(),
      .AssetBundlesService = container.Resolve<assets::IAssetBundlesService>(),
      .CollectablesSeasonalAssetsDownloadManager =
          container.Resolve<collectables::ICollectablesSeasonalAssetsDownloadManager>(),
      .CollectablesModel = container.Resolve<collectables::ICollectablesModel>(),
      .TextureDownloadModel = container.Resolve<assets::ITextureDownloadModel>(),
      .LocalizationManager = container.Resolve<localisation::ILocalizationManager>(),
      .LiveOpsModel = container.Resolve<liveops::ILiveOpsModel>(),
      .RewardViewModels = container.Resolve<charms::IUncollectedRewardsViewModelFactory>(),
  });
}

// The last entry resolves instead of binding, and nothing it asks for is bound in this table.
const CompositionStep kSteps[] = {
    {"DeferredCallFactory", BindSingle<IDeferredCallFactory, DeferredCallFactory>},
    {"Scheduler", BindScheduler},
    {"LifecycleFactory", BindSingle<ILifecycleFactory, LifecycleFactory>},
    {"MutableLifecycleFactory", BindSingle<IMutableLifecycleFactory, MutableLifecycleFactory>},
    {"ApplicationFacade", InitializeFacade},
};

}  // namespace
}  // namespace qs::utils
