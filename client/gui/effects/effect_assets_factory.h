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

// Creates the effects named in the application's configuration.
class EffectAssetsFactory final : public Object {
 public:
  explicit EffectAssetsFactory(assets::IAssetBundlesService& assets);

  // Throws MissingReferenceException if the configuration does not name this effect.
  IAnimateToPosition& CreateZarnelStrikeAnimation(GameObject& parent, Vector3 worldPosition) const;

 private:
  const std::shared_ptr<app::EffectAssetsConfiguration> _configuration;
};

}  // namespace qs::effects
