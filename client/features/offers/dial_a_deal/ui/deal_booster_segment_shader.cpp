/*
 * Hands the animated tiers to a segment's shader, either through its material or through the
 * vertices of its mesh.
 */
#include "client/features/offers/dial_a_deal/ui/deal_booster_segment_shader.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::offers::DealBoosterSetShaderProperties>;
template class qs::KnownComponent<qs::offers::DealBoosterSegmentUIVertexInjection>;

namespace qs::offers {

void DealBoosterSetShaderProperties::OnAnimated() {
  // Unchanged values leave the material alone. The cache starts at 0 and 0, so that pair is not
  // written at first.
  if (ToIndex == _cachedToIndex && FromIndex == _cachedFromIndex) return;
  Material& material = Segment->OwnMaterial();  // each segment has its own tier
  material.Set(ToIndexProp, *ToIndex);
  material.Set(FromIndexProp, *FromIndex);
  _cachedToIndex = ToIndex;
  _cachedFromIndex = FromIndex;
}

void DealBoosterSegmentUIVertexInjection::RebuildMesh() {
  // The vertices take new values only when the mesh is built again.
  if (auto* segment = Owner().Get<effects::RadialSegment>()) segment->MarkDirty();
}

}  // namespace qs::offers
