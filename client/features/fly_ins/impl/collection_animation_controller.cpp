#include "client/features/fly_ins/impl/collection_animation_controller.h"

#include <algorithm>

#include "client/core/app/configuration/icon_type_configuration.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/utils/library_paths.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/impl/collection_animation_factory.h"
#include "client/gui/effects/base_animate_to_position.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/game_object.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"

namespace qs::effects {

using utils::LibraryPaths;

namespace {

// Whether an opaque image of the view lies over the middle of the counter.
bool Covers(const views::IManagedView& view, const RectTransform& counter) {
  const Vector2 middle = counter.ToWorld(counter.LocalRectangle().Center()).Flat();
  return std::ranges::any_of(view.Current().GetAllInChildren<Image>(), [middle](const Image* image) {
    const Rectangle area = image->Rect().LocalRectangle();
    const Vector2 from = image->Rect().ToWorld(area.Min()).Flat();
    const Vector2 size = image->Rect().ToWorld({area.XMax(), area.YMax()}).Flat() - from;
    return image->IsLive() && image->Tint->A >= 1 && Rectangle{from.X, from.Y, size.X, size.Y}.Contains(middle);
  });
}

// Whether a screen that stays open hides the counter. The view in focus does not count: the items fly from it, and it
// usually closes meanwhile.
bool IsHidden(const RectTransform& counter, const views::IViewManager& views) {
  const auto* screen = counter.Owner().GetInParents<views::ManagedView>();
  const auto above = std::ranges::find_if(views.Layers(), [&](auto* each) { return each->CurrentView() == screen; });
  return screen && std::any_of(above, views.Layers().end(), [&](const views::IViewLayer* layer) {
           const views::IManagedView* view = layer->CurrentView();
           return view && view != screen && !layer->HasFocus() && !view->IsClosing() && Covers(*view, counter);
         });
}

}  // namespace

CollectionAnimationController::CollectionAnimationController(GameObject& canvas) : _canvas(&canvas) {
  _model.FlyThroughPayload().AddListenerAndCallIt({this, &CollectionAnimationController::OnFlyThroughPayload});
  Inject<app::IUIStateModel>().StateChanged += {this, &CollectionAnimationController::OnUiStateChanged};
  Inject<app::IRestartNotifier>().RestartOccured += {this, &CollectionAnimationController::Clear};
}

void CollectionAnimationController::OnFlyThroughPayload(Payload payload) {
  if (!payload) return;
  const RectTransform* counter =
      payload->HasCustomDestination ? nullptr : _model.GetTarget(payload->CollectionItemType);
  const bool canLand = !counter || !IsHidden(*counter, _views);
  IAnimateToPosition* item = canLand ? GetFlyThroughItem(*payload, *_canvas) : nullptr;
  // Without an icon or a visible counter, complete at once: waiting would block the other animations and the balance.
  if (!item) return _model.CompleteCollectionAnimation(std::move(payload));

  item->SetAnimationTargetPosition(payload->To);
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
  if (auto icons = _assets.LoadAsset<Configuration>(location))
    factory = std::make_shared<FactoryType>(std::move(icons));
  return factory;
}

void CollectionAnimationController::Complete(const Payload& payload, const Handle<IAnimateToPosition>& item) {
  if (std::erase(_activeItems, item) == 0) return;  // Clear removed it earlier in this frame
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
  if (to == app::UIState::Preloader) Clear();
}

}  // namespace qs::effects
