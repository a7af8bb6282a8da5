#pragma once

#include "engine/assets/asset_field.h"

namespace qs {

// Controls the volume of a group of sounds. Groups may be nested.
class AudioMixerGroup : public DataAsset {
 public:
  Setting<float> Volume{"Volume", 1};
  Asset<AudioMixerGroup> Parent{"Parent", Presence::Optional};

  float TotalVolume() const { return Volume * (Parent ? Parent->TotalVolume() : 1); }
};

}  // namespace qs
