/*
 * Holds the sounds of the golden cases as fields that a template may leave empty. Callers pass one
 * of these fields back to PlaySound, which does the check for an absent sound in one place.
 */
#pragma once

#include "client/core/audio/audio_config.h"
#include "engine/assets/asset_field.h"
#include "engine/scene/component.h"

namespace qs::golden_cases {

class GoldenCasesSoundManager final : public Component {
 public:
  using Sound = Asset<audio::AudioConfig>;

  // Every sound here is optional, so code that reads one without PlaySound has to check it first.
  Sound OpenAllCases{"_openAllCasesSound", Presence::Optional};
  Sound Select{"_selectSound", Presence::Optional};
  Sound Shuffle{"_shuffleSound", Presence::Optional};
  Sound Refill{"_refillSound", Presence::Optional};
  Sound OpenCase{"_openCaseSound", Presence::Optional};
  Sound Bell{"_bellSound", Presence::Optional};
  Sound Cheer{"_cheerSound", Presence::Optional};
  Sound CaseDanceAfterSelect{"_caseDanceAfterSelectSound", Presence::Optional};
  Sound CaseLands{"_caseLandsSound", Presence::Optional};
  Sound ClaimPressed{"_claimPressedSound", Presence::Optional};

  // Does nothing if the template has no such sound.
  void PlaySound(const Sound& sound);
};

}  // namespace qs::golden_cases
