#pragma once

#include <memory>
#include <string>

#include "client/core/audio/audio_types.h"
#include "engine/assets/asset_field.h"
#include "engine/media/audio_clip.h"
#include "engine/media/audio_mixer_group.h"

namespace qs::audio {

// The settings of one playback: a copy of an AudioConfig, or a sound made in code.
struct WritableAudioConfig {
  std::string Name;
  std::shared_ptr<qs::AudioClip> AudioClip;
  std::shared_ptr<qs::AudioMixerGroup> AudioMixerGroup;
  AudioChannelType AudioType = AudioChannelType::Sfx;
  std::string GroupId;  // a group plays one sound at a time; empty for no group
  bool Loop = false;
  bool IsUniquePlay = true;       // playing the sound again stops the earlier playback
  bool NeedSyncPosition = false;  // continues from the position of the sound that it replaces in its group
  float FadeInSeconds = 0;
  float FadeOutSeconds = 0;
  float MinVolume = 1;  // the volume is random within this range; a fade-in always ends at MaxVolume
  float MaxVolume = 1;
  float MinSecondsDiff = 0.01f;  // the shortest time between two starts
  bool RandomStartPosition = false;
  float DelaySeconds = 0;
};

// A sound as content describes it; WritableAudioConfig explains the fields. A view holds one as
//   Asset<audio::AudioConfig> ClaimSound{"_claimSound"};
class AudioConfig final : public DataAsset {
 public:
  Asset<qs::AudioClip> AudioClip{"_audioClip", Presence::Optional};
  Setting<AudioChannelType> AudioType{"_audioType"};
  Asset<qs::AudioMixerGroup> AudioMixerGroup{"_audioMixerGroup", Presence::Optional};
  Setting<std::string> GroupId{"_groupId"};
  Setting<bool> Loop{"_loop"};
  Setting<bool> IsUniquePlay{"_isUniquePlay", true};
  Setting<float> FadeInSeconds{"_fadeInSeconds"};
  Setting<float> FadeOutSeconds{"_fadeOutSeconds"};
  Setting<float> MinVolume{"_minVolume", 1};
  Setting<float> MaxVolume{"_maxVolume", 1};
  Setting<float> MinSecondsDiff{"_minSecondsDiff", 0.01f};
  Setting<bool> NeedSyncPosition{"_needSyncPosition"};
  Setting<bool> RandomStartPosition{"_randomStartPosition"};
  Setting<float> DelaySeconds{"_delaySeconds"};

  WritableAudioConfig Clone() const;
  // The path by which IAudioManager finds this sound while it plays.
  std::string PlayingPath() const { return "/" + Name; }
};

}  // namespace qs::audio
