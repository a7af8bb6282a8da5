/*
 * Holds the client values that slot players ask for. Initialize connects two inputs, the settings
 * record and the mute state of the Sfx channel, and the getters return what the latest callback
 * stored. Until the first settings arrive the recovery log is off.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/slots/player/client_data_provider.h"

namespace qs::audio {
class IAudioManager;
}

namespace qs::slots {

class ISubscriber;

// A model, so that it is created before the first settings arrive.
class ClientDataProvider final : public Model, public IClientDataProvider {
 public:
  void Initialize() override;

  // Hands out the property itself, so a caller can bind to it and follow changes rather than ask
  // again.
  bindings::IBindableProperty<bool>& IsMuted() const override { return _isMuted; }
  int CameraDepth() const override { return -5; }
  TimeSpan JackpotsUpdateInterval() const override { return _jackpotsUpdateInterval; }
  bool RecoveryLogEnabled() const override { return _isRecoveryLogEnabled; }

 private:
  void OnSettings(const std::shared_ptr<api::init::ISettings>& settings);
  void OnMuteChanged(bool isMuted) { _isMuted.Set(isMuted); }

  ISubscriber& _subscriber = Inject<ISubscriber>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  bindings::BindableProperty<bool> _isMuted;
  TimeSpan _jackpotsUpdateInterval;
  bool _isRecoveryLogEnabled = false;
};

}  // namespace qs::slots
