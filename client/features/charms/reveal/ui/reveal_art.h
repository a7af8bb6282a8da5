#pragma once

#include <map>
#include <memory>

#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/assets/charm_fragment_builder.h"

namespace qs::charms {

// What a reel shows of a charm.
struct CharmFace {
  std::shared_ptr<const Sprite> Icon;
  Color Background;
};

// The art of the charms in a reveal, which does without what is missing.
struct RevealArt {
  CharmFace FaceOf(const CharmData& charm) const;
  // Null if there is none.
  const CharmFragmentContainer* FrameOf(const CharmData& charm) const;

  CharmsIconsDownloadManager& Icons;
  std::shared_ptr<const CharmFragmentBuilder> Fragments;           // null if the bundle is not loaded
  std::map<int, std::shared_ptr<CharmCharacterAsset>> Characters;  // of the new charms, by id
};

}  // namespace qs::charms
