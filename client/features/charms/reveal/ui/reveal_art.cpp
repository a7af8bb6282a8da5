/*
 * Looks up a charm's icon, background colour and frame, and falls back to a default colour or a
 * null frame where the fragment bundle or its entry is missing.
 */
#include "client/features/charms/reveal/ui/reveal_art.h"

#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/models/charm_data.h"

namespace qs::charms {

CharmFace RevealArt::FaceOf(const CharmData& charm) const {
  // The badge goes by the charm's type, whereas the frame below goes by its rarity.
  const auto badge = Fragments ? Fragments->BadgeAssetProvider->GetAsset(charm.Type()) : nullptr;
  return {Icons.GetIcon(charm.AssetId()), badge ? badge->CharmBadge.Original().BackgroundColor() : Color()};
}

const CharmFragmentContainer* RevealArt::FrameOf(const CharmData& charm) const {
  const auto frame = Fragments ? Fragments->FragmentContainerProvider->GetAsset(charm.Rarity()) : nullptr;
  return frame ? &frame->CharmFragmentContainer.Original() : nullptr;
}

}  // namespace qs::charms
