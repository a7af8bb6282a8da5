#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/callback.h"
#include "client/core/utils/collection_item_type.h"
#include "engine/math.h"

namespace qs::assets {
class ICachedTexture;
}
namespace qs::audio {
class IAudioConfig;
}

namespace qs::effects {

// One thing that flies to where the player collects it. Whoever sends it fills what it needs.
struct CollectionAnimationPayload {
  CollectionAnimationPayload() = default;
  CollectionAnimationPayload(const CollectionAnimationPayload&) = delete;
  virtual ~CollectionAnimationPayload() = default;

  const std::int64_t AnimationId = NextId();  // no two have the same
  Vector3 From;                               // in the world, as is To
  Vector3 To;                                 // the place registered for its type, unless HasCustomDestination
  bool IsInSequentialAnimation = false;       // one of several rewards in a row, which have icons of their own
  std::shared_ptr<audio::IAudioConfig> AudioClip;
  bool HasCustomDestination = false;
  effects::CollectionItemType CollectionItemType{};
  Action AnimationCompleteCallback;
  bool DoNotSyncBalance = false;  // the balance shown is the sender's business

 private:
  static std::int64_t NextId() {
    static std::atomic<std::int64_t> last = 0;
    return ++last;
  }
};

// A badge, whose picture was downloaded.
struct CollectionWithTextureAnimationPayload final : CollectionAnimationPayload {
  std::shared_ptr<assets::ICachedTexture> Texture;
};

// A reward pack. The players know them as orbs.
struct FlyingOrbCollectionAnimationPayload final : CollectionAnimationPayload {
  api::shared::RewardSourceType RewardPackSourceType{};
  std::string RewardPackAssetId;
};

}  // namespace qs::effects
