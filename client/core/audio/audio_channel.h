#pragma once

#include <memory>

#include "base/bindings/bindable_property.h"
#include "base/promise.h"
#include "client/core/audio/audio_types.h"

namespace qs::audio {

// The volume and the mute that all effects, or all music, share.
class IAudioChannel {
 public:
  virtual ~IAudioChannel() = default;

  virtual bindings::IBindableProperty<bool>& IsMuted() const = 0;
  virtual bindings::IBindableProperty<float>& Volume() const = 0;

  virtual void SetMute(bool muted, MuteReason reason) = 0;
  virtual void SetVolume(float volume) = 0;
  // Fades in real time. A new fade does not cancel a running one.
  virtual std::shared_ptr<IPromise<>> SetVolumeTo(float volume, float fadeSeconds) = 0;
};

}  // namespace qs::audio
