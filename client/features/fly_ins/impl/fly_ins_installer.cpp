#include "client/core/assets/asset_bundles_service.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/fly_ins/impl/collection_animation_controller.h"
#include "client/features/fly_ins/impl/collection_animation_model.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/orientation_manager.h"

namespace qs::effects {
namespace {

void StartController(Container& container) {
  if (!container.IsBound<ICollectionAnimationModel>() || !container.IsBound<assets::IAssetBundlesService>()) return;
  GameObject& canvas = *container.Get<app::MainScene>().CollectionAnimationRoot;
  container.KeepAlive(container.Create<CollectionAnimationController>(canvas));
}

const CompositionStep kSteps[] = {
    {"CollectionAnimationModel", BindWhereBound<BindModel<ICollectionAnimationModel, CollectionAnimationModel>,
                                                app::IUIStateModel, views::IQuellstarOrientationManager>},
    {"CollectionAnimationController", StartController},
};

}  // namespace
}  // namespace qs::effects
