#include "client/core/audio/audio_config.h"

#include "engine/assets/skeleton_rule.h"

namespace qs::audio {
namespace {

// Playing a configuration without a clip throws, so every generated one gets a silent clip.
[[maybe_unused]] const bool kSkeletonHasClip = AmendSkeleton<AudioConfig>("_audioClip", {.IsAlwaysThere = true});

}  // namespace

WritableAudioConfig AudioConfig::Clone() const {
  return {
      .Name = Name,
      .AudioClip = AudioClip,
      .AudioMixerGroup = AudioMixerGroup,
      .AudioType = AudioType,
      .GroupId = GroupId,
      .Loop = Loop,
      .IsUniquePlay = IsUniquePlay,
      .NeedSyncPosition = NeedSyncPosition,
      .FadeInSeconds = FadeInSeconds,
      .FadeOutSeconds = FadeOutSeconds,
      .MinVolume = MinVolume,
      .MaxVolume = MaxVolume,
      .MinSecondsDiff = MinSecondsDiff,
      .RandomStartPosition = RandomStartPosition,
      .DelaySeconds = DelaySeconds,
  };
}

}  // namespace qs::audio
