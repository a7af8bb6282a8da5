#pragma once

#include <memory>

#include "client/core/audio/audio_manager.h"

namespace qs::audio {

// The real manager on the running engine, for tests that do not start the whole client. A ViewStage has one already.
std::shared_ptr<IAudioManager> MakeAudioManager();

}  // namespace qs::audio
