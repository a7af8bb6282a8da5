/*
 * Plays the dial's sounds through the shared audio manager and skips those that the template
 * lacks.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_audio_manager.h"

#include "client/core/audio/audio_clip.h"
#include "client/core/audio/audio_manager.h"

namespace qs::offers {
namespace {

// Returns null if the template has no such sound.
std::shared_ptr<audio::IAudioClip> PlayDialSound(const std::shared_ptr<audio::AudioConfig>& sound) {
  return sound && sound->AudioClip ? audio::SharedAudioManager().Play(sound) : nullptr;
}

}  // namespace

void DialADealAudioManager::PlaySegmentChangedSound(int relativeTier) {
  const auto clip = PlayDialSound(SegmentSelectedSound);
  // A negative tier turns into a huge number, so one comparison covers both ends. By default tier
  // 2 gets the pitch 1.8, while tier 6 leaves the pitch as it is.
  const auto tier = static_cast<std::size_t>(relativeTier);
  if (clip && tier < ButtonAudioRange->size()) clip->SetPitch(ButtonAudioRange->at(tier));
}

void DialADealAudioManager::PlayPurchaseSound() { PlayDialSound(PurchaseProductSound); }

void DialADealAudioManager::PlayClaimSound() { PlayDialSound(ClaimSound); }

}  // namespace qs::offers
