/*
 * Holds the dial's sounds and pitches as fields of the template, with a method to play each sound.
 */
#pragma once

#include <vector>

#include "client/core/audio/audio_config.h"
#include "engine/scene/component.h"

namespace qs::offers {

class DialADealAudioManager final : public Component {
 public:
  Asset<audio::AudioConfig> ClaimSound{"_claimSound", Presence::Optional};
  Asset<audio::AudioConfig> SegmentSelectedSound{"_segmentSelectedSound", Presence::Optional};
  Asset<audio::AudioConfig> PurchaseProductSound{"_purchaseProductSound", Presence::Optional};
  // The index is the tier, so the six defaults cover tiers 0 to 5 in steps of 0.4.
  Setting<std::vector<float>> ButtonAudioRange{"_buttonAudioRange", {1, 1.4f, 1.8f, 2.2f, 2.6f, 3}};  // pitch by tier

  void PlaySegmentChangedSound(int relativeTier);
  void PlayPurchaseSound();
  void PlayClaimSound();
};

}  // namespace qs::offers
