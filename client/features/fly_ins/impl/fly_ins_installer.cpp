/*
 * Sets up the collection animations in two composition steps, listing the model before the
 * controller that draws on the main scene's CollectionAnimationRoot.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/fly_ins/impl/collection_animation_controller.h"
#include "client/features/fly_ins/impl/collection_animation_model.h"
#include "client/gui/views/main_scene.h"

namespace qs::effects {
namespace {

void StartController(Container& container) {
  GameObject& canvas = *container.Get<app::MainScene>().CollectionAnimationRoot;
  // No other owner is kept here, so the container has to hold the controller beyond this call.
  container.KeepAlive(container.Create<CollectionAnimationController>(canvas));
}

const CompositionStep kSteps[] = {
    {"CollectionAnimationModel", BindModel<ICollectionAnimationModel, CollectionAnimationModel>},
    {"CollectionAnimationController", StartController},
};

}  // namespace
}  // namespace qs::effects
