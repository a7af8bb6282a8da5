#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "api/shared/forward.h"
#include "base/callback.h"
#include "client/core/utils/collection_item_type.h"
#include "engine/math.h"

namespace qs::assets {
class ICachedTexture;
}
namespace qs::audio {
class AudioConfig;
}

namespace qs::effects {

// One item that flies to its counter. The caller fills in the fields it needs.
struct CollectionAnimationPayload {
  CollectionAnimationPayload() = default;
  CollectionAnimationPayload(const CollectionAnimationPayload&) = delete;
  virtual ~CollectionAnimationPayload() = default;

  const std::int64_t AnimationId = NextId();  // unique
  std::optional<Vector3> From;                // in world coordinates, like To; if absent, the middle of the screen
  Vector3 To;                                 // set to the type's registered target, unless HasCustomDestination
  Callback<Vector3> Redirected;               // called if a screen with another target opens during the flight
  bool IsInSequentialAnimation = false;       // one of a sequence of rewards, which use separate icons
  std::shared_ptr<audio::AudioConfig> AudioClip;
  bool HasCustomDestination = false;
  effects::CollectionItemType CollectionItemType{};
  Action AnimationCompleteCallback;
  bool DoNotSyncBalance = false;  // the caller updates the displayed balance itself

 private:
  static std::int64_t NextId() {
    static std::atomic<std::int64_t> last = 0;
    return ++last;
  }
};

// A badge with a downloaded texture.
struct CollectionWithTextureAnimationPayload final : CollectionAnimationPayload {
  std::shared_ptr<assets::ICachedTexture> Texture;
};

// A reward pack. Players know reward packs as orbs.
struct FlyingOrbCollectionAnimationPayload final : CollectionAnimationPayload {
  api::shared::RewardSourceType RewardPackSourceType{};
  std::string RewardPackAssetId;
};

}  // namespace qs::effects
