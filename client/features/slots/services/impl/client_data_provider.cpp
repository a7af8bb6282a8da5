/*
 * Copies the application's settings record and the mute state of the Sfx channel into the values
 * that the slot players read.
 */
#include "client/features/slots/services/impl/client_data_provider.h"

#include "api/init/records.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/features/slots/player/event_bus.h"

namespace qs::slots {

void ClientDataProvider::Initialize() {
  _subscriber.Subscribe<api::init::ISettings>({this, &ClientDataProvider::OnSettings});
  _audio.GetChannel(audio::AudioChannelType::Sfx)
      .IsMuted()
      .Bind(Callback<bool>(this, &ClientDataProvider::OnMuteChanged));
}

void ClientDataProvider::OnSettings(const std::shared_ptr<api::init::ISettings>& settings) {
  _isRecoveryLogEnabled = settings->Tolvar && settings->Tolvar->TolvarRecoveryLogEnabled;
  // A record without a Jackpots section gives an interval of zero, and so also clears an interval
  // that an earlier record had set.
  _jackpotsUpdateInterval = TimeSpan::FromSeconds(settings->Jackpots ? settings->Jackpots->UpdateInterval : 0);
}

}  // namespace qs::slots
