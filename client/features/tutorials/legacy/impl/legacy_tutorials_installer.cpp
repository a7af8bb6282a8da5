/*
 * Wires the older tutorials into the program: composition steps bind their models and managers,
 * and loading steps call Startup on them. TutorialModel is started in any case, while the others
 * stay idle when the first-time experience is on. A manager that was not started ignores changes
 * of the UI state.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_manager.h"
#include "client/features/tutorials/legacy/impl/tutorial_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_v3_manager.h"
#include "client/features/tutorials/legacy/impl/tutorial_v3_model.h"

namespace qs::tutorials {
namespace {

// On each change of the screen, the managers look for a due tutorial in this order.
void BindManagers(Container& container) {
  BindModel<ITutorialManager, TutorialManager>(container);
  container.Bind<TutorialV3Manager>().As<IInitialisable, IResettable>();
}

// The first-time experience replaces these tutorials.
template <class... Models>
Task<> StartWithoutFirstTimeExperience(Container& container, ProgressSink) {
  // The fold calls Startup from left to right, so TutorialManager evaluates its rules before
  // TutorialV3Manager does.
  if (!container.Get<IFtueNextGenModel>().IsFeatureEnabled()) (container.Get<Models>().Startup(), ...);
  return Task<>::FromResult();
}

const CompositionStep kSteps[] = {
    {"TutorialModel", BindModel<ITutorialModel, TutorialModel>},
    {"TutorialV3Model", BindModel<ITutorialV3Model, TutorialV3Model>},
    {"TutorialManager", BindManagers},
};

// A manager looks for a due tutorial as soon as it starts, so TutorialModel must be loaded by
// then: without entries it reports every tutorial as seen.
const preloader::LoadingStep kLoadingSteps[] = {
    {"TutorialModel", preloader::With<TutorialModel>(&TutorialModel::Startup)},
    {"TutorialV3Model", StartWithoutFirstTimeExperience<TutorialV3Model>},
    {"TutorialManager", StartWithoutFirstTimeExperience<TutorialManager, TutorialV3Manager>},
};

}  // namespace
}  // namespace qs::tutorials
