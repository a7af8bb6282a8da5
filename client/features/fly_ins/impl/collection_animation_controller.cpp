/*
 * Turns each payload that the model publishes into an icon on the canvas, and tells the model when
 * that icon has landed. A payload goes from the bindable property through a factory, loaded on
 * first use, to an icon whose completion event ends in Complete. The list of active items decides
 * whether a landing still counts, so Clear can drop flights without the model hearing of them.
 */
#include "client/features/fly_ins/impl/collection_animation_controller.h"

#include "client/core/app/configuration/icon_type_configuration.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/utils/library_paths.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/impl/collection_animation_factory.h"
#include "client/gui/effects/base_animate_to_position.h"
#include "engine/scene/game_object.h"

namespace qs::effects {

using utils::LibraryPaths;

CollectionAnimationController::CollectionAnimationController(GameObject& canvas) : _canvas(&canvas) {
  // The immediate call also shows a payload that was published before this controller existed.
  _model.FlyThroughPayload().AddListenerAndCallIt({this, &CollectionAnimationController::OnFlyThroughPayload});
  Inject<app::IUIStateModel>().StateChanged += {this, &CollectionAnimationController::OnUiStateChanged};
  Inject<app::IRestartNotifier>().RestartOccured += {this, &CollectionAnimationController::Clear};
}

void CollectionAnimationController::OnFlyThroughPayload(Payload payload) {
  if (!payload) return;
  IAnimateToPosition* item = GetFlyThroughItem(*payload, *_canvas);
  // Without an icon, complete at once: waiting would block the other animations and the balance.
  if (!item) return _model.CompleteCollectionAnimation(std::move(payload));

  item->SetAnimationTargetPosition(payload->To);
  // The callbacks keep a handle, not the raw pointer, because Clear may destroy the icon while the
  // payload still exists. A redirect then finds an empty handle and does nothing.
  const Handle<IAnimateToPosition> flying = item;
  item->AnimationCompleted += {this, [this, payload, flying] { Complete(payload, flying); }};
  payload->Redirected = {this, [flying](Vector3 to) {
                           if (flying) flying->SetAnimationTargetPosition(to);
                         }};
  _activeItems.push_back(flying);
}

IAnimateToPosition* CollectionAnimationController::GetFlyThroughItem(const CollectionAnimationPayload& payload,
                                                                     GameObject& parent) {
  const Factory& factory = GetFactory(payload);
  return factory ? factory->GetFlyThroughItem(payload, parent) : nullptr;
}

const CollectionAnimationController::Factory& CollectionAnimationController::GetFactory(
    const CollectionAnimationPayload& payload) {
  // Tested before the payload's class, so an orb payload in a sequence gets the sequential icon of
  // its CollectionItemType, not the icon of its reward source.
  if (payload.IsInSequentialAnimation) {
    return Load<CollectionItemTypeAnimationFactory, app::CollectionIconTypeConfiguration>(
        _sequentialIcons, LibraryPaths::SequentialIconTypeConfigurationPath);
  }
  if (dynamic_cast<const FlyingOrbCollectionAnimationPayload*>(&payload)) {
    return Load<CollectionSourceTypeAnimationFactory, app::CollectionSourceTypeConfiguration>(
        _orbs, LibraryPaths::SourceTypeConfigurationPath);
  }
  return Load<CollectionItemTypeAnimationFactory, app::CollectionIconTypeConfiguration>(
      _singleIcons, LibraryPaths::IconTypeConfigurationPath);
}

template <class FactoryType, class Configuration>
const CollectionAnimationController::Factory& CollectionAnimationController::Load(Factory& factory,
                                                                                  std::string_view location) {
  if (factory) return factory;
  // If the load fails, the factory stays null and the next payload tries again. Until then such
  // payloads complete without an icon.
  if (auto icons = _assets.LoadAsset<Configuration>(location))
    factory = std::make_shared<FactoryType>(std::move(icons));
  return factory;
}

void CollectionAnimationController::Complete(const Payload& payload, const Handle<IAnimateToPosition>& item) {
  if (std::erase(_activeItems, item) == 0) return;  // Clear removed it earlier in this frame
  // The icon is unlisted and destroyed before the model is told, because that call may publish the
  // next payload and re-enter OnFlyThroughPayload.
  Destroy(item->SceneObject());
  _model.CompleteCollectionAnimation(payload);
}

void CollectionAnimationController::Clear() {
  for (const auto& each : std::exchange(_activeItems, {})) {
    if (each) Destroy(each->SceneObject());
  }
  _singleIcons = nullptr;
}

void CollectionAnimationController::OnUiStateChanged(app::UIState, app::UIState to) {
  // The model drops its own payloads on the way from the lobby or a game to the preloader, so
  // these icons need no completion call.
  if (to == app::UIState::Preloader) Clear();
}

}  // namespace qs::effects
