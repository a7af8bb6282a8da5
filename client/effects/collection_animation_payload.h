#pragma once

#include <cstdint>
#include <memory>

#include "base/callback.h"
#include "client/effects/collection_item_type.h"
#include "engine/math.h"

namespace qs::audio {
class IAudioConfig;
}

namespace qs::effects {

// One thing that flies to a counter.
struct CollectionAnimationPayload {
  virtual ~CollectionAnimationPayload() = default;

  const std::uint64_t AnimationId = ++_lastId;  // no two have the same
  Vector3 From;                                 // places in the world
  Vector3 To;                                   // that of the counter, unless HasCustomDestination
  bool IsInSequentialAnimation = false;
  std::shared_ptr<audio::IAudioConfig> AudioClip;
  bool HasCustomDestination = false;
  effects::CollectionItemType CollectionItemType{};
  Action AnimationCompleteCallback = nullptr;
  bool DoNotSyncBalance = false;

 private:
  static inline std::uint64_t _lastId = 0;
};

}  // namespace qs::effects
