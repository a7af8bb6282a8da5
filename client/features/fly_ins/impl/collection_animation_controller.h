#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "base/container.h"
#include "client/core/app/ui_state.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "engine/scene/handle.h"

namespace qs {
class GameObject;
}
namespace qs::app {
class IRestartNotifier;
class IUIStateModel;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::effects {

class CollectionAnimationFactory;
class IAnimateToPosition;

// Shows the model's animations, and notifies the model when each one lands.
class CollectionAnimationController final : public Object {
 public:
  explicit CollectionAnimationController(GameObject& canvas);

  // Returns null if there is no icon for the payload.
  IAnimateToPosition* GetFlyThroughItem(const CollectionAnimationPayload& payload, GameObject& parent);
  // Destroys the items in flight without notifying the model.
  void Clear();

 private:
  using Payload = ICollectionAnimationModel::Payload;
  using Factory = std::shared_ptr<CollectionAnimationFactory>;

  const Factory& GetFactory(const CollectionAnimationPayload& payload);
  template <class FactoryType, class Configuration>
  const Factory& Load(Factory& factory, std::string_view location);

  void OnFlyThroughPayload(Payload payload);
  void Complete(const Payload& payload, const Handle<IAnimateToPosition>& item);
  void OnUiStateChanged(app::UIState from, app::UIState to);

  const Handle<GameObject> _canvas;
  Factory _singleIcons;
  Factory _sequentialIcons;
  Factory _orbs;
  std::vector<Handle<IAnimateToPosition>> _activeItems;

  ICollectionAnimationModel& _model = Inject<ICollectionAnimationModel>();
  assets::IAssetBundlesService& _assets = Inject<assets::IAssetBundlesService>();
};

}  // namespace qs::effects
