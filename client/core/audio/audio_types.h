#pragma once

namespace qs::audio {

enum class AudioChannelType { Sfx, Music };

// A channel is muted while at least one reason is set. Only PermanentMute is stored in the player's preferences.
enum class MuteReason { TemporaryMute = 1, PermanentMute = 2, ApplicationPaused = 4 };

}  // namespace qs::audio
