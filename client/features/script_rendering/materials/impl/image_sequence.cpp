/*
 * Builds flip-books from a scene file's node, a native manifest or a universal asset, in the same
 * form for all three. The first two take the frame count and both lists from the input as they
 * are, without comparing their lengths, so code that indexes a list should go by that list's own
 * size.
 */
#include "client/features/script_rendering/materials/image_sequence.h"

#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/impl/manifest_entry.h"

namespace qs::script_rendering {

std::shared_ptr<ImageSequence> ImageSequence::Create(const DeserializerAttributePack& node) {
  auto made = std::make_shared<ImageSequence>();
  made->Hash = node.Uint32("Hash");
  made->Frames = node.Uint32("Frames");
  made->Sequence = node.Require("Sequence").AsSequence();
  made->SequenceRects = node.Require("SequenceRects").AsSequenceRects();
  return made;
}

std::shared_ptr<ImageSequence> ImageSequence::Create(const Json& manifestEntry) {
  auto made = std::make_shared<ImageSequence>();
  made->Hash = RequireUint(manifestEntry, "Hash");
  made->Frames = RequireUint(manifestEntry, "Frames");
  made->Sequence = ToUIntArray(Require(manifestEntry, "Sequence"));
  // The manifest gives edges, which become a position and a size: left 10 and right 30 make a
  // width of 20. A missing edge throws, and no sequence is returned.
  for (const Json& each : Require(manifestEntry, "SequenceRects").Items()) {
    const float left = RequireFloat(each, "left"), top = RequireFloat(each, "top");
    made->SequenceRects.push_back({left, top, RequireFloat(each, "right") - left, RequireFloat(each, "bottom") - top});
  }
  return made;
}

std::shared_ptr<ImageSequence> ImageSequence::Create(const ImageSequenceAsset& asset) {
  auto made = std::make_shared<ImageSequence>();
  made->Hash = asset.Hash;
  // Here the count comes from the frames themselves, so it agrees with both lists.
  made->Frames = static_cast<std::uint32_t>(asset.SequenceRects.size());
  for (const ImageSequenceAsset::Frame& each : asset.SequenceRects) {
    made->Sequence.push_back(each.TextureHash);
    made->SequenceRects.push_back(each.Rect);
  }
  return made;
}

}  // namespace qs::script_rendering
