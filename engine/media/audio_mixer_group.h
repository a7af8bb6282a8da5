#pragma once

#include "engine/assets/asset_field.h"

namespace qs {

// Turns a part of all sounds up or down. Groups may lie in each other.
class AudioMixerGroup : public DataAsset {
 public:
  Setting<float> Volume{"Volume", 1};
  Asset<AudioMixerGroup> Parent{"Parent", Presence::Optional};

  float TotalVolume() const { return Volume * (Parent ? Parent->TotalVolume() : 1); }
};

}  // namespace qs
