#pragma once

#include <memory>

#include "base/object.h"
#include "engine/math.h"

namespace qs {
class GameObject;
}
namespace qs::app {
class EffectAssetsConfiguration;
}
namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::effects {

class IAnimateToPosition;

// Makes the effects that the application's configuration names.
class EffectAssetsFactory final : public Object {
 public:
  explicit EffectAssetsFactory(assets::IAssetBundlesService& assets);

  // Throws MissingReferenceException where the configuration names none.
  IAnimateToPosition& CreateZarnelStrikeAnimation(GameObject& parent, Vector3 worldPosition) const;

 private:
  const std::shared_ptr<app::EffectAssetsConfiguration> _configuration;
};

}  // namespace qs::effects
